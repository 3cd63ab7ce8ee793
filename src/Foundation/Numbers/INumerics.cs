namespace Brix;

/// <summary>The seven kinds of game number, the narrowest first: of two kinds the greater one is the wider.</summary>
public enum NumberKind { None, Int, Long, Int128, Int256, IntInfinity, Float, Double }

/// <summary>
/// Arithmetic over boxed numbers of different kinds, computed in the widest kind present; a value that is no
/// number counts as zero. Implementing it, a data object shows its numbers by key.
/// </summary>
public partial interface INumerics
{
    /// <summary>The kinds that formulas and curves can name.</summary>
    public enum Type { Long, Int128, Int256, IntInfinity, Double }

    static readonly string[] TypeString = Enum.GetNames<Type>();

    /// <summary>The keys whose values are numbers or null.</summary>
    IEnumerable<KeyValuePair<string, IComparable?>> Numerics { get; }

    IComparable? Numeric(string key);
    IComparable? Numeric(string key, IComparable? defaultValue);

    int Int(string key) => ToInt(Numeric(key, 0), 0);
    long Long(string key) => ToLong(Numeric(key, 0L), 0);
    Int128 Int128(string key) => ToInt128(Numeric(key, default(Int128)), default);
    Int256 Int256(string key) => ToInt256(Numeric(key, default(Int256)), default);
    float Float(string key) => ToFloat(Numeric(key, 0f), 0);
    double Double(string key) => ToDouble(Numeric(key, 0d), 0);
    IntInfinity IntInfinity(string key) => ToIntInfinity(Numeric(key, default(IntInfinity)), default);

    /// <summary>
    /// The kind a value has by its exact type; everything but the seven is <see cref="NumberKind.None"/>.
    /// </summary>
    static NumberKind KindOf(object? value) => value switch
    {
        long => NumberKind.Long,
        double => NumberKind.Double,
        int => NumberKind.Int,
        float => NumberKind.Float,
        IntInfinity _ => NumberKind.IntInfinity,
        Int128 _ => NumberKind.Int128,
        Int256 _ => NumberKind.Int256,
        _ => NumberKind.None,
    };

    static readonly IReadOnlyDictionary<System.Type, IComparable> Defaults = new Dictionary<System.Type, IComparable>
    {
        [typeof(int)] = 0,
        [typeof(long)] = 0L,
        [typeof(Int128)] = default(Int128),
        [typeof(Int256)] = default(Int256),
        [typeof(IntInfinity)] = default(IntInfinity),
        [typeof(float)] = 0f,
        [typeof(double)] = 0d,
    };

    /// <summary>The zero of a number kind, or a new instance of any other type.</summary>
    static object? Default(System.Type type) =>
        Defaults.TryGetValue(type, out IComparable? zero) ? zero : Activator.CreateInstance(type);
}
