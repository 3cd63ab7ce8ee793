namespace Brix;

/// <summary>
/// The binary form of the data tree: the letter J and one tagged value. Each value starts with a byte that
/// names its kind; other kinds join with a tag from <see cref="Bsontype.Custom"/> on. Whole numbers come back
/// as long, real ones as double.
/// </summary>
public static partial class Bson
{
    private const char Marker = 'J';

    /// <summary>Reads the payload that follows a tag.</summary>
    public delegate object? Parser(BinaryReader reader);

    /// <summary>Writes a value's tag and payload.</summary>
    public delegate void Writer(BinaryWriter writer, object value);

    /// <summary>Writes a whole file: the marker and the value.</summary>
    public static void Save(BinaryWriter writer, object? value)
    {
        writer.Write(Marker);
        Serialize(writer, value);
    }

    /// <summary>Reads a whole file; any marker will do.</summary>
    public static object? Load(BinaryReader reader) => Guard("Binary tree", reader, static r =>
    {
        r.ReadChar();
        return ReadValue(r);
    });

    /// <summary>Reads a whole file that is in memory.</summary>
    public static object? Load(byte[] bytes)
    {
        using var reader = new ByteReader(bytes);
        return Load(reader);
    }

    /// <summary>Reads a whole file and turns whatever goes wrong into one error with its place.</summary>
    internal static T Guard<T>(string format, BinaryReader reader, Func<BinaryReader, T> read)
    {
        try
        {
            return read(reader);
        }
        catch (Exception e)
        {
            throw DataFormatException.InBytes(format, reader.BaseStream.CanSeek ? reader.BaseStream.Position : 0,
                e is EndOfStreamException ? "the data ends too early." : e.Message, e);
        }
    }

    /// <summary>A dictionary's entries without its comments.</summary>
    public static List<KeyValuePair<string, object?>> KeyPair(IEnumerable<KeyValuePair<string, object?>> entries) =>
        [.. entries.Where(entry => Json.EnableKey(entry.Key))];
}
