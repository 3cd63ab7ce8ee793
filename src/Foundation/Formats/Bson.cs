namespace Brix;

/// <summary>
/// The binary form of the data tree: the letter J and one tagged value. Each value starts with a byte that names its kind;
/// other kinds join with a tag from 64 on.
/// </summary>
public static partial class Bson
{
    /// <summary>Reads the payload that follows a tag.</summary>
    public delegate object? Parser(BinaryReader reader);

    /// <summary>Writes a value's tag and payload.</summary>
    public delegate void Writer(BinaryWriter writer, object value);

    /// <summary>The reader of each tag. Added kinds register at start-up, before anything is read.</summary>
    public static Dictionary<byte, Parser> Deserialize { get; } = [];

    /// <summary>The writer of each exact value type.</summary>
    public static Dictionary<Type, Writer> Serialized { get; } = [];

    /// <summary>Writes a whole file: the marker and the value.</summary>
    public static void Save(BinaryWriter writer, object? value) => throw new NotImplementedException();

    /// <summary>Reads a whole file.</summary>
    public static object? Load(BinaryReader reader) => throw new NotImplementedException();

    /// <summary>Writes one tagged value: what writers of added kinds call for the values inside theirs.</summary>
    public static void Serialize(BinaryWriter writer, object? value) => throw new NotImplementedException();

    /// <summary>Reads one tagged value: what readers of added kinds call for the values inside theirs.</summary>
    public static object? ReadValue(BinaryReader reader) => throw new NotImplementedException();
}
