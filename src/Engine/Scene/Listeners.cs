namespace Engine;

/// <summary>
/// The listeners of one scene event. Bound ones are set by the scene's composition and stay for ever;
/// added ones come and go. A running event works on both lists as they stood.
/// </summary>
internal struct Listeners<T> where T : Delegate
{
    private T[]? bound;
    private List<Entry>? added;
    private int tickets;

    /// <param name="Ticket">Tells one-shot listeners apart; 0 for one that stays.</param>
    internal readonly record struct Entry(T Call, int Ticket);

    public readonly bool HasBound => bound is { Length: > 0 };
    public readonly ReadOnlySpan<T> Bound => bound;

    public readonly AsItStood<Entry> Added() => new(added);

    public void Bind(T call) => bound = [.. Bound, call];
    public void Add(T call, bool once) => (added ??= []).Add(new(call, once ? ++tickets : 0));
    public readonly void ClearAdded() => added?.Clear();

    /// <summary>Takes out the added listener that equals the call and was added last.</summary>
    public readonly void Remove(T call)
    {
        if (added is null) return;
        int index = added.Count - 1;
        while (index >= 0 && !added[index].Call.Equals(call)) index--;
        if (index >= 0) added.RemoveAt(index);
    }

    /// <summary>False when a one-shot listener has had its call in the meantime; otherwise it is taken out.</summary>
    public readonly bool Take(Entry entry) => entry.Ticket == 0 || added!.Remove(entry);
}
