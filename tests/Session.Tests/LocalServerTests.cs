/*
 * Starts the real LanternServer program in a folder of the player's and reaches it over HTTP and
 * chat as the game does. LocalServer.Find starts the process when none is running and gives its
 * address; disposing the LocalServer ends the process. The tests cover restarts, refusals to
 * start, a damaged database and a full session through a crash and a hang. Until waits for what
 * the process does in its own time, and TakeLog hands over the entries since its last call.
 */
using System.Diagnostics;
using Brix;
using Brix.Kit;
using Brix.Server;

namespace Game.Tests.Session;

/// <summary>The real server process, reached as the game does.</summary>
public class LocalServerTests : SessionTest
{
    private static string Folder => Engine.PlayerFolder.File("server");

    private LocalServer NewServer(string? folder = null) =>
        new(Path.Combine(AppContext.BaseDirectory, "LanternServer"), folder ?? Folder,
            Path.Combine(AppContext.BaseDirectory, "content"));

    [Fact]
    public async Task It_starts_anew_when_it_has_ended_and_goes_with_the_game()
    {
        Process second;
        using (LocalServer server = NewServer())
        {
            HostAddress first = await server.Find();
            Assert.Same(first, await server.Find());
            // The added slash must make no difference: both ways give an equal address.
            Assert.Equal(first, await new KnownServer(first.Url + "/").Find());
            Assert.Contains("\"최신서버\":\"A\"", await Connect(first));

            using (var running = Process.GetProcessById(server.ProcessID!.Value))
            {
                running.Kill();
                await running.WaitForExitAsync();
            }
            HostAddress next = await server.Find();
            // A new process keeps the key, so what the game knows of it from before still fits.
            Assert.Equal(first.PublicKey, next.PublicKey);
            Assert.Contains("\"최신서버\":\"A\"", await Connect(next));
            // Taken while the server runs, because the check that it has exited comes after the
            // disposal.
            second = Process.GetProcessById(server.ProcessID!.Value);
        }
        Assert.True(second.HasExited);
        // Closed as they should be, each is whole by itself.
        Assert.Equal(["game.db", "lock", "spare.db"], Directory.GetFiles(Folder).Select(Path.GetFileName).Order());
    }

    [Theory]
    [InlineData("http://host.example/secret")]
    [InlineData("ftp://127.0.0.1/secret")]
    [InlineData("127.0.0.1")]
    public void Nobody_plays_on_a_server_whose_key_others_could_change(string url)
    {
        // The same host is accepted over https, so the first case is refused for its scheme alone.
        _ = new KnownServer("https://host.example/secret");
        Assert.Throws<ArgumentException>(() => new KnownServer(url));
    }

    [Fact]
    public async Task A_server_that_cannot_start_says_why()
    {
        using var server = new LocalServer(Path.Combine(AppContext.BaseDirectory, "LanternServer"), Folder, "nowhere");
        // ThrowsAsync wants the exact type: a program that starts and then ends gives a plain
        // IOException, one that can't be started a HostFault. The server's own last line goes into
        // both message and log.
        IOException fault = await Assert.ThrowsAsync<IOException>(server.Find);
        Assert.Equal(
            "The game server has ended before it was ready. --content nowhere: there is no built content.",
            fault.Message);
        Assert.Equal(["Server: --content nowhere: there is no built content."], TakeLog());
        using var missing = new LocalServer("no such program", Folder, "nowhere");
        Assert.Equal(HostFault.Reason.NoProgram, (await Assert.ThrowsAsync<HostFault>(missing.Find)).Cause);
        Assert.StartsWith("The game server can't be started: ", Assert.Single(TakeLog()));
    }

    [Fact]
    public async Task A_second_game_and_a_folder_that_takes_nothing_are_told_apart()
    {
        using LocalServer first = NewServer(), second = NewServer(),
            blocked = NewServer(Path.Combine(Folder, "game.db", "below"));
        // Must come first. It creates game.db, which as a file can hold no folder for the blocked
        // server, and it occupies the folder that the second one wants.
        await first.Find();
        Assert.Equal(HostFault.Reason.CannotSave, (await Assert.ThrowsAsync<HostFault>(blocked.Find)).Cause);
        Assert.Equal(HostFault.Reason.RunsAlready, (await Assert.ThrowsAsync<HostFault>(second.Find)).Cause);
        Assert.Equal(2, TakeLog().Length);
    }

    [Fact]
    public async Task Damaged_accounts_are_kept_aside_and_the_game_knows()
    {
        string file = Path.Combine(Folder, "game.db");
        Engine.SafeFile.Write(file, "no database, whatever its name says"u8);
        using LocalServer server = NewServer();
        Assert.Contains("\"최신서버\":\"A\"", await Connect(await server.Find()));
        // The server's word about the damage may arrive after Find has returned.
        Until(() => Engine.SafeFile.Damaged.Count > 0);
        string kept = Assert.Single(Directory.GetFiles(Folder, "game.db.2*"));
        Assert.Equal([kept], Engine.SafeFile.Damaged);
        Assert.Equal(["Server: The accounts are damaged and are kept as " + kept], TakeLog());
    }

    [Fact]
    public void A_player_logs_in_hears_his_own_words_and_goes_on_when_the_server_dies_or_hangs()
    {
        using LocalServer server = NewServer();
        Web.Timer.Time = SteadyTime.Instance;
        // The short timeout matters near the end, where a server that hangs has to be given up.
        var web = new Web(server, new HttpTransport()) { timeout = 4 };
        web.Initialize();
        var chat = new ChatServer(server);
        chat.Initialize();

        Web.Result login = default;
        web.Post(() => web.LoginPacket(1, "", ""), result => login = result);
        Until(() => login.IsResult);
        Assert.True(login.IsSuccess, login.error);
        var data = (DictionaryObject)login.data!;
        // The order is that of a real login: the account first, then the gateway with the player's
        // documents, and only then calls and chat.
        web.Login(data.Dictionary("User", true));
        Gateway.Initialize(data.Dictionary("User", true), data.Dictionary("Letterbox", true));
        Gateway.SendObject("SelectCharacter", "A");

        string heard = "";
        // Takes the newest line; its words stand at index 3, as in the message sent below.
        chat.BindOnUpdate(lines => heard = lines.Count > 0 ? lines.List(lines.Count - 1, true).String(3, "") : "");
        chat.Join("ko.A", Account.User, Json.Serialize(data["Chat"]));
        Until(() => ChatServer.Activate);
        // 300 characters that take 900 bytes in UTF-8, so a limit or a cut by bytes would show.
        string words = new('달', 300);
        chat.Message(new ListObject { 0L, "", "", words });
        Until(() => heard.Length > 0);
        Assert.Equal(words, heard);

        Data.Root["Notifies"] = new ListObject
        {
            new DictionaryObject { ["Image"] = web.MakeRuntimeUrl() + "/notices/arena.png" },
        };
        var notices = new NoticesView();
        Parts.Surface("Canvas", 0, notices.Part).Under(null);
        notices.Part.Active = true;
        Until(() => notices.Part.GetAllBelow<Engine.RawImage>().Any(picture => picture.Texture is not null));

        using (var running = Process.GetProcessById(server.ProcessID!.Value))
        {
            running.Kill();
            running.WaitForExit();
        }
        bool counted = false, again = false;
        chat.OnConnect += () => again = true;
        Gateway.SendObject("Battle", webResult: result => counted = result.IsSuccess);
        // Both connections must recover by themselves: the call is counted, and the chat has
        // connected again.
        Until(() => counted && again && ChatServer.Activate);

        string notice = web.MakeRuntimeUrl() + "/notices/arena.png";
        Task<Engine.Picture> picture = WebPicture.Get(notice);
        Until(() => picture.IsCompleted);
        Assert.True(picture.IsCompletedSuccessfully, $"{picture.Exception}");
        if (!OperatingSystem.IsWindows())
            Process.Start("/bin/sh", ["-c", $"kill -STOP {server.ProcessID}"]).WaitForExit();
        counted = false;
        Gateway.SendObject("Battle", webResult: result => counted = result.IsSuccess);
        // A dialog ends the wait as well, so the failure is seen at once and not as a timeout.
        Until(() => counted || DialogWindow.Instance!.Object.Active);
        Assert.False(DialogWindow.Instance!.Object.Active);
        // An address noted before the hang must lead to wherever the server is now.
        Assert.Equal(web.MakeRuntimeUrl() + "/notices/arena.png", web.Follow(notice));
        Engine.SceneLoop.Current.Quit();
        Assert.Null(ChatServer.Instance);
    }

    /// <summary>
    /// Encrypts with the key from the address, so a proper answer shows that address and key belong
    /// to the same server.
    /// </summary>
    private static Task<string> Connect(HostAddress address) => new HttpTransport().Post(
        address.Url, Packets.Connect("Q5.A", "GooglePlay", "1.1.0", "ko", "device".RSAEncrypt(address.PublicKey)),
        null, TimeSpan.FromSeconds(10));
}
