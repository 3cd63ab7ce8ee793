using System.Buffers;

namespace Brix;

public static partial class Csv
{
    /// <summary>
    /// Reads a table and adds its column names to the list when one is given; null for a text without a second line.
    /// </summary>
    public static DictionaryObject? ToCsvObject(string? text, List<string>? columnNames = null)
    {
        if (string.IsNullOrEmpty(text)) return null;
        MemoryExtensions.SpanSplitEnumerator<char> lines = text.AsSpan().Split('\n');
        lines.MoveNext();
        string[] columns = ReadHeader(text, new(text, lines.Current));
        if (columns.Length == 0 || !lines.MoveNext()) return null;

        columnNames?.AddRange(columns);
        var table = new Dictionary<string, object?>();
        do ReadRow(text, new(text, lines.Current), columns, table);
        while (lines.MoveNext());
        return DictionaryObject.Over(table);
    }

    /// <summary>Splits one line into the values of its cells.</summary>
    public static ListObject ParserLine(string line)
    {
        var cells = new CsvLine(line, ..);
        var values = new ListObject();
        while (cells.Next()) values.Add(values.Count == 0 ? ReadKey(line, cells) : ReadCell(line, cells));
        return values;
    }

    private static string[] ReadHeader(ReadOnlySpan<char> text, CsvLine line)
    {
        var columns = new List<string>();
        while (line.Next())
        {
            object? name = columns.Count == 0 ? ReadKey(text, line) : ReadCell(text, line);
            columns.Add(name is null
                ? throw Error(text, line, "a column can't be named null: quote it.")
                : TextOf(name));
        }
        return [.. columns];
    }

    private static void ReadRow(
        ReadOnlySpan<char> text, CsvLine line, string[] columns, Dictionary<string, object?> table)
    {
        if (!line.Next()) return;
        string key = TextOf(ReadKey(text, line));
        if (!Json.EnableKey(key)) return;

        var row = new Dictionary<string, object?>(columns.Length) { [columns[0]] = key };
        for (int i = 1; i < columns.Length && line.Next(); i++) row[columns[i]] = ReadCell(text, line);
        table[key] = DictionaryObject.Over(row);
    }

    // A row's key stays text even when it looks like a number.
    private static object? ReadKey(ReadOnlySpan<char> text, in CsvLine line) =>
        line.IsQuoted ? ReadCell(text, line) : line.Cell.ToString().Replace(WrittenLineFeed, LineFeed);

    private static object? ReadCell(ReadOnlySpan<char> text, in CsvLine line)
    {
        try
        {
            return ToData(line.Cell);
        }
        catch (Exception e)
        {
            throw Error(text, line, e.Message, e);
        }
    }

    private static DataFormatException Error(
        ReadOnlySpan<char> text, in CsvLine line, string what, Exception? inner = null) =>
        DataFormatException.InText("CSV", text, line.Start, what, inner);

    /// <summary>The value of a cell as it is written.</summary>
    public static object? ToData(ReadOnlySpan<char> cell)
    {
        if (cell.IsEmpty) return "";
        if (cell[0] == '"' && cell[^1] == '"') return Unescape(cell, 1);
        if (Core.Utility.TryParseNumber(cell) is { } number) return number;
        if (cell.Length is 4 or 5)
        {
            if (cell.Equals("true", StringComparison.OrdinalIgnoreCase)) return Boxed.True;
            if (cell.Equals("false", StringComparison.OrdinalIgnoreCase)) return Boxed.False;
            if (cell.Equals("null", StringComparison.OrdinalIgnoreCase)) return null;
        }
        return Unescape(cell, 0);
    }

    /// <summary>The value of a cell's text, without the quotes around it.</summary>
    private static object? Unescape(ReadOnlySpan<char> cell, int quotes)
    {
        if (cell.Length > 2 * quotes && !cell[quotes..^quotes].ContainsAny('"', '\\'))
            return ToExtention(cell[quotes..^quotes]);

        char[] rented = ArrayPool<char>.Shared.Rent(cell.Length);
        try
        {
            // Doubled quotes merge before the outer ones go: a text of one quote comes back empty, and an empty quoted
            // cell has nothing left.
            int length = Merge(cell, rented);
            if (length < 2 * quotes) throw new FormatException("an empty quoted cell: leave it empty.");
            return ToExtention(rented.AsSpan(quotes, length - 2 * quotes));
        }
        finally
        {
            ArrayPool<char>.Shared.Return(rented);
        }
    }

    /// <summary>Copies a text with one quote for each doubled one and a line feed for each backslash and n.</summary>
    private static int Merge(ReadOnlySpan<char> from, Span<char> to)
    {
        int length = 0;
        for (int i = 0; i < from.Length; i++)
        {
            char c = from[i], next = i + 1 < from.Length ? from[i + 1] : default;
            if (c == '"' && next == '"') i++;
            if (c == '\\' && next == 'n')
            {
                i++;
                c = '\n';
            }
            to[length++] = c;
        }
        return length;
    }

    /// <summary>The value of a typed string or of "$" and JSON, or the text itself when it is neither.</summary>
    public static object? ToExtention(ReadOnlySpan<char> text) => text switch
    {
        ['$', '[', .., ']'] or ['$', '{', .., '}'] => Json.Parser.Parse(text[1..], TextOrigin.Tables),
        ['$', _, ..] => JsonExtention.ToJsonExtention(text.ToString(), TextOrigin.Tables),
        _ => text.ToString(),
    };
}
