using System.Diagnostics.CodeAnalysis;

namespace Brix;

// Typed reads. They never fail: a missing key or a value of a kind the getter does not read gives the default.
public sealed partial class DictionaryObject
{
    [return: NotNullIfNotNull(nameof(def))]
    public string? String(string key, string? def) => ConvertValue(key, def);

    public bool Bool(string key, bool def = false) => ConvertValue(key, def);
    public uint UInt(string key, uint def = 0) => ConvertValue(key, def);

    public int Int(string key, int def = 0) => INumerics.ToInt(data.GetValueOrDefault(key), def);
    public long Long(string key, long def = 0) => INumerics.ToLong(data.GetValueOrDefault(key), def);
    public Int128 Int128(string key, Int128 def = default) => INumerics.ToInt128(data.GetValueOrDefault(key), def);
    public Int256 Int256(string key, Int256 def = default) => INumerics.ToInt256(data.GetValueOrDefault(key), def);
    public float Float(string key, float def = 0) => INumerics.ToFloat(data.GetValueOrDefault(key), def);
    public double Double(string key, double def = 0) => INumerics.ToDouble(data.GetValueOrDefault(key), def);
    public IntInfinity IntInfinity(string key, IntInfinity def = default) =>
        INumerics.ToIntInfinity(data.GetValueOrDefault(key), def);

    /// <summary>
    /// The value when it is of kind <typeparamref name="T"/> as stored, without conversion of numbers.
    /// </summary>
    [return: NotNullIfNotNull(nameof(def))]
    public T? ConvertValue<T>(string key, T? def) => data.GetValueOrDefault(key) is T value ? value : def;

    /// <summary>The number at the key, 0 for anything else, texts and truth values included.</summary>
    public IComparable Numeric(string key) =>
        data.GetValueOrDefault(key) is IComparable and not (bool or string) and var value ? value : 0;

    /// <summary>The ordered value at the key, texts and truth values included.</summary>
    [return: NotNullIfNotNull(nameof(def))]
    public IComparable? Numeric(string key, IComparable? def) => data.GetValueOrDefault(key) as IComparable ?? def;

    /// <summary>The pairs of a node that holds numbers and nulls; its texts and truth values are left out.</summary>
    public IEnumerable<KeyValuePair<string, IComparable?>> Numerics
    {
        get
        {
            foreach ((string key, object? value) in data)
                if (value is null or (IComparable and not (bool or string))) yield return new(key, (IComparable?)value);
        }
    }

#nullable disable annotations // null only without "always", which the compiler can't tell
    /// <summary>
    /// The child dictionary, or none. With <paramref name="always"/>, whatever else stands there is replaced by a new
    /// one.
    /// </summary>
    public DictionaryObject Dictionary(string key, bool always) => Child<DictionaryObject>(key, always);

    /// <summary>
    /// The child list, or none. With <paramref name="always"/>, whatever else stands there is replaced by a new one.
    /// </summary>
    public ListObject List(string key, bool always) => Child<ListObject>(key, always);

    private T Child<T>(string key, bool always) where T : class, new()
    {
        if (data.GetValueOrDefault(key) is T child) return child;
        if (!always) return null;
        child = new T();
        this[key] = child;
        return child;
    }
#nullable restore annotations
}
