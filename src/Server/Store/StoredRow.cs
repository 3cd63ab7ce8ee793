namespace Brix.Host;

/// <summary>A row as it was found, in a file that may be damaged.</summary>
/// <param name="Columns">Their names and types.</param>
internal readonly record struct StoredRow(string Table, string[] Columns, object?[] Values)
{
    /// <summary>Whether it is as it was written. An account without a checksum must at least load.</summary>
    public bool IsWhole => Table == "accounts" && Values is [.., long sum]
        ? sum == Checksum.Of([.. Values[..^1].Select(text => text as string)])
        : Loads;

    /// <summary>
    /// What to take of a damaged row where no copy has it whole. An account can do without its last session, and wrong
    /// times in there would change its documents at the next login.
    /// </summary>
    public StoredRow Remains => Table == "accounts" && Values is [var id, var user, var letterbox, ..]
        ? this with { Values = [id, user, letterbox, user is null ? null : "{}"] }
        : this;

    /// <summary>Whether the server can go on with it.</summary>
    private bool Loads
    {
        get
        {
            try
            {
                return Columns.Zip(Values).All(column => IsOfType(column.Second, column.First)) && TryLoad();
            }
            catch (Exception) { return false; } // Damaged texts fail in many ways.
        }
    }

    private bool TryLoad()
    {
        switch (Table, Values)
        {
            case ("keys", ["rsa", string key]): return ServerKeys.Works(key);
            case ("lines", [_, _, string text]): return Json.ToJsonObject(text, TextOrigin.Chat) is ListObject;
            case ("social", [_, string lists]): return Json.ToJsonObject(lists, TextOrigin.Chat) is DictionaryObject;
            case ("accounts", [string id, var user, var letterbox, var scratch, .. var others]):
                if (others is [string session, ..]) Session.Read(session, []);
                return Documents.Read(user, letterbox, scratch) is { } documents
                    ? documents.User.String("ID", id) == id
                    : (user, letterbox, scratch) is (null, null, null);
            default: return Table != "accounts";
        }
    }

    private static bool IsOfType(object? value, string column) => value switch
    {
        // What is stored has no null characters, but damaged pages do, and SQLite reads no further than to the first.
        string text => column.EndsWith("TEXT", StringComparison.Ordinal) && !text.Contains('\0'),
        long => column.EndsWith("INTEGER", StringComparison.Ordinal),
        byte[] => column.EndsWith("BLOB", StringComparison.Ordinal),
        _ => value is null,
    };
}
