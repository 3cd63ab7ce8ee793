/*
 * Writes the data tree as tagged values, the counterpart of Deserialize. Serialize looks up a
 * writer by the value's exact type, and the list and dictionary writers call Serialize for their
 * contents. Each writer puts out the tag first and then a payload that the parser of that tag must
 * be able to consume to the last byte, so sizes and field order have to change on both sides
 * together. Types without an entry are tried as a list, then as string-keyed entries, and end as
 * text.
 */
using System.Collections;
using System.Numerics;

namespace Brix;

public static partial class Bson
{
    /// <summary>The writer of each exact value type.</summary>
    public static Dictionary<Type, Writer> Serialized { get; } = new()
    {
        [typeof(int)] = (w, v) => Write(w, (int)v),
        [typeof(long)] = (w, v) => Write(w, (long)v),
        [typeof(float)] = (w, v) => Write(w, (float)v),
        [typeof(double)] = (w, v) => Write(w, (double)v),
        [typeof(string)] = (w, v) => Write(w, (string)v),
        [typeof(bool)] = (w, v) => Tag(w, Bsontype.Bool).Write((bool)v),
        [typeof(uint)] = (w, v) => Tag(w, Bsontype.UInt).Write((uint)v),
        [typeof(ListObject)] = (w, v) => SerializeIList(w, (ListObject)v),
        [typeof(DictionaryObject)] = (w, v) => SerializeIDictionary(w, (DictionaryObject)v),
        [typeof(Vector2)] = (w, v) => WriteFloats(w, Bsontype.Vector2, ((Vector2)v).X, ((Vector2)v).Y),
        [typeof(Vector3)] = (w, v) => { var p = (Vector3)v; WriteFloats(w, Bsontype.Vector3, p.X, p.Y, p.Z); },
        [typeof(Vector4)] = (w, v) => { var p = (Vector4)v; WriteFloats(w, Bsontype.Vector4, p.X, p.Y, p.Z, p.W); },
        [typeof(Quaternion)] = (w, v) =>
        {
            // Components go out as X, Y, Z, W because the parser passes its four reads to the
            // constructor in that order.
            var q = (Quaternion)v;
            WriteFloats(w, Bsontype.Quaternion, q.X, q.Y, q.Z, q.W);
        },
        [typeof(Rect)] = (w, v) => { var r = (Rect)v; WriteFloats(w, Bsontype.Rect, r.X, r.Y, r.Width, r.Height); },
        [typeof(Color)] = (w, v) => { var c = (Color)v; WriteFloats(w, Bsontype.Color, c.R, c.G, c.B, c.A); },
        [typeof(RangeFloat)] = (w, v) => { var r = (RangeFloat)v; WriteFloats(w, Bsontype.RangeFloat, r.Min, r.Max); },
        [typeof(Vector2Int)] = (w, v) => { var p = (Vector2Int)v; WriteInts(w, Bsontype.Vector2Int, p.X, p.Y); },
        [typeof(Vector3Int)] = (w, v) => { var p = (Vector3Int)v; WriteInts(w, Bsontype.Vector3Int, p.X, p.Y, p.Z); },
        [typeof(BitToggle)] = (w, v) => ((BitToggle)v).Write(Tag(w, Bsontype.BitToggle)),
        [typeof(Int128)] = (w, v) => Tag(w, Bsontype.Int128).Write(((Int128)v).ToArray()),
        [typeof(Int256)] = (w, v) => Tag(w, Bsontype.Int256).Write(((Int256)v).ToArray()),
        [typeof(IntInfinity)] = (w, v) => Tag(w, Bsontype.IntInfinity).Write(((IntInfinity)v).ToArray()),
    };

    /// <summary>Writes one tagged value: what writers of added kinds call for the values inside theirs.</summary>
    public static void Serialize(BinaryWriter writer, object? value)
    {
        // Null comes first because GetType would throw on it. The lookup knows exact types only,
        // so subclasses and arrays reach the interface tests below. A value that is both a list
        // and a sequence of pairs, such as a List of key-value pairs, is written as a list. The
        // last branch loses the type: a short 5 without an entry of its own is stored as the text
        // "5".
        if (value is null) Tag(writer, Bsontype.Null);
        else if (Serialized.TryGetValue(value.GetType(), out Writer? write)) write(writer, value);
        else if (value is IList list) SerializeIList(writer, list);
        else if (value is IEnumerable<KeyValuePair<string, object?>> entries) SerializeIDictionary(writer, entries);
        else Write(writer, value.ToString() ?? "");
    }

    public static void SerializeIList(BinaryWriter writer, IList list)
    {
        // The reader takes exactly this many values, so Count must match what the loop enumerates.
        Tag(writer, Bsontype.List).Write(list.Count);
        foreach (object? element in list) Serialize(writer, element);
    }

    /// <summary>Writes the entries of a dictionary, its comments left out.</summary>
    public static void SerializeIDictionary(BinaryWriter writer, IEnumerable<KeyValuePair<string, object?>> dictionary)
    {
        // Filtered into a list before counting, because the count goes out first and must cover
        // only the entries written: three entries, one of them a comment, give 2.
        List<KeyValuePair<string, object?>> entries = KeyPair(dictionary);
        Tag(writer, Bsontype.Dictionary).Write(entries.Count);
        foreach ((string key, object? value) in entries)
        {
            // The key carries no tag; the reader calls ReadString for it directly.
            writer.Write(key);
            Serialize(writer, value);
        }
    }

    /// <summary>
    /// Returns the writer so that the payload can be chained. In the BitToggle entry the call is an
    /// argument, evaluated before the value's own Write runs, so the tag still comes first.
    /// </summary>
    private static BinaryWriter Tag(BinaryWriter writer, Bsontype tag)
    {
        writer.Write((byte)tag);
        return writer;
    }

    /// <summary>
    /// An int binds here too, since long is the closer conversion than double; it takes eight bytes
    /// and comes back as long.
    /// </summary>
    private static void Write(BinaryWriter writer, long value) => Tag(writer, Bsontype.Long).Write(value);
    /// <summary>
    /// A float is widened to this overload, so 0.1f comes back as the double nearest to that float,
    /// not as 0.1.
    /// </summary>
    private static void Write(BinaryWriter writer, double value) => Tag(writer, Bsontype.Double).Write(value);
    private static void Write(BinaryWriter writer, string value) => Tag(writer, Bsontype.String).Write(value);

    /// <summary>
    /// No count is written, as the tag alone tells the reader how many parts follow: a Vector3
    /// takes 1 + 3 × 4 = 13 bytes.
    /// </summary>
    private static void WriteFloats(BinaryWriter writer, Bsontype tag, params ReadOnlySpan<float> parts)
    {
        Tag(writer, tag);
        foreach (float part in parts) writer.Write(part);
    }

    /// <summary>
    /// Four bytes a part, again without a count: a Vector2Int takes 1 + 2 × 4 = 9 bytes.
    /// </summary>
    private static void WriteInts(BinaryWriter writer, Bsontype tag, params ReadOnlySpan<int> parts)
    {
        Tag(writer, tag);
        foreach (int part in parts) writer.Write(part);
    }
}
