namespace Brix;

/// <summary>
/// A named formula of the data tables, written "name = formula". Once made, it can be read as a parameter by formulas
/// made later, unless its name begins with "#". A name with points is the path its result is stored at.
/// </summary>
public readonly struct DataOperation : IEquatable<DataOperation>
{
    // Comparisons may be written by their sign where a function takes a comparison number.
    private static readonly Dictionary<string, DataExpression> expressions = INumerics.Conditionals
        .Select((sign, number) => (sign, number)).ToDictionary(c => c.sign, c => DataExpression.MakeConstant(c.number));

    public DataOperation(string name, string text)
    {
        Name = name;
        Text = text;
        bool isMacro = name.Length > 0 && name[0] != '#';
        if (isMacro) expressions.Remove(name); // a formula never reads an earlier definition of its own name
        Expression = DataExpression.Compile(text, expressions.GetValueOrDefault);
        if (isMacro) expressions[name] = Expression;
    }

    public string? Name { get; }

    /// <summary>The formula as it was written.</summary>
    public string? Text { get; }
    public DataExpression? Expression { get; }
    public bool IsValid => Expression is not null;
    public Func<Func<string, object?, object?>, IComparable?> Func => Compiled.Evaluation;

    /// <summary>The names the formula reads, in its order.</summary>
    public Queue<string> ParameterNames
    {
        get
        {
            var names = new Queue<string>();
            Compiled.GetParameters(names);
            return names;
        }
    }

    internal DataExpression Compiled => Expression
        ?? throw new InvalidOperationException("DataOperation: an empty operation has no formula; ask IsValid first.");

    /// <summary>Reads "name = formula"; without a formula it is 0.</summary>
    public static DataOperation Parse(string str)
    {
        int sign = str.IndexOf('=');
        if (sign < 0) return new(str, "0");
        string formula = str[(sign + 1)..].Trim();
        return new(str[..sign].Trim(), formula.Length == 0 ? "0" : formula);
    }

    public override string ToString() => $"{Name} = {Text}";
    public bool Equals(DataOperation other) => ToString() == other.ToString();
    public override bool Equals(object? obj) => obj is DataOperation other && Equals(other);
    public override int GetHashCode() => (Name?.GetHashCode() ?? 0) ^ (Text?.GetHashCode() ?? 0);
    public static bool operator ==(DataOperation a, DataOperation b) => a.Equals(b);
    public static bool operator !=(DataOperation a, DataOperation b) => !a.Equals(b);
}
