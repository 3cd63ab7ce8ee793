namespace Brix.Host;

/// <summary>All made-up players, with names put together from the content's words.</summary>
internal sealed class Neighbours
{
    private readonly Dictionary<string, Neighbour> byID, byName;

    /// <param name="words">"수": how many; "이름": the first and the last halves of their names; "성장": their pace.</param>
    public Neighbours(DictionaryObject words, DictionaryObject sample)
    {
        int count = words.Int("수");
        ListObject names = words.List("이름", true), first = names.List(0, true), last = names.List(1, true);
        if (count > first.Count * last.Count)
            throw new InvalidDataException(
                $"Start/Neighbours has words for {first.Count * last.Count} names, but wants {count} players.");
        Growth = new(words.List("성장", true), sample);
        All = [.. Enumerable.Range(0, count).Select(i =>
            new Neighbour(
                i, count, first.String(i % first.Count, "") + last.String((i + i / first.Count) % last.Count, ""),
                Growth))];
        byID = All.ToDictionary(neighbour => neighbour.ID);
        byName = All.ToDictionary(neighbour => neighbour.Nickname);
    }

    public IReadOnlyList<Neighbour> All { get; }
    public Growth Growth { get; }

    public Neighbour? Find(string id) => byID.GetValueOrDefault(id);

    public Neighbour? FindNamed(string nickname) => byName.GetValueOrDefault(nickname);
}
