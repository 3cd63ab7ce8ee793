/*
 * Turns a JSON or CSV source file into a tree of Node values, each with the line and column where
 * it begins, counted from 1. Read chooses by extension: JSON is walked recursively with
 * Utf8JsonReader, while a table is cut into lines and then into cells by CsvLine. Both ways drop
 * entries whose key Brix.Json.EnableKey refuses, and both pass decoded values through
 * Rules.Checked. A broken structure or cell ends the read with a FaultException, but a JSON string
 * that can't be decoded stays in the tree with its Fault set, so reading goes on.
 */
using System.Text;
using System.Text.Json;
using Brix;

namespace ContentBuild.Check;

/// <summary>
/// Reads a source file with the place of every value.
/// Stricter than the game's own readers: what they would skip or guess is a fault here.
/// </summary>
public static class NodeReader
{
    public static Node Read(SourceFile file)
    {
        byte[] bytes = File.ReadAllBytes(file.FullPath);
        // The JSON reader would refuse the mark with a less helpful message, and in a table it
        // would become part of the first column's name.
        if (bytes.AsSpan().StartsWith("\uFEFF"u8))
            throw new FaultException(file, 1, "The file begins with a byte order mark: save it as plain UTF-8.");
        return file.Extension == ".csv" ? ReadTable(file, Encoding.UTF8.GetString(bytes)) : ReadJson(file, bytes);
    }

    private static Node ReadJson(SourceFile file, byte[] bytes)
    {
        var reader = new Utf8JsonReader(bytes);
        try
        {
            // Steps onto the root's first token, where the recursive ReadJson expects the reader;
            // an empty file throws here.
            reader.Read();
            Node node = ReadJson(file, ref reader, new(bytes));
            // Reads past the root so that anything but white space after it throws instead of
            // being ignored.
            reader.Read();
            return node;
        }
        catch (JsonException e)
        {
            // The platform's message ends with a place of its own, counted from 0.
            string text = e.Message.Split(" LineNumber:")[0];
            throw new FaultException(file, (int)(e.LineNumber ?? 0) + 1, text, (int)(e.BytePositionInLine ?? 0) + 1);
        }
    }

    /// <summary>
    /// Expects the reader on the first token of a value and leaves it on the last one, so that the
    /// caller's next Read reaches whatever follows. The place is taken before going deeper, because
    /// Places only moves forward.
    /// </summary>
    private static Node ReadJson(SourceFile file, ref Utf8JsonReader reader, Places places)
    {
        (int line, int column) = places.At((int)reader.TokenStartIndex);
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var entries = new Dictionary<string, Node>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string key = reader.GetString()!;
                    (int keyLine, int keyColumn) = places.At((int)reader.TokenStartIndex);
                    reader.Read();
                    Node value = ReadJson(file, ref reader, places);
                    // The value is read before the key is judged, since the reader has to get past
                    // it either way. A refused key never reaches TryAdd, so it may stand twice.
                    if (Brix.Json.EnableKey(key) && !entries.TryAdd(key, value))
                        throw new FaultException(
                            file, keyLine,
                            $"The key \"{key}\" stands here twice: only the last would count.", keyColumn);
                }
                return new(line, column) { Entries = entries };
            case JsonTokenType.StartArray:
                var elements = new List<Node>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    elements.Add(ReadJson(file, ref reader, places));
                return new(line, column) { Elements = elements };
            case JsonTokenType.String: return Decode(reader.GetString()!, line, column);
            case JsonTokenType.Number:
                // ParseNumber gets the digits as written, so it decides the number's type, not the
                // JSON reader.
                return new(line, column)
                {
                    Value = Brix.Core.Utility.ParseNumber(Encoding.UTF8.GetString(reader.ValueSpan)),
                };
            case JsonTokenType.True: return new(line, column) { Value = true };
            case JsonTokenType.False: return new(line, column) { Value = false };
            default: return new(line, column);
        }
    }

    /// <summary>
    /// A text that fails to decode, or that Rules.Checked refuses, keeps its raw form as Value and
    /// the reason as Fault.
    /// </summary>
    private static Node Decode(string text, int line, int column)
    {
        try
        {
            return new(line, column) { Value = Rules.Checked(JsonExtention.ToJsonExtention(text, TextOrigin.Tables)) };
        }
        catch (Exception e)
        {
            return new(line, column) { Value = text, Fault = $"\"{text}\" can't be read: {e.Message}" };
        }
    }

    /// <summary>
    /// The first line with cells names the columns; each later one becomes a dictionary from column
    /// name to cell, stored under its first cell. That first cell is also an entry of the row.
    /// </summary>
    private static Node ReadTable(SourceFile file, string text)
    {
        string[] columns = [];
        var rows = new Dictionary<string, Node>();
        int line = 0;
        foreach (Range range in text.AsSpan().Split('\n'))
        {
            // Counted before empty lines are skipped, so that places match what an editor shows.
            line++;
            List<Node> cells = ReadCells(file, text, range, line);
            if (cells.Count == 0) continue;
            if (columns.Length == 0)
            {
                columns = [.. cells.Select(cell => cell.Value?.ToString() ?? "")];
                continue;
            }

            string key = cells[0].Value?.ToString() ?? "";
            if (!Brix.Json.EnableKey(key)) continue;
            // Zip stops at the shorter side, so without this test surplus cells or columns would
            // vanish silently. Rows with a refused key are skipped earlier and may have any width.
            if (cells.Count != columns.Length)
                throw new FaultException(file, line,
                    $"The row \"{key}\" has {cells.Count} cells, the table {columns.Length} columns.");
            if (!rows.TryAdd(key,
                new(line, 1) { Entries = columns.Zip(cells).ToDictionary(pair => pair.First, pair => pair.Second) }))
                throw new FaultException(file, line, $"There are two rows \"{key}\": only the last would count.");
        }
        return new(1, 1) { Entries = rows };
    }

    private static List<Node> ReadCells(SourceFile file, string text, Range range, int line)
    {
        var cells = new List<Node>();
        var reader = new CsvLine(text, range);
        while (reader.Next())
        {
            // Start counts from the beginning of the whole text: a cell at 46 in a line that
            // begins at 40 stands in column 7.
            int column = reader.Start - range.Start.Value + 1;
            string cell = reader.Cell.ToString();
            // An unquoted first cell is a row's key or a column's name, so it stays text and is
            // neither tested as an id nor decoded.
            if (cells.Count == 0 && !reader.IsQuoted)
            {
                cells.Add(new(line, column) { Value = cell });
                continue;
            }
            // Both 00000012, for its leading zero, and 1234E567, for its letter, are tested here,
            // while 12345678 passes as an ordinary number.
            if (IsId(cell) && Brix.Core.Utility.TryParseNumber(cell) is { } number)
                throw new FaultException(
                    file, line, $"The id {cell} reads as the number {number}: write \"{cell}\" in quotes.", column);
            try
            {
                cells.Add(From(Csv.ToData(cell), line, column));
            }
            catch (Exception e)
            {
                throw new FaultException(file, line, $"The cell {cell} can't be read: {e.Message}", column);
            }
        }
        return cells;
    }

    /// <summary>Eight hexadecimal digits that no one would write for a number.</summary>
    private static bool IsId(string cell) =>
        cell.Length == 8 && cell.All(char.IsAsciiHexDigit) && (cell[0] == '0' || cell.Any(char.IsAsciiLetter));

    /// <summary>Everything inside a cell stands where the cell begins.</summary>
    private static Node From(object? value, int line, int column) => value switch
    {
        DictionaryObject entries =>
            new(line, column) { Entries = entries.ToDictionary(e => e.Key, e => From(e.Value, line, column)) },
        ListObject elements => new(line, column) { Elements = [.. elements.Select(e => From(e, line, column))] },
        _ => new(line, column) { Value = Rules.Checked(value) },
    };

    /// <summary>Turns an offset in bytes into a line and a column of characters.</summary>
    private sealed class Places(byte[] bytes)
    {
        /// <summary>
        /// The line reached so far, the byte offset where it starts, and the offset asked for last.
        /// Offsets must not decrease between calls, as only the bytes after the last one are
        /// searched.
        /// </summary>
        private int line = 1, start, last;

        public (int Line, int Column) At(int offset)
        {
            for (int next; (next = bytes.AsSpan(last, offset - last).IndexOf((byte)'\n')) >= 0;)
            {
                line++;
                // The search begins at the last offset, so a line break found 4 bytes after offset
                // 10 puts the new line's start at 15.
                start = last += next + 1;
            }
            last = offset;
            // Counts characters, not bytes: a Korean syllable takes three bytes in UTF-8 but moves
            // the column by one.
            return (line, Encoding.UTF8.GetCharCount(bytes, start, offset - start) + 1);
        }
    }
}
