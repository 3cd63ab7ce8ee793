namespace Brix;

// Whole subtrees: copy, comparison and the two merges, each called on the source.
public sealed partial class DictionaryObject
{
    /// <summary>A copy with nodes of its own; all other values are shared.</summary>
    public DictionaryObject CloneInChildren()
    {
        var clone = new DictionaryObject();
        foreach ((string key, object? value) in data) clone.Add(key, CloneValue(value));
        return clone;
    }

    /// <summary>Whether both trees hold the same keys with equal values of the same kinds, in any order.</summary>
    public bool Compare(DictionaryObject other)
    {
        if (other.Count != Count) return false;
        foreach ((string key, object? value) in other.data)
            if (!data.TryGetValue(key, out object? own) || !CompareValues(own, value)) return false;
        return true;
    }

    /// <summary>
    /// Writes this tree's values over those of <paramref name="destination"/>; a null removes the key there.
    /// </summary>
    public void UpdateInChildren(DictionaryObject destination)
    {
        foreach ((string key, object? value) in data)
        {
            switch (value)
            {
                case DictionaryObject source:
                    DictionaryObject dictionary = destination.Dictionary(key, true);
                    if (dictionary == source) destination[key] = source.CloneInChildren();
                    else source.UpdateInChildren(dictionary);
                    break;
                case ListObject source:
                    ListObject list = destination.List(key, true);
                    if (list == source) destination[key] = source.CloneInChildren();
                    else source.UpdateInChildren(list);
                    break;
                case null:
                    destination.Remove(key);
                    break;
                default:
                    destination[key] = value;
                    break;
            }
        }
    }

    /// <summary>Fills in what <paramref name="destination"/> lacks or holds as null.</summary>
    public void AddInChildren(DictionaryObject destination)
    {
        foreach ((string key, object? value) in data)
        {
            destination.TryGetValue(key, out object? present);
            if (!FillValue(present, value) && (present is null || IsNode(value))) destination[key] = CloneValue(value);
        }
    }

    internal static bool IsNode(object? value) => value is DictionaryObject or ListObject;

    internal static object? CloneValue(object? value) => value switch
    {
        DictionaryObject dictionary => dictionary.CloneInChildren(),
        ListObject list => list.CloneInChildren(),
        _ => value,
    };

    internal static bool CompareValues(object? own, object? other) => (own, other) switch
    {
        (DictionaryObject a, DictionaryObject b) => a.Compare(b),
        (ListObject a, ListObject b) => a.Compare(b),
        _ => own?.GetType() == other?.GetType() && Equals(other, own),
    };

    /// <summary>Fills one node from another of its kind; false when the two are anything else.</summary>
    internal static bool FillValue(object? present, object? source)
    {
        switch (present, source)
        {
            case (DictionaryObject destination, DictionaryObject dictionary):
                dictionary.AddInChildren(destination);
                return true;
            case (ListObject destination, ListObject list):
                list.AddInChildren(destination);
                return true;
            default:
                return false;
        }
    }
}
