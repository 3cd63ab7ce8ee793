namespace Brix.Host;

/// <summary>A place in a ranking; the info is the JSON text that describes the player.</summary>
internal sealed record Ranker(string ID, long Score, string Info);

/// <summary>A ranking, highest score first.</summary>
internal sealed class Board
{
    private static readonly Comparer<Ranker> order = Comparer<Ranker>.Create((a, b) =>
        a.Score != b.Score ? b.Score.CompareTo(a.Score) : string.CompareOrdinal(a.ID, b.ID));

    private readonly Dictionary<string, Ranker> byID = [];
    private readonly List<Ranker> sorted = [];

    public IReadOnlyList<Ranker> Sorted => sorted;

    public void Set(Ranker ranker)
    {
        Remove(ranker.ID);
        byID.Add(ranker.ID, ranker);
        sorted.Insert(~sorted.BinarySearch(ranker, order), ranker);
    }

    public void Remove(string id)
    {
        if (byID.Remove(id, out Ranker? ranker)) sorted.RemoveAt(sorted.BinarySearch(ranker, order));
    }

    /// <summary>Counted from 0; −1 for whoever has no place.</summary>
    public int Position(string id) =>
        byID.TryGetValue(id, out Ranker? ranker) ? sorted.BinarySearch(ranker, order) : -1;
}
