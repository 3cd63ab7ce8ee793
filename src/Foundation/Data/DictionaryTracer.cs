using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brix;

/// <summary>
/// A change set over a live dictionary: writes land in the node at once, and what changed can be asked for afterwards.
/// Copies share one change set. Without a node it is invalid: it reads defaults and ignores writes.
/// </summary>
/// <remarks>
/// Writing an equal value counts as a change. To take all writes back, make them within a <see cref="DataRollback"/>.
/// </remarks>
public readonly struct DictionaryTracer : INumerics, IEnumerable<KeyValuePair<string, object?>>
{
    private static readonly DictionaryObject nothing = [];

    private readonly DictionaryChanges? changes;

    internal DictionaryTracer(DictionaryChanges? changes) => this.changes = changes;

    public DictionaryTracer(DictionaryObject? data) : this(data, []) { }

    /// <summary>Keeps the earlier values in a store of the caller's.</summary>
    public DictionaryTracer(DictionaryObject? data, DictionaryObject origin) =>
        changes = data is null ? null : new(data, origin, data);

    /// <summary>The live node for reading; an empty one when invalid.</summary>
    internal DictionaryObject Node => changes?.Node ?? nothing;

    public bool IsValid => changes is not null;
    public int Count => Node.Count;
    public IReadOnlyCollection<string> Keys => Node.Keys;
    public IReadOnlyCollection<object?> Values => Node.Values;
    public string JsonString => Json.Serialize(Node);

    public bool ContainsKey(string key) => Node.ContainsKey(key);

    [return: NotNullIfNotNull(nameof(def))]
    public string? String(string key, string? def) => Node.String(key, def);
    public bool Bool(string key, bool def = false) => Node.Bool(key, def);
    public int Int(string key, int def = 0) => Node.Int(key, def);
    public uint UInt(string key, uint def = 0) => Node.UInt(key, def);
    public long Long(string key, long def = 0) => Node.Long(key, def);
    public float Float(string key, float def = 0) => Node.Float(key, def);
    public double Double(string key, double def = 0) => Node.Double(key, def);
    public Int128 Int128(string key, Int128 def = default) => Node.Int128(key, def);
    public Int256 Int256(string key, Int256 def = default) => Node.Int256(key, def);
    public IntInfinity IntInfinity(string key, IntInfinity def = default) => Node.IntInfinity(key, def);
    public IEnumerable<KeyValuePair<string, IComparable?>> Numerics => Node.Numerics;
    public IComparable Numeric(string key) => Node.Numeric(key);

    [return: NotNullIfNotNull(nameof(def))]
    public IComparable? Numeric(string key, IComparable? def) => Node.Numeric(key, def);

    [return: NotNullIfNotNull(nameof(def))]
    public IList? IList(string key, IList? def) => Node.ConvertValue(key, def);

    /// <summary>
    /// Like <see cref="Table.DataGet{T}(DictionaryObject, T, int, string[])"/>; levels it creates are no change.
    /// </summary>
    public T DataGet<T>(T def, int start, params string[] keys) =>
        changes is null ? def : Table.DataGet(changes.Node, def, start, keys);

    /// <summary>The live value at a path, or none; never creates anything.</summary>
    public object? DataFind(int start, params string[] keys) => Table.DataFind(Node, start, keys);

    public long LongQuery(string path) => Table.LongQuery(Node, path);
    public long LongQuery(int start, params string[] keys) => Table.LongQuery(Node, start, keys);

    public void Set<T>(string key, T value) => changes?.Set(key, value);

    public void SetRange(params KeyValuePair<string, IComparable>[] pairs)
    {
        foreach ((string key, IComparable value) in pairs) Set(key, value);
    }

    public void Remove(string key) => changes?.Remove(key);

    /// <summary>
    /// Writes along a path and records every level in its own change set; whatever stands in the way becomes a
    /// dictionary.
    /// </summary>
    public void DataSet<T>(T value, int start, params string[] keys)
    {
        if (!IsValid || keys.Length == 0) return;
        if (start >= keys.Length - 1) Set(keys[^1], value);
        else if (Node.List(keys[start], false) is not null) List(keys[start], true).DataSet(value, start + 1, keys);
        else Dictionary(keys[start], true).DataSet(value, start + 1, keys);
    }

    /// <summary>
    /// The change set of a child dictionary, folded into this one. With <paramref name="always"/> the child is created
    /// when missing, which alone is no change.
    /// </summary>
    public DictionaryTracer Dictionary(string key, bool always) => new(changes?.Dictionary(key, always));

    /// <summary>The change set of a child list, by the same rules as <see cref="Dictionary"/>.</summary>
    public ListTracer List(string key, bool always) => new(changes?.List(key, always));

    /// <summary>
    /// The change set down a path that is created where missing; the length −1 means all further keys.
    /// </summary>
    public DictionaryTracer DictionaryInChildren(int start, int length, params string[] keys)
    {
        if (length == -1) length = keys.Length - start;
        if (length < 0) return default;
        DictionaryTracer tracer = this;
        foreach (string key in keys.AsSpan(start, length)) tracer = tracer.Dictionary(key, true);
        return tracer;
    }

    /// <summary>
    /// The change set of the list at the end of a path, by the same rules as <see cref="DictionaryInChildren"/>.
    /// </summary>
    public ListTracer ListInChildren(int start, int length, params string[] keys)
    {
        if (length == -1) length = keys.Length - start;
        return length < 1
            ? default
            : DictionaryInChildren(start, length - 1, keys).List(keys[start + length - 1], true);
    }

    public bool IsUpdate => changes is { IsUpdate: true };

    /// <summary>
    /// The new values of everything that changed, level by level; null for a removed key, a changed list whole. Values
    /// and lists are the live ones.
    /// </summary>
    public DictionaryObject Update => changes?.Update ?? [];

    /// <summary>The earlier values of everything that changed; null for a key that was absent.</summary>
    public DictionaryObject Origin => changes?.Origin ?? [];

    public Dictionary<string, object?>.Enumerator GetEnumerator() => Node.GetEnumerator();
    IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator() =>
        GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
