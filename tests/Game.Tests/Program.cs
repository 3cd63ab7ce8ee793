using System.Diagnostics;
using System.Globalization;
using Brix;
using Brix.Match3;
using Game.Tests.Match3.Host;

namespace Game.Tests;

/// <summary>The long runs of the board, which the tests only begin: <c>levels FIRST COUNT</c>.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        int Number(int at) => int.Parse(args[at], CultureInfo.InvariantCulture);
        FrameworkState.Reset();
        Engine.Log.Written += entry => { if (entry.Level == Engine.LogLevel.Error) Console.Error.WriteLine(entry); };
        switch (args.FirstOrDefault())
        {
            case "levels":
                AllTiles.Make().Initialize();
                int faults = 0;
                for (int seed = Number(1); seed < Number(1) + Number(2); seed++)
                {
                    foreach (string odds in (string[])[RandomLevelRun.Simple, RandomLevelRun.All])
                    {
                        try
                        {
                            RandomLevelRun.Play(seed, odds);
                        }
                        catch (InvalidOperationException fault)
                        {
                            if (faults++ < 5) Console.WriteLine(fault.Message + fault.InnerException?.StackTrace);
                        }
                    }
                }
                Console.WriteLine($"{faults} faults");
                return faults;
            default:
                Console.WriteLine("levels FIRST COUNT");
                return 1;
        }
    }
}
