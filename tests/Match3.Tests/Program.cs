/*
 * Runs many seeded boards from the command line and reports faults, time and a hash. Main hands
 * over to the test runner if the first argument is an option; otherwise it picks a run by its name
 * and the count of its numbers, initializes the tiles and plays. Logged errors, an
 * InvalidOperationException of a seed and missing sightings go to Fault, whose count decides the
 * exit code. Only the runs of a BoardRun add to the hash; for "levels" and "moves" it stays 0.
 */
using System.Diagnostics;
using System.Globalization;
using Brix;
using Brix.Match3;
using Boards;
using Xunit.Runner.InProc.SystemConsole;

namespace Match3.Tests;

/// <summary>
/// The long runs of the board, of which the tests do a little each.
/// Boards of one seed have one hash, whatever ran before.
/// </summary>
public static class Program
{
    private const string Usage = """
        levels FIRST COUNT                 random levels, a few moves each
        own FIRST COUNT FRAMES [CULTURE]   the game's own board with a player, one for each seed
        test FIRST COUNT FRAMES [CULTURE]  boards with all blockers; each has to be seen 100 times
        random FIRST COUNT FRAMES          the same on random levels
        moves COUNT                        moves on the game's own board
        """;

    private static readonly Tally tally = new();
    private static int faults;

    public static int Main(string[] args)
    {
        // A long run has a name; whoever runs the tests starts with an option.
        if (args is [['@' or '-', ..], ..]) return ConsoleRunner.Run(args).GetAwaiter().GetResult();
        // Up to three numbers are read, and how many there are takes part in the choice below:
        // "levels" with three of them, or "own" with two, falls through to the usage text. The
        // culture is the fifth argument, so it needs all three numbers before it.
        int[] numbers = [.. args.Skip(1).Take(3).Select(text => int.Parse(text, CultureInfo.InvariantCulture))];
        if (args.Length > 4) CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new(args[4]);
        FrameworkState.Reset();
        // An error in the log counts as a fault but lets the run go on.
        Engine.Log.Written += entry => { if (entry.Level == Engine.LogLevel.Error) Fault(entry.ToString()); };
        var watch = Stopwatch.StartNew();
        ulong hash = 0;
        switch (args.FirstOrDefault(), numbers)
        {
            case ("levels", [var first, var count]):
                AllTiles.Make().Initialize();
                Each(first, count, seed =>
                {
                    RandomLevelRun.Play(seed, RandomLevelRun.Simple);
                    RandomLevelRun.Play(seed, RandomLevelRun.All);
                });
                break;
            case ("own" or "test" or "random", [var first, var count, var frames]):
                bool own = args[0] == "own";
                (own ? OwnBoard.Make() : AllTiles.Make()).Initialize();
                Each(first, count, seed =>
                {
                    using BoardRun run = own
                        ? BoardRun.Own(seed, tally)
                        : args[0] == "random" ? BoardRun.Random(seed, tally) : BoardRun.Test(seed, tally);
                    hash += run.Play(frames).Hash; // a sum, so that the seeds can be shared out
                });
                Console.WriteLine(tally);
                // Rare sightings are faults in the "test" run alone; "own" and "random" just print
                // the tally.
                foreach (string missing in args[0] == "test" ? tally.Missing(100) : []) Fault(missing);
                break;
            case ("moves", [var count]):
                OwnBoard.Make().Initialize();
                FixedRandom.Seed(1);
                // Here count sets the moves to be made, however many frames they take.
                using (var player = new Player(OwnBoard.Level(), OwnBoard.DropTiles, 1, setOffBoosters: true)
                {
                    Eagerness = 20,
                    Skill = 100,
                })
                    while (player.Moves < count) player.Frame();
                break;
            default:
                Console.WriteLine(Usage);
                return 1;
        }
        TimeSpan processor = Process.GetCurrentProcess().TotalProcessorTime;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{faults} faults, {watch.Elapsed.TotalSeconds:0.0} s, "
            + $"{processor.TotalSeconds:0.0} s of processor, hash {hash:x16}"));
        // The exit code is 1 for any number of faults.
        return Math.Min(faults, 1);
    }

    /// <summary>
    /// Plays the seeds from first up to, but not including, first + count. An
    /// InvalidOperationException becomes a fault and the next seed still runs; other exceptions end
    /// the program.
    /// </summary>
    private static void Each(int first, int count, Action<int> play)
    {
        for (int seed = first; seed < first + count; seed++)
        {
            try
            {
                play(seed);
            }
            catch (InvalidOperationException fault)
            {
                Fault($"seed {seed}: {fault.Message}{fault.InnerException?.StackTrace}");
            }
        }
    }

    /// <summary>
    /// Counts the faults and prints the first 20. The shuffle message is tested first and so isn't
    /// counted. A text from Each begins with "seed", so it is counted whatever the exception says.
    /// </summary>
    private static void Fault(string text)
    {
        // A shuffle that leaves a match says so; the match goes with the next check.
        if (!text.StartsWith("셔플도중", StringComparison.Ordinal) && faults++ < 20) Console.WriteLine(text);
    }
}
