using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brix;

/// <summary>
/// A change set over a live list, the counterpart of <see cref="DictionaryTracer"/>.
/// Its new values are the list itself.
/// </summary>
public readonly struct ListTracer : IEnumerable<object?>
{
    private static readonly ListObject nothing = [];

    private readonly ListChanges? changes;

    internal ListTracer(ListChanges? changes) => this.changes = changes;

    public ListTracer(ListObject? data) => changes = data is null ? null : new(data, data);

    /// <summary>The live list for reading; an empty one when invalid.</summary>
    internal ListObject Node => changes?.Node ?? nothing;

    public bool IsValid => changes is not null;
    public int Count => Node.Count;
    public object?[] ToArray() => [.. Node];

    public bool Bool(int i, bool def = false) => Node.Bool(i, def);

    [return: NotNullIfNotNull(nameof(def))]
    public string? String(int i, string? def) => Node.String(i, def);
    public int Int(int i, int def = 0) => Node.Int(i, def);
    public uint UInt(int i, uint def = 0) => Node.UInt(i, def);
    public long Long(int i, long def = 0) => Node.Long(i, def);
    public Int128 Int128(int i, Int128 def = default) => Node.Int128(i, def);
    public Int256 Int256(int i, Int256 def = default) => Node.Int256(i, def);
    public float Float(int i, float def = 0) => Node.Float(i, def);
    public double Double(int i, double def = 0) => Node.Double(i, def);
    public IntInfinity IntInfinity(int i, IntInfinity def = default) => Node.IntInfinity(i, def);

    /// <summary>The element when it is a list, none when it is anything else, the default outside the list.</summary>
    public IList? IList(int i, IList? def) => Node.Value(i, def) as IList;

    /// <summary>Stores an element; a shorter list is filled up with nulls first.</summary>
    public void Set<T>(int i, T value) => changes?.Set(i, value);

    public void Add<T>(T value) => changes?.Set(Count, value);

    public void SetRange(int start, params IComparable[] values)
    {
        AddOverItem(start + values.Length - 1);
        for (int i = 0; i < values.Length; i++) Set(start + i, values[i]);
    }

    public void RemoveAt(int index) => changes?.RemoveAt(index);

    public bool Remove(object? value)
    {
        int index = Node.IndexOf(value);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }

    public void Clear() => changes?.Clear();

    /// <summary>Fills the list up with nulls until it has an element at <paramref name="i"/>.</summary>
    public void AddOverItem(int i) => changes?.AddOverItem(i);

    /// <summary>
    /// The change set of a child list, folded into this one. With <paramref name="always"/> the child is created when
    /// missing.
    /// </summary>
    public ListTracer List(int i, bool always) => new(changes?.List(i, always));

    /// <summary>The change set of a child dictionary, by the same rules as <see cref="List"/>.</summary>
    public DictionaryTracer Dictionary(int i, bool always) => new(changes?.Dictionary(i, always));

    internal void DataSet<T>(T value, int start, string[] keys)
    {
        if (!Table.TryPosition(keys[start], out int position) || position < 0) return;
        if (start == keys.Length - 1) Set(position, value);
        else if (Node.Value(position, null) is ListObject) List(position, true).DataSet(value, start + 1, keys);
        else Dictionary(position, true).DataSet(value, start + 1, keys);
    }

    public bool IsUpdate => changes is { IsUpdate: true };

    /// <summary>The earlier elements, null where nothing was touched.</summary>
    public ListObject Origin => changes?.Origin ?? [];

    public List<object?>.Enumerator GetEnumerator() => Node.GetEnumerator();
    IEnumerator<object?> IEnumerable<object?>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
