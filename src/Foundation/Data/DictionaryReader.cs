using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brix;

/// <summary>
/// A read-only view of a dictionary node, and of nothing when there is none: then every read gives its default.
/// Nested nodes come back as views; only enumerations hand out the stored values as they are.
/// </summary>
public readonly struct DictionaryReader(DictionaryObject? data) : IDictionary<string, object?>, INumerics
{
    private static readonly DictionaryObject nothing = [];

    private readonly DictionaryObject? data = data;

    private DictionaryObject Node => data ?? nothing;

    public static implicit operator DictionaryReader(DictionaryObject? data) => new(data);
    public static implicit operator DictionaryReader(DictionaryTracer tracer) =>
        new(tracer.IsValid ? tracer.Node : null);

    public bool IsValid => data is not null;
    public int Count => Node.Count;
    public bool IsReadOnly => true;

    /// <summary>The value, null for a missing key.</summary>
    public object? this[string key]
    {
        get => Value(key, null);
        set => throw new NotImplementedException("쓰기불가!!: " + key);
    }

    public ICollection<string> Keys => Node.Keys;
    public ICollection<object?> Values => Node.Values;
    public bool ContainsKey(string key) => Node.ContainsKey(key);
    public bool Contains(KeyValuePair<string, object?> pair) => Node.Contains(pair);
    public void CopyTo(KeyValuePair<string, object?>[] array, int arrayIndex) => Node.CopyTo(array, arrayIndex);

    public bool TryGetValue(string key, out object? value)
    {
        bool found = Node.TryGetValue(key, out value);
        value = Wrap(value);
        return found;
    }

    public object? Value(string key, object? def) => TryGetValue(key, out object? value) ? value : def;

    [return: NotNullIfNotNull(nameof(def))]
    public string? String(string key, string? def) => Node.String(key, def);
    public bool Bool(string key, bool def = false) => Node.Bool(key, def);
    public uint UInt(string key, uint def = 0) => Node.UInt(key, def);
    public int Int(string key, int def = 0) => Node.Int(key, def);
    public long Long(string key, long def = 0) => Node.Long(key, def);
    public Int128 Int128(string key, Int128 def = default) => Node.Int128(key, def);
    public Int256 Int256(string key, Int256 def = default) => Node.Int256(key, def);
    public float Float(string key, float def = 0) => Node.Float(key, def);
    public double Double(string key, double def = 0) => Node.Double(key, def);
    public IntInfinity IntInfinity(string key, IntInfinity def = default) => Node.IntInfinity(key, def);

    /// <summary>Any ordered value, texts and truth values included, else the long 0.</summary>
    public IComparable Numeric(string key) => Node.Numeric(key, 0L);

    [return: NotNullIfNotNull(nameof(def))]
    public IComparable? Numeric(string key, IComparable? def) => Node.Numeric(key, def);
    public IEnumerable<KeyValuePair<string, IComparable?>> Numerics => Node.Numerics;

    /// <summary>The stored list itself, not a view.</summary>
    [return: NotNullIfNotNull(nameof(def))]
    public IList? IList(string key, IList? def) => Node.ConvertValue(key, def);

    /// <summary>A view of the child, empty when there is none; never creates it.</summary>
    public DictionaryReader Dictionary(string key) => Node.Dictionary(key, false);

    /// <summary>A view of the child, empty when there is none; never creates it.</summary>
    public ListReader List(string key) => Node.List(key, false);

    /// <summary>
    /// Like <see cref="Table.DataGet{T}(DictionaryObject, T, int, string[])"/>: it does create a missing path in the
    /// node.
    /// </summary>
    public T DataGet<T>(T def, int start, params string[] keys) =>
        data is null ? def : Table.DataGet(data, def, start, keys);

    public Dictionary<string, object?>.Enumerator GetEnumerator() => Node.GetEnumerator();
    IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator() =>
        GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IDictionary<string, object?>.Add(string key, object? value) =>
        throw new NotImplementedException("추가불가!!: " + key);
    void ICollection<KeyValuePair<string, object?>>.Add(KeyValuePair<string, object?> pair) =>
        throw new NotImplementedException("추가불가!!: " + pair.Key);
    bool IDictionary<string, object?>.Remove(string key) => throw new NotImplementedException("지우기불가!!: " + key);
    bool ICollection<KeyValuePair<string, object?>>.Remove(KeyValuePair<string, object?> pair) =>
        throw new NotImplementedException("지우기불가!!: " + pair.Key);
    void ICollection<KeyValuePair<string, object?>>.Clear() => throw new NotImplementedException("초기화 불가");

    internal static object? Wrap(object? value) => value switch
    {
        DictionaryObject dictionary => new DictionaryReader(dictionary),
        ListObject list => new ListReader(list),
        _ => value,
    };
}
