namespace Brix;

/// <summary>
/// The binary form of a table: the letter C, the column names once, then each row's key and one tagged value per
/// column. A table in memory is a dictionary of rows; its column order stands under <see cref="Columns"/>.
/// </summary>
public static class Bsv
{
    /// <summary>The key under which a table in memory lists its columns.</summary>
    public const string Columns = "///COLUMNS";

    private const char Marker = 'C';

    /// <summary>Writes a table; false, and nothing written, when it is empty.</summary>
    public static bool Save(BinaryWriter writer, DictionaryObject table)
    {
        if (table.Count == 0) return false;
        string[] columns = [.. ColumnsOf(table).Where(Json.EnableKey)];
        string[] rows = Csv.GetKeyArray(table);

        writer.Write(Marker);
        writer.Write(columns.Length);
        foreach (string column in columns) writer.Write(column);
        writer.Write(rows.Length);
        foreach (string key in rows)
        {
            writer.Write(key);
            DictionaryObject row = RowOf(table, key);
            foreach (string column in columns)
                Bson.Serialize(writer, row.TryGetValue(column, out object? cell) ? cell : null);
        }
        return true;
    }

    /// <summary>Reads a table. Cells that were missing when it was written are there and hold null.</summary>
    public static DictionaryObject Load(BinaryReader reader) => Bson.Guard("Binary table", reader, static r =>
    {
        r.ReadChar();
        var columns = new List<string>();
        for (int left = Count(r, "columns"); left > 0; left--) columns.Add(r.ReadString());

        var table = new Dictionary<string, object?>();
        for (int left = Count(r, "rows"); left > 0; left--)
        {
            string key = r.ReadString();
            var row = new Dictionary<string, object?>(columns.Count);
            foreach (string column in columns) row[column] = Bson.ReadValue(r);
            table[key] = DictionaryObject.Over(row);
        }
        return DictionaryObject.Over(table);
    });

    /// <summary>Reads a table that is in memory.</summary>
    public static DictionaryObject Load(byte[] bytes)
    {
        using var reader = new ByteReader(bytes);
        return Load(reader);
    }

    internal static IEnumerable<string> ColumnsOf(DictionaryObject table) => table.List(Columns, true).Select(column =>
        column as string
        ?? throw new InvalidOperationException($"{Columns} lists column names as texts, not {column ?? "null"}."));

    internal static DictionaryObject RowOf(DictionaryObject table, string key) => table[key] as DictionaryObject
        ?? throw new InvalidOperationException(
            $"The row \"{key}\" is no dictionary, so this is no table: write it as a tree.");

    private static int Count(BinaryReader reader, string what)
    {
        int count = reader.ReadInt32();
        return count >= 0 ? count : throw new FormatException($"{count} {what}.");
    }
}
