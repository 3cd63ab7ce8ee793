namespace Brix;

// Whole subtrees: copy, comparison and the two merges, each called on the source.
public sealed partial class ListObject
{
    /// <summary>A copy with nodes of its own; all other values are shared.</summary>
    public ListObject CloneInChildren()
    {
        var clone = new ListObject(list.Count);
        foreach (object? value in list) clone.Add(DictionaryObject.CloneValue(value));
        return clone;
    }

    /// <summary>Whether both lists hold equal values of the same kinds at the same places.</summary>
    public bool Compare(ListObject other)
    {
        if (other.Count != Count) return false;
        for (int i = 0; i < list.Count; i++)
            if (!DictionaryObject.CompareValues(list[i], other.list[i])) return false;
        return true;
    }

    /// <summary>
    /// Makes <paramref name="destination"/> as long as this list and writes the elements over its own; nodes are
    /// merged. Surplus elements leave from the front. A null overwrites and never removes.
    /// </summary>
    public void UpdateInChildren(ListObject destination)
    {
        if (destination.Count > Count) destination.RemoveRange(0, destination.Count - Count);
        for (int i = 0; i < destination.Count; i++)
        {
            switch (list[i], destination[i])
            {
                case (DictionaryObject source, DictionaryObject target) when source != target:
                    source.UpdateInChildren(target);
                    break;
                case (ListObject source, ListObject target) when source != target:
                    source.UpdateInChildren(target);
                    break;
                default: destination[i] = DictionaryObject.CloneValue(list[i]); break;
            }
        }
        for (int i = destination.Count; i < list.Count; i++) destination.Add(DictionaryObject.CloneValue(list[i]));
    }

    /// <summary>Fills in what <paramref name="destination"/> lacks or holds as null.</summary>
    public void AddInChildren(ListObject destination)
    {
        while (destination.Count < Count) destination.Add(null);
        for (int i = 0; i < list.Count; i++)
        {
            if (!DictionaryObject.FillValue(destination[i], list[i]) && destination[i] is null)
                destination[i] = DictionaryObject.CloneValue(list[i]);
        }
    }
}
