using System.Collections;
using WriteKind = Brix.DataRollback.WriteKind;

namespace Brix;

/// <summary>A list node of the data tree: values of any kind in order, each kept exactly as stored.</summary>
/// <remarks>Nodes are shared by reference and belong to one thread.</remarks>
public sealed partial class ListObject : IList<object?>, IList, DataRollback.INode
{
    private readonly List<object?> list;

    public ListObject() => list = [];
    public ListObject(int capacity) => list = new(capacity);
    public ListObject(IEnumerable<object?> values) => list = [.. values];
    private ListObject(List<object?> values) => list = values;

    /// <summary>PERF: a node over elements that a reader has just made and hands over.</summary>
    internal static ListObject Over(List<object?> elements) => new(elements);

    public object? this[int index]
    {
        get => list[index];
        set
        {
            DataRollback.Current?.Remember(this, WriteKind.Set, index, list[index]);
            list[index] = value;
        }
    }

    public int Count => list.Count;
    public bool IsReadOnly => false;
    public bool IsFixedSize => false;

    public void Add(object? value)
    {
        DataRollback.Current?.Remember(this, WriteKind.Add, list.Count);
        list.Add(value);
    }

    public void AddRange(IEnumerable<object?> values)
    {
        RememberAll();
        list.AddRange(values);
    }

    public void Insert(int index, object? value)
    {
        list.Insert(index, value);
        DataRollback.Current?.Remember(this, WriteKind.Add, index);
    }

    public void RemoveAt(int index)
    {
        object? value = list[index];
        list.RemoveAt(index);
        DataRollback.Current?.Remember(this, WriteKind.Remove, index, value);
    }

    public void RemoveRange(int start, int count)
    {
        if (start < 0 || count < 0 || count > list.Count - start)
            throw new ArgumentOutOfRangeException(
                nameof(start), $"ListObject.RemoveRange: {count} from {start} lies outside the {list.Count} elements.");
        RememberAll();
        list.RemoveRange(start, count);
    }

    public bool Remove(object? value)
    {
        int index = IndexOf(value);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }

    public int RemoveAll(Predicate<object?> match)
    {
        RememberAll();
        return list.RemoveAll(match);
    }

    public void Clear()
    {
        RememberAll();
        list.Clear();
    }

    public bool Contains(object? value) => IndexOf(value) >= 0;

    public int IndexOf(object? value)
    {
        for (int i = 0; i < list.Count; i++)
            if (Equals(value, list[i])) return i;
        return -1;
    }

    public object? Find(Predicate<object?> match) => list.Find(match);

    public int FindIndex(Predicate<object?> match) => list.FindIndex(match);

    /// <summary>Copies as many elements as the array has room for.</summary>
    public void CopyTo(object?[] array, int arrayIndex) => ((ICollection)this).CopyTo(array, arrayIndex);

    public List<object?>.Enumerator GetEnumerator() => list.GetEnumerator();

    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => null!;
    void IList.Remove(object? value) => Remove(value);
    IEnumerator IEnumerable.GetEnumerator() => list.GetEnumerator();
    IEnumerator<object?> IEnumerable<object?>.GetEnumerator() => list.GetEnumerator();

    int IList.Add(object? value)
    {
        Add(value);
        return list.Count;
    }

    void ICollection.CopyTo(Array array, int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        for (int i = 0; i < list.Count && index < array.Length; i++) array.SetValue(list[i], index++);
    }

    private void RememberAll() => DataRollback.Current?.Remember(this, WriteKind.ReplaceAll, 0, list.ToArray());

    void DataRollback.INode.TakeBack(in DataRollback.Write write)
    {
        switch (write.Kind)
        {
            case WriteKind.Set: list[write.Index] = write.Value; break;
            case WriteKind.Add: list.RemoveAt(write.Index); break;
            case WriteKind.Remove: list.Insert(write.Index, write.Value); break;
            case WriteKind.ReplaceAll:
                list.Clear();
                list.AddRange((object?[])write.Value!);
                break;
        }
    }
}
