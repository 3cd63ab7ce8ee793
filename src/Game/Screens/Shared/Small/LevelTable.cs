namespace Brix;

/// <summary>The value of a stat's formula at any level, and its text.</summary>
public struct LevelTable
{
    private readonly DictionaryObject parameters;
    private readonly Func<string, object?, object?> parameterFunc;
    private readonly IComparable? zeroProperty;
    private readonly DataOperation operation;
    private readonly string[] levelPath;

    /// <param name="levelPath">Where the formula finds the level among the parameters; it is written there.</param>
    public LevelTable(DataOperation operation, DictionaryObject parameters, params string[] levelPath)
    {
        this.operation = operation;
        this.parameters = parameters;
        this.levelPath = levelPath;
        parameterFunc = Extention.ToParameters(parameters);
        Table.DataSet(parameters, 0, 0, levelPath);
        zeroProperty = operation.Func(parameterFunc);
    }

    public readonly bool IsValid => levelPath is not null;

    /// <summary>Stands before the value.</summary>
    public string DisplayName { get; set; } = "";

    /// <summary>A whole number as it is; a fraction as its growth since the beginning.</summary>
    public static string ToPropertyDisplay(IComparable? begin, IComparable? current)
    {
        if (INumerics.KindOf(current) is not (NumberKind.Double or NumberKind.Float)) return Numbers.Short(current);
        double from = INumerics.ToDouble(begin, 0);
        double now = INumerics.ToDouble(current, 0);
        return $"+{(from == 0 ? now : (now - from) / from):P2}";
    }

    /// <summary>What the levels between two bring, in the measure of <see cref="ToSizeString"/>.</summary>
    public readonly string ToGainString(int from, int to)
    {
        IComparable? now = Value(from), then = Value(to);
        if (INumerics.KindOf(then) is not (NumberKind.Double or NumberKind.Float))
            return $"+{Numbers.Short(INumerics.Subtract(then!, now!))}";
        double begin = INumerics.ToDouble(zeroProperty, 0);
        double gain = INumerics.ToDouble(then, 0) - INumerics.ToDouble(now, 0);
        return $"+{(begin == 0 ? gain : gain / begin):P2}";
    }

    public readonly IComparable? Value(int level)
    {
        Table.DataSet(parameters, level, 0, levelPath);
        return level == 0 ? zeroProperty : operation.Func(parameterFunc);
    }

    public readonly string ToSizeString(int level)
    {
        string value = ToPropertyDisplay(zeroProperty, Value(level));
        return string.IsNullOrEmpty(DisplayName) ? value : $"{DisplayName} {value}";
    }
}
