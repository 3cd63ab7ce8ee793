using System.Diagnostics;
using System.Globalization;
using Brix;
using Brix.Match3;
using Game.Tests.Match3.Host;

namespace Game.Tests;

/// <summary>
/// The long runs of the board, which the tests only begin: <c>levels FIRST COUNT</c> of random ones, and
/// <c>own|test FIRST COUNT FRAMES [CULTURE]</c> boards with a player, whose hash has to be the same whatever ran before.
/// </summary>
public static class Program
{
    private static int faults;

    public static int Main(string[] args)
    {
        if (args.Length < 3)
        {
            Console.WriteLine("levels FIRST COUNT | own FIRST COUNT FRAMES [CULTURE] | test FIRST COUNT FRAMES [CULTURE]");
            return 1;
        }
        int Number(int at) => int.Parse(args[at], CultureInfo.InvariantCulture);
        if (args.Length > 4) CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new(args[4]);
        FrameworkState.Reset();
        Engine.Log.Written += entry => { if (entry.Level == Engine.LogLevel.Error && !entry.Text.StartsWith("셔플도중", StringComparison.Ordinal)) Fault(entry.ToString()); };
        (args[0] == "own" ? OwnBoard.Make() : AllTiles.Make()).Initialize();
        var watch = Stopwatch.StartNew();
        var tally = new Tally();
        ulong hash = 0;
        for (int seed = Number(1); seed < Number(1) + Number(2); seed++)
        {
            try
            {
                if (args[0] == "levels")
                {
                    RandomLevelRun.Play(seed, RandomLevelRun.Simple);
                    RandomLevelRun.Play(seed, RandomLevelRun.All);
                    continue;
                }
                using BoardRun run = args[0] == "own" ? BoardRun.Own(seed, tally) : BoardRun.Test(seed, tally);
                hash += run.Play(Number(3)).Hash; // a sum, so that the seeds may be shared out
            }
            catch (InvalidOperationException fault)
            {
                Fault($"seed {seed}: {fault.Message}{fault.InnerException?.StackTrace}");
            }
        }
        Console.WriteLine($"{tally}\n{faults} faults, {watch.Elapsed.TotalSeconds:0.0} s, hash {hash:x16}");
        return Math.Min(faults, 1);
    }

    private static void Fault(string text)
    {
        if (faults++ < 5) Console.WriteLine(text);
    }
}
