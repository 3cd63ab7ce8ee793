/*
 * Presents the curve as a read-only list whose index is the level, so code that walks an IList
 * gets a computed value per level. Reads go through Value and nothing is stored; calls that would
 * change the list throw.
 */
using System.Collections;

namespace Brix;

// A curve can be read wherever a list with one value for each level can.
public sealed partial class DataCurve : IList
{
    private const string ReadOnly = "지원하지 않습니다!!";

    /// <summary>
    /// Levels begin at 0, so a last key at 100 gives 101 entries. Adding 1L widens to long first,
    /// which keeps a last level of int.MaxValue from overflowing before the clamp.
    /// </summary>
    public int Count => (int)Math.Clamp(EndNumber + 1L, 0, int.MaxValue);
    public bool IsFixedSize => true;
    public bool IsReadOnly => true;
    public bool IsSynchronized => true;
    public object SyncRoot => null!;

    public object? this[int index]
    {
        get => Value(index);
        set => throw new NotImplementedException(ReadOnly);
    }

    public IEnumerator GetEnumerator()
    {
        // Count is taken once, when the walk begins; each value is computed only as it is reached.
        int count = Count;
        for (int i = 0; i < count; i++) yield return Value(i);
    }

    public bool Contains(object? value) => false;
    public int IndexOf(object? value) => -1;

    public int Add(object? value) => throw new NotImplementedException(ReadOnly);
    public void Clear() => throw new NotImplementedException(ReadOnly);
    public void Insert(int index, object? value) => throw new NotImplementedException(ReadOnly);
    public void Remove(object? value) => throw new NotImplementedException(ReadOnly);
    public void RemoveAt(int index) => throw new NotImplementedException(ReadOnly);
    public void CopyTo(Array array, int index) => throw new NotImplementedException(ReadOnly);
}
