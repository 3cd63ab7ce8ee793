/*
 * Tests in parallel trials whether a server recovers accounts whose files were damaged. Run builds
 * three closed folders and shares them among the trials; ComeBack copies one, damages the copy,
 * starts a server on it and logs the player in. Whole works out beforehand which accounts still
 * have an intact copy, and Wrong holds the result against that. The trials share the fault list
 * and the counters, and change them only under the lock on the list.
 */
using System.Diagnostics;
using Brix;
using Brix.Host;
using Brix.Server;

namespace Game.Tests.Siege;

/// <summary>
/// Damages one or two files of the accounts while no server runs, then starts one and logs in. As long as one copy of
/// an account is whole, nothing of it may be lost, and nobody may be locked out or get a second account.
/// </summary>
internal sealed class DamageRun : ILongRun
{
    /// <summary>What a login changes by itself.</summary>
    private static readonly string[] ownOfLogin =
        ["오프라인", "PauseTime", "랭킹", "아레나", "AppVersion", "LocalHours"];

    private readonly List<string> faults = [];
    private int mended, hopeless, both;
    private TimeSpan slowest;

    public string Name => "damage";
    public string Amount => "TIMES";
    public string Purpose => "damages the closed accounts and comes back: what has one whole copy must be there";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        TestServer.LoadContent();
        // Two come from a killed server, one of them after 500 batches of play instead of 60.
        ClosedFolder[] folders = [new(60, isKilled: false), new(60, isKilled: true), new(500, isKilled: true)];
        int atOnce = Math.Max(1, System.Environment.ProcessorCount / 2);
        // Each trial has its own random numbers from seed and index, so the threads' order doesn't
        // change them: with seed 1, trial 4 uses folder 1 and the seed 1000007.
        Parallel.For(0, amount, new ParallelOptions { MaxDegreeOfParallelism = atOnce },
            i => ComeBack(folders[i % folders.Length], new(seed * 1_000_003 + i)));
        report.WriteLine($"{amount} times damaged, {both} of them two files at once: {mended} times mended, "
            + $"{hopeless} accounts damaged in both copies, "
            + $"the slowest start and login took {slowest.TotalSeconds:F2} s");
        return faults;
    }

    private void ComeBack(ClosedFolder closed, Random random)
    {
        Damage first = Damage.Draw(random, closed.Files);
        // One trial in four damages a second file, never the same as the first.
        Damage[] damages = random.Next(4) == 0 ? [first, Damage.Draw(random, closed.Files, first.File)] : [first];
        string folder = Directory.CreateTempSubdirectory("damage").FullName;
        // With one damaged file all accounts are expected to survive; with two, Whole has to try
        // out what is left.
        string[] whole = damages.Length == 1 ? [.. closed.Accounts.Keys] : Whole(closed, damages);
        closed.CopyTo(folder);
        foreach (Damage damage in damages) damage.Do(folder);
        long start = Stopwatch.GetTimestamp();
        try
        {
            using var server = ServerProcess.OfGame(folder);
            Device player = closed.Return(server);
            TimeSpan taken = Stopwatch.GetElapsedTime(start);
            // Killed before the store is read, so that the server can't change it meanwhile.
            server.Kill();
            // One complaint about a file kept aside is allowed; another kind, or a second
            // complaint, is a fault.
            string[] wrong =
            [
                .. server.Complaints.Where(IsUnexpected), .. server.Complaints.Skip(1),
                .. Wrong(closed, player, whole, ClosedFolder.Read(folder, ClosedFolder.Store)),
            ];
            lock (faults)
            {
                if (taken > slowest) slowest = taken;
                if (damages.Length > 1) both++;
                mended += server.Complaints.Count;
                hopeless += closed.Accounts.Count - whole.Length;
                faults.AddRange(wrong.Select(fault => $"{string.Join(" and ", (object[])damages)}: {fault}"));
            }
        }
        catch (Exception fault)
        {
            lock (faults) faults.Add($"{string.Join(" and ", (object[])damages)}: locked out, {fault.Message}");
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        }
    }

    private static bool IsUnexpected(string complaint) =>
        !complaint.StartsWith(HostWords.KeptAside, StringComparison.Ordinal);

    private static IEnumerable<string> Wrong(ClosedFolder closed, Device player, string[] whole,
        Dictionary<string, (string User, string Letterbox)> now)
    {
        // A new account is a fault only if all the old ones had a whole copy; otherwise it may
        // stand for a lost one.
        if (now.Keys.Except(closed.Accounts.Keys).Any() && whole.Length == closed.Accounts.Count)
            yield return "there is a second account";
        foreach (string id in whole)
        {
            // The returning player's document changes at login, so it is compared further down,
            // without those changes.
            if (!now.TryGetValue(id, out (string User, string Letterbox) account)) yield return "an account is gone";
            else if (id != player.ID && account != closed.Accounts[id]) yield return "an account has changed";
        }
        // With both copies of his account damaged, nothing can be expected of it.
        if (!whole.Contains(closed.ID)) yield break;
        if (player.ID != closed.ID) yield return "the player has another account";
        DictionaryObject before = Played(closed.Accounts[closed.ID].User),
            after = Played(Json.Serialize(player.UserDocument));
        if (Json.Serialize(Corrections.Between(before, after)) is not "{}" and var difference)
            yield return "the player finds " + difference;
    }

    private static DictionaryObject Played(string user)
    {
        var document = (DictionaryObject)Json.ToJsonObject(user)!;
        foreach (string key in ownOfLogin) document.Remove(key);
        document.Dictionary("기록", true).Remove("접속시간");
        return document;
    }

    /// <summary>The accounts of which a plain look still finds one copy as it was.</summary>
    private static string[] Whole(ClosedFolder closed, Damage[] damages)
    {
        string folder = Directory.CreateTempSubdirectory("damage").FullName;
        closed.CopyTo(folder);
        foreach (Damage damage in damages) damage.Do(folder);
        var found = ClosedFolder.Read(folder, ClosedFolder.Store).Concat(ClosedFolder.Read(folder, ClosedFolder.Spare));
        // Key and both texts must match. Intersect drops repeats, so an account that is whole in
        // both copies counts once, as the comparisons of length need.
        string[] whole = [.. found.Intersect(closed.Accounts).Select(account => account.Key)];
        Directory.Delete(folder, recursive: true);
        return whole;
    }
}
