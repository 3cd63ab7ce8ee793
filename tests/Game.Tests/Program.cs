using System.Globalization;
using Xunit.Runner.InProc.SystemConsole;

namespace Game.Tests;

/// <summary>
/// The long runs of the whole game, of which the tests do a little each.
/// Every <see cref="ILongRun"/> is found by its name.
/// </summary>
public static class Program
{
    public static int Main(string[] args)
    {
        // A long run has a name; whoever runs the tests starts with an option.
        if (args is [['@' or '-', ..], ..]) return ConsoleRunner.Run(args).GetAwaiter().GetResult();
        ILongRun[] runs =
        [
            .. typeof(Program).Assembly.GetTypes()
                .Where(type => type.IsClass && type.IsAssignableTo(typeof(ILongRun)))
                .Select(type => (ILongRun)Activator.CreateInstance(type)!)
                .OrderBy(run => run.Name),
        ];
        if (args is [var name, var first, var second]
            && runs.FirstOrDefault(run => run.Name == name) is { } chosen
            && int.TryParse(first, CultureInfo.InvariantCulture, out int amount)
            && int.TryParse(second, CultureInfo.InvariantCulture, out int seed))
        {
            IReadOnlyList<string> faults = chosen.Run(amount, seed, Console.Out);
            foreach (string fault in faults.Take(20)) Console.WriteLine(fault);
            Console.WriteLine($"{faults.Count} faults");
            return Math.Min(faults.Count, 1);
        }
        foreach (ILongRun run in runs) Console.WriteLine($"{$"{run.Name} {run.Amount} SEED",-24}{run.Purpose}");
        return 1;
    }
}
