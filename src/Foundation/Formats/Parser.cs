namespace Brix;

/// <summary>
/// Reads the game's data files: a binary table or tree, scrambled with the data-file key, with an overlay of texts per
/// language.
/// </summary>
public static class Parser
{
    private const string Extension = ".bytes";

    /// <summary>Unscrambles and reads one data file; null for no bytes.</summary>
    /// <param name="isTable">Whether it was a table and not a tree.</param>
    public static object? Read(byte[]? bytes, byte[] keys, out bool isTable)
    {
        isTable = false;
        if (bytes is null or []) return null;
        if (bytes.Length < 4) throw DataFormatException.InBytes("Data file", bytes.Length, "the data ends too early.");
        byte[] plain = StringExtention.Decrypt(bytes, -1, keys)
            ?? throw DataFormatException.InBytes("Data file", 0, "damaged, or scrambled with another key.");
        isTable = plain is [(byte)'C', ..];
        return isTable ? Bsv.Load(plain) : Bson.Load(plain);
    }

    /// <summary>Makes the data file that <see cref="Read"/> reads back.</summary>
    public static byte[] Write(object? data, byte[] keys, bool asTable)
    {
        using var plain = new MemoryStream();
        using var writer = new BinaryWriter(plain);
        // An empty table has no columns to write and is the same as an empty tree.
        if (!asTable || data is not DictionaryObject table || !Bsv.Save(writer, table)) Bson.Save(writer, data);
        return StringExtention.Encrypt(plain.GetBuffer(), (int)plain.Length, keys);
    }

    /// <summary>
    /// Reads the table stored for a path such as "Assets/Data/Items.csv" and merges the overlay of a language into it.
    /// Null when the source does not have it.
    /// </summary>
    public static object? LoadPatch(IDataSource source, byte[] keys, string path, string? language)
    {
        int point = path.LastIndexOf('.');
        if (point < 0)
            throw new ArgumentException($"The path \"{path}\" needs an extension, as in Items.csv.", nameof(path));
        string name = path[..point];
        object? data = ReadFrom(source, keys, name + Extension);
        if (language is not null && data is DictionaryObject table
            && ReadFrom(source, keys, $"{name}_{language}{Extension}") is DictionaryObject overlay)
        {
            overlay.UpdateInChildren(table);
        }
        return data;
    }

    /// <summary>
    /// Reads the source text of a table or tree by its extension, ".csv" or ".json"; null for any other.
    /// </summary>
    public static object? ToData(string text, string extension) => extension.ToLowerInvariant() switch
    {
        ".json" => ToData(text, isCsv: false),
        ".csv" => ToData(text, isCsv: true),
        _ => null,
    };

    public static object? ToData(string text, bool isCsv) =>
        isCsv ? Csv.ToCsvObject(text) : Json.ToJsonObject(text, TextOrigin.Tables);

    /// <summary>
    /// Writes the source text of a table or tree by its extension; null when that form can't hold it.
    /// </summary>
    public static string? ToJsonOrCsv(object? data, string extension) => extension.ToLowerInvariant() switch
    {
        ".json" => ToJsonOrCsv(data, isCsv: false),
        ".csv" when data is DictionaryObject => ToJsonOrCsv(data, isCsv: true),
        _ => null,
    };

    /// <summary>Writes CSV when that is asked for and the data is a table, else JSON.</summary>
    public static string ToJsonOrCsv(object? data, bool isCsv) =>
        isCsv && data is DictionaryObject table ? Csv.ToCsvString(table) : Json.Serialize(data);

    private static object? ReadFrom(IDataSource source, byte[] keys, string key)
    {
        try
        {
            return Read(source.Read(key), keys, out _);
        }
        catch (DataFormatException e)
        {
            throw e.In(key);
        }
    }
}
