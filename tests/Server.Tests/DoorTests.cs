/*
 * Starts the real server as a process of its own and knocks at it over HTTP and WebSocket. The
 * tests cover who is turned away, how large and how deeply nested a request may be, what a player
 * hears while the database is locked, and when the process ends. Devices and raw requests use the
 * same address, whose path is part of what a caller has to know.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Brix.Server;
using Microsoft.Data.Sqlite;

namespace Brix.Host.Tests;

/// <summary>Who may come in through the real server's door, and with how much.</summary>
public sealed class DoorTests : IDisposable
{
    private static readonly HttpClient http = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so each gets its own process, which Dispose ends.
    /// </summary>
    private readonly ServerProcess server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task Pages_in_a_browser_and_strangers_are_turned_away()
    {
        var address = new Uri(server.Address);
        Assert.True(address.IsLoopback);
        // Even the server's own address is refused as an Origin, since the game sends none. As
        // Host, the loopback name passes and a foreign name with the right port doesn't.
        foreach ((string name, string value, HttpStatusCode status) in (ReadOnlySpan<(string, string, HttpStatusCode)>)
        [
            ("Origin", "http://page.example", HttpStatusCode.Forbidden),
            ("Origin", $"http://{address.Authority}", HttpStatusCode.Forbidden),
            ("Host", $"page.example:{address.Port}", HttpStatusCode.Forbidden),
            ("Host", $"localhost:{address.Port}", HttpStatusCode.OK),
        ])
        {
            using HttpRequestMessage request = new(HttpMethod.Get, server.Address + "/key");
            request.Headers.TryAddWithoutValidation(name, value);
            using HttpResponseMessage answer = http.Send(request);
            Assert.Equal(status, answer.StatusCode);
        }
        // The address without its path: neither the bare names nor a made-up path of the same kind
        // lead anywhere.
        string without = $"http://{address.Authority}/";
        foreach (string guess in (string[])["", "key", "0123456789abcdef0123456789abcdef/key"])
            Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(without + guess)).StatusCode);
        // Encoded slashes must not lead out of the notices' folder.
        Assert.Equal(HttpStatusCode.NotFound,
            (await http.GetAsync(server.Address + "/notices/..%2f..%2fsettings%2fciphers.json")).StatusCode);

        // A page could also try the chat, so the handshake has to fail by the same rule.
        using var page = new ClientWebSocket();
        page.Options.SetRequestHeader("Origin", "http://page.example");
        await Assert.ThrowsAsync<WebSocketException>(() => page.ConnectAsync(ChatAddress(server), default));
    }

    [Fact]
    public async Task Requests_are_bounded_in_size_and_depth()
    {
        using HttpResponseMessage large =
            await http.SendAsync(ServerProcess.Packet(server.Address, new string(' ', 2_000_000), null));
        Assert.Equal((HttpStatusCode.RequestEntityTooLarge, "A request may have 1048576 bytes."),
            (large.StatusCode, await large.Content.ReadAsStringAsync()));
        // 100,000 brackets are well within the size, so only the limit on depth can stop them.
        Assert.Contains("nested deeper than 128 levels", server.Post(new string('[', 100_000), null));

        Device device = server.NewDevice();
        device.Login();
        // The same limit holds for the argument inside a signed packet, not only for the request
        // around it.
        Assert.Contains("nested deeper than 128 levels",
            device.Deliver(device.Packet("Methods", new string('[', 10_000))));
        for (int i = 0; i < 2000; i++) device.Queue("Battle", "");
        Assert.Contains("규칙 목록을 읽을 수 없습니다.", device.Deliver(device.Pack()));
        // Properly encrypted with the server's key, but the content is no usable login key. It
        // must be answered as an error.
        string longKey = new string('k', 40).RSAEncrypt(await http.GetStringAsync(server.Address + "/key"));
        Assert.Contains("로그인 정보를 읽을 수 없습니다.", server.Post(Packets.Login(1, longKey, "", "Q5.A"), null));
        // After all these refusals the same session still gets an ordinary answer.
        Assert.Equal("{}", Json.Serialize(device.Ask("Nickname", "x")));
    }

    /// <summary>The server waits two seconds for whoever holds the file.</summary>
    [Fact]
    public void Whoever_plays_hears_that_nothing_can_be_saved()
    {
        Device device = server.NewDevice();
        device.Login();
        device.Queue("Battle", "");
        // Packed once and delivered twice, as a device does that repeats an unanswered packet.
        string packet = device.Pack();
        using (var other = new SqliteConnection($"Data Source={server.DatabaseFile};Pooling=False"))
        {
            other.Open();
            using (other.BeginTransaction()) Assert.Contains(HostWords.NotSaved, device.Deliver(packet));
        }
        // The failed try must not count as done: the same packet goes through once the lock is
        // gone.
        Assert.DoesNotContain("Error", device.Deliver(packet));
    }

    [Fact]
    public async Task A_device_talks_over_a_real_connection()
    {
        Device device = server.NewDevice();
        device.Login();
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(ChatAddress(server), default);
        await Send(ChatFrames.Join("ko.A", device.ID, Json.Serialize(device.ChatTicket)));
        Assert.Equal("ko.A", (await Receive()).String("Channel", ""));
        await Send(ChatFrames.Chat("ko.A", """[0,"","","안녕하세요"]"""));
        Assert.Equal("안녕하세요", (await Receive()).Dictionary("Chattings", true).List("1", true).String(3, ""));
        // Too long for a frame. The next receive then brings the close message, which sets
        // CloseStatus.
        await Send(new string('x', 9000));
        await Receive();
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, socket.CloseStatus);

        Task Send(string frame) =>
            socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, true, default);

        async Task<DictionaryObject> Receive()
        {
            // One receive is taken for a whole message, so the frames expected here have to fit
            // into the buffer.
            byte[] buffer = new byte[8192];
            WebSocketReceiveResult part = await socket.ReceiveAsync(buffer, default);
            // A close message has no text, hence the empty document instead of a failed cast.
            return Json.ToJsonObject(Encoding.UTF8.GetString(buffer, 0, part.Count), TextOrigin.Chat)
                as DictionaryObject ?? [];
        }
    }

    [Fact]
    public async Task The_server_ends_with_the_process_that_started_it()
    {
        // Stands in for the game, as a process that can be killed at will.
        using var parent = System.Diagnostics.Process.Start("sleep", "60")!;
        using var child = new ServerProcess("--parent", parent.Id.ToString());
        // An open chat connection must not keep the server alive.
        using var chat = new ClientWebSocket();
        await chat.ConnectAsync(ChatAddress(child), default);
        Assert.False(child.Ends(TimeSpan.FromMilliseconds(100)));
        parent.Kill();
        Assert.True(child.Ends(TimeSpan.FromSeconds(20)));
    }

    [Fact]
    public void A_signalled_server_waits_for_the_last_calls_and_ends_though_its_game_still_runs()
    {
        // The parent is this test process, which lives on, so only the signal can end the server.
        using var child = new ServerProcess("--parent", System.Environment.ProcessId.ToString());
        // Process.Kill would not let the server finish its work, so the shell sends the milder
        // signal.
        System.Diagnostics.Process.Start("/bin/sh", ["-c", $"kill -TERM {child.ID}"]).WaitForExit();
        // It has to be still there after two seconds, for calls on their way, and gone within the
        // next twenty.
        Assert.False(child.Ends(TimeSpan.FromSeconds(2)));
        Assert.True(child.Ends(TimeSpan.FromSeconds(20)));
    }

    /// <summary>
    /// Keeps the path of the address, without which the door stays shut.
    /// </summary>
    private static Uri ChatAddress(ServerProcess server) => new(server.Address.Replace("http://", "ws://") + "/chat");
}
