namespace Brix;

/// <summary>
/// The change set of a list node, shared by all copies of its tracer. Growth shows by the list's length alone.
/// </summary>
internal sealed class ListChanges(ListObject node, object? before) : ChangeSet(before)
{
    private static readonly object nullMarking = new NullMarking();

    // One slot per element the list had at first: null while untouched.
    private readonly object?[] origin = new object?[node.Count];
    private Dictionary<int, ChangeSet>? children;

    public override ListObject Node => node;

    public void Set<T>(int index, T value)
    {
        AddOverItem(index);
        Record(index);
        node[index] = value;
    }

    public void RemoveAt(int index)
    {
        Record(index);
        node.RemoveAt(index);
        if (children is null) return;
        // Every later element has moved: what was kept for its old place would write into another one.
        foreach ((int place, ChangeSet child) in children)
        {
            if (place <= index) continue;
            if (place < origin.Length && origin[place] == child) origin[place] = child.IsUpdate ? child.Origin : null;
            children.Remove(place);
        }
    }

    public void Clear()
    {
        for (int i = Math.Min(origin.Length, node.Count) - 1; i >= 0; i--) Record(i);
        children = null;
        node.Clear();
    }

    public void AddOverItem(int index)
    {
        while (node.Count <= index) node.Add(null);
    }

    public DictionaryChanges? Dictionary(int index, bool always)
    {
        if (always) AddOverItem(index);
        object? before = node.Value(index, null);
        return node.Dictionary(index, always) is not { } child ? null
            : Kept(index, child) as DictionaryChanges ?? Keep(index, new DictionaryChanges(child, [], before));
    }

    public ListChanges? List(int index, bool always)
    {
        if (always) AddOverItem(index);
        object? before = node.Value(index, null);
        return node.List(index, always) is not { } child ? null
            : Kept(index, child) as ListChanges ?? Keep(index, new ListChanges(child, before));
    }

    public override bool IsUpdate =>
        node.Count > origin.Length
        || Array.Exists(origin, earlier => earlier is not (null or ChangeSet { IsUpdate: false }));

    /// <summary>The whole live list: changes of lists are handed on by the list.</summary>
    public override ListObject Update => node;

    public override ListObject Origin => new(origin.Select(earlier => earlier switch
    {
        ChangeSet child => child.IsUpdate ? child.Origin : null,
        NullMarking => null,
        _ => earlier,
    }));

    private void Record(int index)
    {
        if (index < origin.Length)
        {
            origin[index] = origin[index] switch
            {
                null => node[index] ?? nullMarking,
                ChangeSet child => child.Earlier ?? nullMarking,
                var earlier => earlier,
            };
        }
        children?.Remove(index);
    }

    private ChangeSet? Kept(int index, object child)
    {
        if (children is null || !children.TryGetValue(index, out ChangeSet? kept)) return null;
        if (kept.Node == child) return kept;
        Record(index);
        return null;
    }

    private T Keep<T>(int index, T child) where T : ChangeSet
    {
        (children ??= [])[index] = child;
        if (index < origin.Length) origin[index] ??= child;
        return child;
    }
}

/// <summary>Marks a place that held null before its first change.</summary>
internal readonly struct NullMarking;
