using System.Collections;
using WriteKind = Brix.DataRollback.WriteKind;

namespace Brix;

/// <summary>
/// A dictionary node of the data tree: text keys in the order they were added, values of any kind, each kept exactly as
/// stored.
/// </summary>
/// <remarks>Nodes are shared by reference and belong to one thread.</remarks>
public sealed partial class DictionaryObject : IDictionary<string, object?>, ICollection, INumerics, DataRollback.INode
{
    // A replaced value keeps its key's place and a new key takes the place freed last: documents, tables and
    // DataRollback rely on this order of the platform's hash map.
    private Dictionary<string, object?> data;

    public DictionaryObject() => data = [];
    private DictionaryObject(Dictionary<string, object?> entries) => data = entries;

    /// <summary>PERF: a node over entries that a reader has just made and hands over.</summary>
    internal static DictionaryObject Over(Dictionary<string, object?> entries) => new(entries);

    public object? this[string key]
    {
        get => data[key];
        set
        {
            if (DataRollback.Current is { } rollback)
            {
                if (data.TryGetValue(key, out object? old)) rollback.Remember(this, WriteKind.Set, key, old);
                else rollback.Remember(this, WriteKind.Add, key);
            }
            data[key] = value;
        }
    }

    public int Count => data.Count;

    /// <summary>The keys as they are now and later.</summary>
    public Dictionary<string, object?>.KeyCollection Keys => data.Keys;

    /// <summary>A new array of the values as they are now.</summary>
    public object?[] Values => [.. data.Values];

    public bool IsReadOnly => false;

    public bool ContainsKey(string key) => data.ContainsKey(key);

    public bool TryGetValue(string key, out object? value) => data.TryGetValue(key, out value);

    public void Add(string key, object? value)
    {
        data.Add(key, value);
        DataRollback.Current?.Remember(this, WriteKind.Add, key);
    }

    public bool Remove(string key)
    {
        if (!data.Remove(key, out object? value)) return false;
        DataRollback.Current?.Remember(this, WriteKind.Remove, key, value);
        return true;
    }

    public void Clear()
    {
        if (DataRollback.Current is not { } rollback)
        {
            data.Clear();
            return;
        }
        rollback.Remember(this, WriteKind.ReplaceAll, "", data); // the map itself: a copy would lose its free places
        data = [];
    }

    public bool ContainsValue(object? value)
    {
        foreach (object? stored in data.Values)
            if (Equals(value, stored)) return true;
        return false;
    }

    public bool Contains(KeyValuePair<string, object?> pair) =>
        data.TryGetValue(pair.Key, out object? stored) && Equals(pair.Value, stored);

    public void Add(KeyValuePair<string, object?> pair) => Add(pair.Key, pair.Value);

    public bool Remove(KeyValuePair<string, object?> pair) => Contains(pair) && Remove(pair.Key);

    /// <summary>Copies as many pairs as the array has room for.</summary>
    public void CopyTo(KeyValuePair<string, object?>[] array, int arrayIndex)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(arrayIndex);
        foreach (KeyValuePair<string, object?> pair in data)
        {
            if (arrayIndex >= array.Length) return;
            array[arrayIndex++] = pair;
        }
    }

    public Dictionary<string, object?>.Enumerator GetEnumerator() => data.GetEnumerator();

    ICollection<string> IDictionary<string, object?>.Keys => data.Keys;
    ICollection<object?> IDictionary<string, object?>.Values => Values;
    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => null!;
    void ICollection.CopyTo(Array array, int index) { }
    IEnumerator IEnumerable.GetEnumerator() => Pairs().GetEnumerator();
    IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator() =>
        Pairs().GetEnumerator();

    private IEnumerable<KeyValuePair<string, object?>> Pairs()
    {
        foreach (KeyValuePair<string, object?> pair in data) yield return pair;
    }

    void DataRollback.INode.TakeBack(in DataRollback.Write write)
    {
        switch (write.Kind)
        {
            case WriteKind.Set: data[write.Key] = write.Value; break;
            case WriteKind.Add: data.Remove(write.Key); break;
            case WriteKind.Remove: data.Add(write.Key, write.Value); break;
            case WriteKind.ReplaceAll: data = (Dictionary<string, object?>)write.Value!; break;
        }
    }
}
