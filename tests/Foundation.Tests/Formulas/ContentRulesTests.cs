/*
 * Walks through the JSON files of the content folder and tries each formula, condition and curve
 * it finds. Check descends through dictionaries and lists, building the path as it goes, and
 * converts a rule text where it stands; the Fault overload for its type then returns null or a
 * description. Faults are collected rather than thrown, so that one run reports them together.
 */
namespace Brix.Tests;

/// <summary>
/// Every rule in the game's own tables reads and gives an answer.
/// A fault is named by its file and the keys that lead to it.
/// </summary>
public class ContentRulesTests : DataRootTest
{
    private readonly List<string> faults = [];

    [Fact]
    public void Every_formula_condition_and_curve_of_the_content_works()
    {
        string folder = Folder();
        int rules = Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Sum(file => Check(Json.ToJsonObject(File.ReadAllText(file)), Path.GetRelativePath(folder, file)));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Guards against passing without having checked anything, for instance when the folder is
        // empty or rules are no longer recognised.
        Assert.True(rules > 500, $"Only {rules} rules were found under {folder}.");
    }

    /// <summary>Checks a node and what lies under it; gives the number of rules found there.</summary>
    private int Check(object? node, string place)
    {
        if (node is DictionaryObject dictionary)
            return dictionary.Sum(pair => Check(pair.Value, $"{place}/{pair.Key}"));
        if (node is ListObject list) return list.Select((element, i) => Check(element, $"{place}/{i}")).Sum();
        // Depends on Json.ToJsonObject leaving rules as text when no origin is given; the
        // conversion happens below, where a failure can be tied to its path.
        if (node is not string text || text is not ['$', '@' or '#' or '&', ':', ..]) return 0;
        try
        {
            string? fault = JsonExtention.ToJsonExtention(text, TextOrigin.Tables) switch
            {
                DataOperation operation => Fault(operation),
                DataCondition condition => Fault(condition),
                DataCurve curve => Fault(curve),
                _ => "is not read as a rule",
            };
            if (fault is not null) faults.Add($"{place}: {text}: {fault}");
        }
        catch (Exception e)
        {
            faults.Add($"{place}: {text}: {e.Message}");
        }
        // A faulty rule counts too, so faults don't lower the total.
        return 1;
    }

    private static string? Fault(DataOperation operation)
    {
        // Whatever name the formula asks for gets this number, once a whole one and once a
        // fraction.
        foreach (object number in new object[] { 3L, 0.5 })
        {
            // Often enough for the formula to turn into code, which must draw and compute as the tree did.
            IComparable? first = Evaluate();
            for (int i = 0; i < 300; i++)
                if (!Equals(first, Evaluate())) return $"gives {first}, later {Evaluate()}";
            if (!double.IsFinite(INumerics.ToDouble(first, double.NaN))) return $"gives {first ?? "nothing"}";

            IComparable? Evaluate()
            {
                // The same seed before each evaluation gives random formulas the same draws, so
                // results can differ only through the evaluation.
                SharedRandom.Seed(1);
                return operation.Func((_, _) => number);
            }
        }
        return null;
    }

    private static string? Fault(DataCondition condition)
    {
        if (!condition.IsValid || !Enum.IsDefined(condition.If)) return "names no test";
        // The answer doesn't matter, only that asking for it doesn't throw: first with the data as
        // it stands, then with 5 stored.
        _ = condition.True;
        condition.DesData.Set(5L);
        _ = condition.True;
        return null;
    }

    private static string? Fault(DataCurve curve)
    {
        if (curve.IsEmpty) return "has no keys";
        for (int i = 1; i < curve.Keys.Length; i++)
            if (curve.Keys[i].Number <= curve.Keys[i - 1].Number)
                return $"the key at {curve.Keys[i].Number} is not above the one before";
        // Goes through the curve as a list, so the values between the keys are checked as well.
        return curve.Cast<IComparable>().All(value => double.IsFinite(INumerics.ToDouble(value, double.NaN)))
            ? null
            : "has a value that is no number";
    }

    private static string Folder()
    {
        // Climbs from the folder of the test binaries to the one with the solution file, so the
        // tests don't depend on the working directory.
        DirectoryInfo? house = new(AppContext.BaseDirectory);
        while (house is not null && !File.Exists(Path.Combine(house.FullName, "LanternParade.slnx")))
            house = house.Parent;
        return Path.Combine(
            house?.FullName ?? throw new DirectoryNotFoundException("The tests run outside the project's folder."),
            "content", "data");
    }
}
