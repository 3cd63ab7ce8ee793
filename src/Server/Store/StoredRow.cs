using System.Text;

namespace Brix.Host;

/// <summary>A row as it was found, in a file that may be damaged.</summary>
/// <param name="Columns">Their names and types.</param>
/// <param name="Bytes">Those of a column, which a damaged text doesn't tell; only until the next row is read.</param>
internal readonly record struct StoredRow(string Table, string[] Columns, object?[] Values, Func<int, byte[]?> Bytes)
{
    /// <summary>Whether it is as it was written. An account without a checksum must at least load.</summary>
    public bool IsWhole => Table == "accounts" && Values is [.., long sum]
        ? sum == Checksum.Of([.. Values[..^1].Select(text => text as string)])
        : Loads;

    /// <summary>An account in which a single bit has turned, as it was before. Any other row as it is.</summary>
    public StoredRow AsWritten
    {
        get
        {
            if (Table != "accounts" || Values is not [.. var texts, long sum]) return this;
            byte[]?[] bytes = [.. Enumerable.Range(0, texts.Length).Select(Bytes)];
            if (!Checksum.TurnBack(bytes, sum)) return this;
            StoredRow mended = this with { Values = [.. bytes.Select(Text), sum] };
            return mended.Loads ? mended : this;
        }
    }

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

    private static string? Text(byte[]? bytes) => bytes is null ? null : Encoding.UTF8.GetString(bytes);

    private static bool IsOfType(object? value, string column) => value switch
    {
        // What is stored has no null characters, but damaged pages do, and SQLite reads no further than to the first.
        string text => column.EndsWith("TEXT", StringComparison.Ordinal) && !text.Contains('\0'),
        long => column.EndsWith("INTEGER", StringComparison.Ordinal),
        byte[] => column.EndsWith("BLOB", StringComparison.Ordinal),
        _ => value is null,
    };
}
