namespace Engine;

/// <summary>
/// The listeners of one scene event. Bound ones are set by the scene's composition and stay for ever;
/// added ones come and go. Lists are replaced, never changed, so a running event works on the list as it stood.
/// </summary>
internal struct Listeners<T> where T : Delegate
{
    internal sealed record Entry(T Call, bool Once);

    private Entry[]? bound, added;

    public readonly bool HasBound => bound is { Length: > 0 };
    public readonly ReadOnlySpan<Entry> Bound => bound;
    public readonly ReadOnlySpan<Entry> Added => added;

    public void Bind(T call) => bound = [.. Bound, new(call, false)];
    public void Add(T call, bool once) => added = [.. Added, new(call, once)];
    public void ClearAdded() => added = null;

    /// <summary>Takes out the added listener that equals the call and was added last.</summary>
    public void Remove(T call) => RemoveAt(Array.FindLastIndex(added ?? [], e => e.Call.Equals(call)));

    /// <summary>False when a one-shot listener has had its call in the meantime; otherwise it is taken out.</summary>
    public bool Take(Entry entry) => !entry.Once || RemoveAt(Added.IndexOf(entry, ReferenceEqualityComparer.Instance));

    private bool RemoveAt(int index)
    {
        if (index < 0) return false;
        added = [.. added![..index], .. added[(index + 1)..]];
        return true;
    }
}
