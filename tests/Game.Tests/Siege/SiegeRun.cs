/*
 * Tests that the sudden death of server or game costs at most the last two seconds of play. Run
 * prepares one rich account, then each round goes through KillBoth and KillAndDamage in the same
 * folder, so play goes on from what was kept before. After a kill, Check compares the stored
 * Progress with what the game had shown. Open waits until a server has let go of the folder, while
 * Stored reads with the game still running.
 */
using System.Diagnostics;
using Brix;
using Brix.Host;

namespace Game.Tests.Siege;

/// <summary>
/// Kills the server and then the game while somebody buys, upgrades and plays the board, and spoils a page of the
/// accounts before the next start. Whatever was on the screen two seconds earlier must still be there.
/// </summary>
internal sealed class SiegeRun : ILongRun
{
    public const string Word = "siege";

    private const int Page = 4096;
    private static readonly TimeSpan longestLoss = TimeSpan.FromSeconds(2), patience = TimeSpan.FromSeconds(120);

    private readonly List<string> faults = [];
    private string folder = "";
    private Random random = null!;
    private Progress kept;
    private int states, noticed;
    private TimeSpan worst;
    private string worstMoment = "";

    public string Name => Word;
    public string Amount => "ROUNDS";
    public string Purpose => "kills server and game during play, and damages their files: nothing may be lost";

    private string Accounts => Path.Combine(folder, "server");

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        // The child process is started with the same command and this variable set. Play doesn't
        // return, so what follows runs only in the parent.
        if (System.Environment.GetEnvironmentVariable(Besieged.Variable) is not null) Besieged.Play(seed, report);
        folder = Directory.CreateTempSubdirectory("siege").FullName;
        random = new(seed);
        Prepare();
        for (int round = 1; round <= amount; round++)
        {
            KillBoth(round);
            KillAndDamage(round);
            report.WriteLine($"{round}: {kept}, at most {worst.TotalSeconds:F2} s lost in {worstMoment}");
        }
        report.WriteLine($"{amount} kills of the server, each with one of its game soon after, "
            + $"{amount} of the game alone and {amount} damaged pages, {noticed} of them noticed; "
            + $"{states} states shown; "
            + $"at most the last {worst.TotalSeconds:F2} s lost");
        Directory.Delete(folder, recursive: true);
        return faults;
    }

    private void Pause() => Thread.Sleep(random.Next(1000, 3000));

    /// <summary>The game ends while its next server starts, or soon after. What is missing comes later.</summary>
    private void KillBoth(int round)
    {
        using BesiegedGame game = Play();
        long killed = Stopwatch.GetTimestamp();
        game.KillServer();
        Check(game, Stored(), $"round {round}, the server killed", killed);
        Pause();
        killed = Stopwatch.GetTimestamp();
        game.Kill();
        // Waits until the killed game's server has left the folder, so that the next game doesn't
        // meet it there.
        Open().Dispose();
        using var next = new BesiegedGame(folder, random.Next());
        Until(() => next.Shown > 0 || next.HasEnded, "the game after both were killed");
        // Judged by the first state the next game shows, so the way through its server and login
        // is tested as well.
        Check(game, next.First, $"round {round}, the game killed after its server", killed);
        Leave(game);
    }

    private void KillAndDamage(int round)
    {
        using BesiegedGame game = Play();
        long killed = Stopwatch.GetTimestamp();
        game.Kill();
        // The file hasn't been damaged yet, so a message from the database is a fault here; the
        // second Reopen only counts them.
        Check(game, Reopen(_ => faults.Add("A healthy file was taken for damaged.")),
            $"round {round}, the game killed", killed);
        int page = Damage();
        Check(game, Reopen(_ => noticed++), $"round {round}, page {page} damaged", killed);
        Leave(game);
    }

    private BesiegedGame Play()
    {
        var game = new BesiegedGame(folder, random.Next());
        // Waits for more than three states, so that there is play to lose. A game that has ended
        // stops the wait too.
        Until(() => game.Shown > 3 || game.HasEnded, "the game");
        Pause();
        return game;
    }

    private void Leave(BesiegedGame game)
    {
        states += game.Shown;
        faults.AddRange(game.Errors);
    }

    private void Check(BesiegedGame game, Progress now, string when, long killed)
    {
        kept = now;
        // A state shown 2.3 s before the kill and not covered by what is kept gives a fault; at
        // 1.5 s it can only raise the worst loss.
        TimeSpan lost = game.Lost(now, killed, out Progress missing);
        if (lost > worst)
        {
            worst = lost;
            worstMoment = $"{when}: {missing} was shown, {now} is kept";
        }
        if (lost > longestLoss) faults.Add($"The last {lost.TotalSeconds:F2} s are lost in {worstMoment}.");
    }

    /// <summary>A player who can pay for everything.</summary>
    private void Prepare()
    {
        // This game creates the account and is killed at the end of the block; while it played on,
        // its server would keep the folder in use.
        using (var game = new BesiegedGame(folder, 0)) Until(() => game.Shown > 0, "the first start");
        using ServerFolder server = Open();
        using Database database = server.OpenDatabase(_ => { });
        DictionaryObject user = Read(database);
        foreach ((string key, object? value) in GameContent.Load(Path.Combine(AppContext.BaseDirectory, "content"))
            .NewTester())
            if (key is not ("ID" or "Nickname")) user[key] = value;
        user["골드"] = user["보석"] = 1_000_000_000_000L;
        user.Dictionary("강화레벨", true).Clear();
        // Progress subtracts this value from Stock, so Moves begins at 0.
        user.Dictionary("매치3", true)["이동횟수"] = Progress.Stock;
        database.Save([new("UPDATE accounts SET user = ?1", Json.Serialize(user))]).Wait();
    }

    /// <summary>While the game has its server started anew.</summary>
    private Progress Stored()
    {
        // Reads the store directly, because Open would wait for the new server to end.
        using var connection = StoreFile.Open(Path.Combine(Accounts, "game.db"));
        using var statements = new Statements(connection);
        return Progress.Of((DictionaryObject)Json.ToJsonObject(
            (string)statements.Read(new("SELECT user FROM accounts"))[0][0]!)!);
    }

    private Progress Reopen(Action<string> tell)
    {
        using ServerFolder server = Open();
        using Database database = server.OpenDatabase(tell);
        return Progress.Of(Read(database));
    }

    private static DictionaryObject Read(Database database) =>
        (DictionaryObject)Json.ToJsonObject((string)database.Read("SELECT user FROM accounts")[0][0]!)!;

    /// <summary>The server ends a moment after its game.</summary>
    private ServerFolder Open()
    {
        ServerFolder? opened = null;
        // InUse means that a server still holds the folder, so it is tried again; other exceptions
        // pass through.
        Until(() =>
        {
            try { opened = new(Accounts); }
            catch (ServerFolder.InUse) { }
            return opened is not null;
        }, "the server's end");
        return opened!;
    }

    private int Damage()
    {
        using FileStream disk = File.OpenWrite(Path.Combine(Accounts, "game.db"));
        // Counts from 0 and takes only whole pages: 40960 bytes give 0 to 9. The returned number
        // counts from 1.
        int page = random.Next((int)(disk.Length / Page));
        disk.Position = page * Page;
        byte[] noise = new byte[Page];
        if (random.Next(2) == 0) random.NextBytes(noise);
        disk.Write(noise);
        return page + 1;
    }

    private static void Until(Func<bool> reached, string what)
    {
        // Looks before it sleeps, then about every 20 ms, and throws after 120 s, so that a hung
        // process can't stall the run for ever.
        for (var waited = Stopwatch.StartNew(); !reached(); Thread.Sleep(20))
            if (waited.Elapsed > patience) throw new TimeoutException($"Waited in vain for {what}.");
    }
}
