using System.Globalization;

namespace Brix.Host;

/// <summary>
/// The last lines of a channel. Their ids follow each other without a gap, or devices stop reading at it.
/// </summary>
internal sealed class ChatChannel
{
    private const int LinesKept = 20;

    private readonly string name;
    private readonly Queue<(long ID, ListObject Line)> lines;
    private long last;

    public ChatChannel(string name, Database database)
    {
        this.name = name;
        lines = new(database.Read("SELECT id, text FROM lines WHERE channel = ?1 ORDER BY id", name)
            .Select(row => ((long)row[0]!, (ListObject)Json.ToJsonObject((string)row[1]!, TextOrigin.Chat)!)));
        last = lines.Count > 0 ? lines.Last().ID : 0;
    }

    public DictionaryObject Newest()
    {
        var result = new DictionaryObject();
        foreach ((long id, ListObject line) in lines) result[Key(id)] = line;
        return result;
    }

    /// <summary>The new line's id.</summary>
    public string Add(ListObject line, List<Write> writes)
    {
        lines.Enqueue((++last, line));
        writes.Add(new("INSERT INTO lines VALUES (?1, ?2, ?3)", name, last, Json.Serialize(line)));
        if (lines.Count > LinesKept)
            writes.Add(new("DELETE FROM lines WHERE channel = ?1 AND id = ?2", name, lines.Dequeue().ID));
        return Key(last);
    }

    private static string Key(long id) => id.ToString(CultureInfo.InvariantCulture);
}
