using Brix;

namespace ContentBuild.Check;

/// <summary>What the game lets pass in a curve, formula or condition, and no author means.</summary>
internal static class Rules
{
    /// <summary>The value itself; throws when it is a rule that can't do what it says.</summary>
    public static object? Checked(object? value)
    {
        if (value is DataCondition { If: < 0 })
            throw new FormatException($"its test is none of {string.Join(", ", DataCondition.IfStrings)}.");
        if (value is DataCurve { Keys: var keys }
            && (keys.Length == 0 || keys.Zip(keys.Skip(1)).Any(pair => pair.First.Number >= pair.Second.Number)))
            throw new FormatException("it needs keys, and each level above the one before.");
        if (value is DataOperation operation) Check(operation);
        return value;
    }

    private static void Check(DataOperation operation)
    {
        foreach ((char open, char close) in new[] { ('(', ')'), ('[', ']') })
            if (operation.Text!.Count(c => c == open) != operation.Text!.Count(c => c == close))
                throw new FormatException($"it has not as many \"{open}\" as \"{close}\".");
        try
        {
            operation.Func((_, _) => 1L);
        }
        catch (ArgumentException)
        {
            // Limits that cross for these values need not cross in the game.
        }
    }
}
