using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brix;

/// <summary>
/// A read-only view of a list node, or of nothing: the counterpart of <see cref="DictionaryReader"/>. Nested nodes come
/// back as views.
/// </summary>
public readonly struct ListReader(ListObject? data) : IList, IEnumerable<object?>
{
    private static readonly ListObject nothing = [];

    private readonly ListObject? data = data;

    private ListObject Node => data ?? nothing;

    public static implicit operator ListReader(ListObject? data) => new(data);
    public static implicit operator ListReader(ListTracer tracer) => new(tracer.IsValid ? tracer.Node : null);

    public bool IsValid => data is not null;
    public int Count => Node.Count;
    public bool IsReadOnly => true;
    public bool IsFixedSize => true;

    public object? this[int index]
    {
        get => DictionaryReader.Wrap(data?[index]);
        set => throw ReadOnly();
    }

    public bool Contains(object? value) => Node.Contains(value);
    public int IndexOf(object? value) => Node.IndexOf(value);
    public int FindIndex(Predicate<object?> match) => Node.FindIndex(match);
    public object? Find(Predicate<object?> match) => Node.Find(match);
    public void CopyTo(object?[] array, int arrayIndex) => Node.CopyTo(array, arrayIndex);
    void ICollection.CopyTo(Array array, int index) => ((ICollection)Node).CopyTo(array, index);

    /// <summary>The stored elements, not views.</summary>
    public object?[] ToArray() => [.. Node];

    /// <summary>The stored element, not a view.</summary>
    public object? Value(int index, object? def) => Node.Value(index, def);

    /// <summary>The stored list itself, none for an element of another kind, the default outside the list.</summary>
    public IList? IList(int index, IList? def) => Node.Value(index, def) as IList;

    [return: NotNullIfNotNull(nameof(def))]
    public string? String(int index, string? def) => Node.String(index, def);
    public bool Bool(int index, bool def = false) => Node.Bool(index, def);
    public uint UInt(int index, uint def = 0) => Node.UInt(index, def);
    public int Int(int index, int def = 0) => Node.Int(index, def);
    public long Long(int index, long def = 0) => Node.Long(index, def);
    public Int128 Int128(int index, Int128 def = default) => Node.Int128(index, def);
    public Int256 Int256(int index, Int256 def = default) => Node.Int256(index, def);
    public float Float(int index, float def = 0) => Node.Float(index, def);
    public double Double(int index, double def = 0) => Node.Double(index, def);
    public IntInfinity IntInfinity(int index, IntInfinity def = default) => Node.IntInfinity(index, def);

    public DictionaryReader Dictionary(int index) => Node.Dictionary(index, false);
    public ListReader List(int index) => Node.List(index, false);

    public T[] ConvertArray<T>() => Node.ConvertArray<T>();

    /// <summary>Each element, nodes as views, through the converter.</summary>
    public T[] ConvertArray<T>(Converter<object?, T> converter) =>
        Node.ConvertArray(value => converter(DictionaryReader.Wrap(value)));

    public IEnumerator<object?> GetEnumerator()
    {
        foreach (object? value in Node) yield return DictionaryReader.Wrap(value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => null!;
    int IList.Add(object? value) => throw ReadOnly();
    void IList.Clear() => throw ReadOnly();
    void IList.Insert(int index, object? value) => throw ReadOnly();
    void IList.Remove(object? value) => throw ReadOnly();
    void IList.RemoveAt(int index) => throw ReadOnly();

    private static NotImplementedException ReadOnly() => new("지원하지 않습니다.!!");
}
