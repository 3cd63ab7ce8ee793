using System.Text;

namespace Brix;

public static partial class Csv
{
    /// <summary>
    /// The writers of cell values: those the JSON writer has when the first table is written, but for texts.
    /// </summary>
    public static Dictionary<Type, Json.Writer> SerializeMethods { get; } = MakeSerializeMethods();

    /// <summary>
    /// Writes a table; its columns are those listed under <see cref="Bsv.Columns"/>. Empty for an empty table.
    /// </summary>
    public static string ToCsvString(DictionaryObject table)
    {
        if (table.Count == 0) return "";
        string[] columns = [.. Bsv.ColumnsOf(table)];
        if (columns.Length == 0)
            throw new InvalidOperationException(
                $"A table is written with the columns listed under {Bsv.Columns}: there are none.");

        var builder = new StringBuilder();
        for (int i = 0; i < columns.Length; i++)
        {
            if (i > 0) builder.Append(',');
            PutKeyString(builder, columns[i]);
        }
        builder.Append('\n');

        foreach (string key in GetKeyArray(table))
        {
            DictionaryObject row = Bsv.RowOf(table, key);
            PutKeyString(builder, key);
            foreach (string column in columns.AsSpan(1))
            {
                builder.Append(',');
                SerializeValue(builder, row.TryGetValue(column, out object? cell) ? cell : null);
            }
            builder.Append('\n');
        }
        return builder.ToString();
    }

    /// <summary>Writes a row's key or a column's name, quoted when it would read as something else.</summary>
    public static void PutKeyString(StringBuilder builder, string text)
    {
        if (text.AsSpan().ContainsAny(',', '"') || Core.Utility.TryParseNumber(text) is not null)
            PutQuoted(builder, text);
        else builder.Append(text);
    }

    /// <summary>Writes the value of one cell.</summary>
    public static void SerializeValue(StringBuilder builder, object? value)
    {
        if (value is null) builder.Append("null");
        else if (SerializeMethods.TryGetValue(value.GetType(), out Json.Writer? write)) write(builder, value);
        else if (value is ListObject or DictionaryObject) SerializeCsvString(builder, "$" + Json.Serialize(value));
        else SerializeCsvString(builder, TextOf(value));
    }

    /// <summary>Writes a text cell, quoted when it would read as something else.</summary>
    public static void SerializeCsvString(StringBuilder builder, string text)
    {
        if (text.AsSpan().ContainsAny(',', '"') || Core.Utility.TryParseNumber(text) is not null)
            PutQuoted(builder, text);
        else builder.Append(text.Replace(LineFeed, WrittenLineFeed));
    }

    public static Dictionary<Type, Json.Writer> MakeSerializeMethods()
    {
        var methods = Json.Serializer.SerializeFuncs.ToDictionary(entry => entry.Key, entry => AsCell(entry.Value));
        methods[typeof(string)] = (builder, value) => SerializeCsvString(builder, (string)value);
        return methods;
    }

    /// <summary>A JSON string escapes with backslashes, a cell by doubling its quotes.</summary>
    private static Json.Writer AsCell(Json.Writer write) => (builder, value) =>
    {
        var json = new StringBuilder();
        write(json, value);
        if (json[0] == '"') PutQuoted(builder, (string)Json.Parser.Parse(json.ToString(), TextOrigin.Chat)!);
        else builder.Append(json);
    };

    private static void PutQuoted(StringBuilder builder, string text) =>
        builder.Append('"').Append(text.Replace(LineFeed, WrittenLineFeed).Replace(Quote, WrittenQuote)).Append('"');
}
