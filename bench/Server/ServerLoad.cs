using System.Diagnostics;
using Play;
using Brix.Server;

namespace Brix.Host.Bench;

/// <summary>
/// The game server beside a bare one that only stores the same documents, each in a process of its own. Wanted: at
/// least half of the bare one's stored batches a second, 99% of answers within 25 ms for 64 players at once, a lone
/// one's within 2 ms, and with 10,000 accounts ready within 2 s.
/// </summary>
internal static class ServerLoad
{
    public const int CallsInBatch = 5;

    private const int Accounts = 10_000, Players = 64, Rounds = 3;
    private static readonly TimeSpan round = TimeSpan.FromSeconds(4);
    private static readonly HttpClient http = new(new SocketsHttpHandler { MaxConnectionsPerServer = Players });

    public static async Task Run()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            string[] machines = Fill(folder);
            long start = Stopwatch.GetTimestamp();
            using Process game =
                StartServer("dotnet", Path.Combine(AppContext.BaseDirectory, "LanternServer.dll"), "--data", folder);
            string address = game.StandardOutput.ReadLine()!;
            Console.WriteLine(
                $"ready with {Accounts} accounts in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
            using Process bare = StartServer(System.Environment.ProcessPath!, "bare-server", folder);
            string bareAddress = bare.StandardOutput.ReadLine()!;

            string key = await http.GetStringAsync(address + "/key");
            Device[] players = [.. machines.Select(machine => new Device(
                (packet, signature) => Post(address, packet, signature).GetAwaiter().GetResult(),
                key) { Machine = machine })];
            foreach (Device player in players) player.Login();
            Check(players[0]);
            for (int i = 0; i < Rounds; i++)
            {
                Console.WriteLine(i == 0 ? "Warming up:" : $"Round {i}:");
                await Measure("game, alone", game, players[..1], player => Play(address, player));
                await Measure("game, 64", game, players, player => Play(address, player));
                await Measure("bare, alone", bare, players[..1], player =>
                    Post($"{bareAddress}/{player.ID}", Batch(player), null));
                await Measure("bare, 64", bare, players, player =>
                    Post($"{bareAddress}/{player.ID}", Batch(player), null));
            }
            game.Kill();
            bare.Kill();
            game.WaitForExit();
            bare.WaitForExit();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Accounts of players who have come far; the first ones can log in from their machines.</summary>
    private static string[] Fill(string folder)
    {
        using var database = new Database(Path.Combine(folder, "game.db"));
        var world = new World(
            GameContent.Load(Path.Combine(AppContext.BaseDirectory, "content")),
            database, TimeProvider.System, Console.Error.WriteLine);
        DictionaryObject user = world.Neighbours.All[^1].Document(world.Clock.Now);
        user["골드"] = 1_000_000_000_000_000L;
        string[] machines = [.. Enumerable.Range(0, Players).Select(_ => Guid.NewGuid().ToString())];
        var writes = new List<Write>();
        for (int i = 0; i < Accounts; i++)
        {
            user["ID"] = "p" + i;
            var account = new Account("p" + i, new(user, world.Content.NewLetterbox(), []), null);
            writes.Add(account.Save());
            if (i < Players) world.Accounts.Link(account, Host.Accounts.Device, machines[i], writes);
        }
        database.Save(writes).GetAwaiter().GetResult();
        File.Copy(Path.Combine(folder, "game.db"), Path.Combine(folder, "bare.db"));
        return machines;
    }

    /// <summary>A batch of everyday calls must be one that the server accepts as it is.</summary>
    private static void Check(Device player)
    {
        Queue(player);
        string answer = Json.Serialize(player.Send());
        if (answer != "{}")
            throw new InvalidOperationException("The server corrected the batch that is measured: " + answer);
    }

    private static Task<string> Play(string address, Device player)
    {
        string packet = Batch(player);
        return Post(address, packet, player.Sign(packet));
    }

    private static string Batch(Device player)
    {
        Queue(player);
        return player.Pack();
    }

    private static void Queue(Device player)
    {
        player.Queue("StartBattle", "\"00000000\"");
        player.Queue("Battle", "null");
        player.Queue("TempRecord", "[\"몬스터처치\",3]");
        player.Queue("EnhancementLevelUp", "[\"공격력\",1]");
        player.Queue("MoneyThrow", "100");
    }

    private static async Task Measure(string name, Process server, Device[] players, Func<Device, Task<string>> send)
    {
        TimeSpan used = Used(server);
        long start = Stopwatch.GetTimestamp();
        double[][] times = await Task.WhenAll(players.Select(player => Task.Run(async () =>
        {
            var own = new List<double>();
            while (Stopwatch.GetElapsedTime(start) < round)
            {
                long sent = Stopwatch.GetTimestamp();
                await send(player);
                own.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            }
            return own.ToArray();
        })));
        double[] all = [.. times.SelectMany(own => own).Order()];
        Console.WriteLine($"{name,-12} {all.Length / round.TotalSeconds,8:0} batches/s   "
            + $"median {all[all.Length / 2]:0.00} ms   99% within {all[all.Length * 99 / 100]:0.00} ms   "
            + $"{(Used(server) - used).TotalMicroseconds / all.Length:0} µs of processor each");
    }

    private static TimeSpan Used(Process server)
    {
        server.Refresh();
        return server.TotalProcessorTime;
    }

    private static async Task<string> Post(string address, string packet, string? signature)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(packet) };
        if (signature is not null) request.Headers.Add(Packets.SignatureHeader, signature);
        using HttpResponseMessage answer = await http.SendAsync(request);
        return await answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }

    private static Process StartServer(string program, params string[] arguments) =>
        Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
}
