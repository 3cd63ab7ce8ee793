namespace Brix.Host;

/// <summary>
/// All made-up players, with names put together from the content's words. They are called in the language of the first
/// account that meets them, and keep those names.
/// </summary>
internal sealed class Neighbours
{
    private const string Kept = "Neighbours", Korean = "ko";

    private readonly DictionaryObject names;
    private readonly Dictionary<string, Neighbour> byID;
    private Dictionary<string, Neighbour> byName = [];
    private bool areMet;

    /// <param name="words">
    /// "수": how many; "이름": for each language the first and the last halves of their names; "성장": their pace.
    /// </param>
    public Neighbours(DictionaryObject words, DictionaryObject sample, Database database)
    {
        int count = words.Int("수");
        names = words.Dictionary("이름", true);
        Growth = new(words.List("성장", true), sample);
        All = [.. Enumerable.Range(0, count).Select(i => new Neighbour(i, count, Growth))];
        byID = All.ToDictionary(neighbour => neighbour.ID);
        string? known = database.Read("SELECT value FROM keys WHERE name = ?1", Kept) is [[string kept]] ? kept : null;
        areMet = known is not null;
        // One damaged letter must not keep the server from starting.
        Name(known is not null && names.ContainsKey(known) ? known : Korean);
    }

    public IReadOnlyList<Neighbour> All { get; }
    public Growth Growth { get; }

    public Neighbour? Find(string id) => byID.GetValueOrDefault(id);

    /// <summary>An account that speaks this language is about to meet them.</summary>
    public void Meet(string language, List<Write> writes)
    {
        if (areMet || !names.ContainsKey(language)) return;
        areMet = true;
        Name(language);
        writes.Add(new("INSERT INTO keys VALUES (?1, ?2)", Kept, language));
    }

    private void Name(string language)
    {
        ListObject halves = names.List(language, true), first = halves.List(0, true), last = halves.List(1, true);
        if (All.Count > first.Count * last.Count)
            throw new InvalidDataException(
                $"Start/Neighbours has words for {first.Count * last.Count} names, but wants {All.Count} players.");
        foreach ((int i, Neighbour neighbour) in All.Index())
            neighbour.Nickname =
                first.String(i % first.Count, "") + last.String((i + i / first.Count) % last.Count, "");
        byName = All.ToDictionary(neighbour => neighbour.Nickname);
    }

    public Neighbour? FindNamed(string nickname) => byName.GetValueOrDefault(nickname.Composed());
}
