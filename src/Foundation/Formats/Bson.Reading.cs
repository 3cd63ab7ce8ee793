/*
 * Rebuilds the data tree from tagged bytes. ReadValue takes a tag, finds its parser in Deserialize
 * and lets it read the payload; the list and dictionary parsers call ReadValue for their contents,
 * so nesting in the data becomes recursion here, bounded by a depth count. The tag is followed by
 * no overall payload size, so a parser must consume exactly what the writer of its tag put out, or
 * everything after it is misread. Exceptions leave here as they are; Load wraps them through
 * Guard.
 */
using System.Numerics;

namespace Brix;

public static partial class Bson
{
    /// <summary>
    /// Lists and dictionaries now open on this thread, counted together. Being per thread, reads
    /// that run at the same time do not add up.
    /// </summary>
    [ThreadStatic] private static int depth;

    /// <summary>The reader of each tag. Other kinds register at start-up, before anything is read.</summary>
    public static Dictionary<byte, Parser> Deserialize { get; } = new()
    {
        [(byte)Bsontype.Null] = _ => null,
        [(byte)Bsontype.Bool] = r => Boxed.Bool(r.ReadByte() != 0),
        [(byte)Bsontype.String] = r => r.ReadString(),
        [(byte)Bsontype.List] = DeserializeList,
        [(byte)Bsontype.Dictionary] = DeserializeDictionary,
        [(byte)Bsontype.UInt] = r => r.ReadUInt32(),
        [(byte)Bsontype.Long] = r => Boxed.Long(r.ReadInt64()),
        [(byte)Bsontype.Double] = r => r.ReadDouble(),
        [(byte)Bsontype.BitToggle] = r => new BitToggle(r),
        [(byte)Bsontype.RangeFloat] = r => new RangeFloat(r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Int128] = r => Int128.ParseArray(Bytes(r, 16)),
        [(byte)Bsontype.Int256] = r => Int256.ParseArray(Bytes(r, 32)),
        [(byte)Bsontype.IntInfinity] = r => new IntInfinity(r.ReadInt32(), r.ReadInt32()),
        [(byte)Bsontype.NumberUnit] = r => (NumberUnit)r.ReadUInt32(),
        [(byte)Bsontype.Vector2] = r => new Vector2(r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Vector3] = r => new Vector3(r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Vector4] = r => new Vector4(r.ReadSingle(), r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Quaternion] = r =>
            new Quaternion(r.ReadSingle(), r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Rect] = r => new Rect(r.ReadSingle(), r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Color] = r => new Color(r.ReadSingle(), r.ReadSingle(), r.ReadSingle(), r.ReadSingle()),
        [(byte)Bsontype.Vector2Int] = r => new Vector2Int(r.ReadInt32(), r.ReadInt32()),
        [(byte)Bsontype.Vector3Int] = r => new Vector3Int(r.ReadInt32(), r.ReadInt32(), r.ReadInt32()),
        [(byte)Bsontype.Object] = r => r.ReadString(),
    };

    /// <summary>Reads one tagged value: what readers of added kinds call for the values inside theirs.</summary>
    public static object? ReadValue(BinaryReader reader)
    {
        // A ByteReader handles null, text, long, double, list and dictionary itself, so for it the
        // Deserialize entries of these tags are bypassed, and a change to one of these kinds must
        // be made in both places. On false it has put the tag back, which is why the tag is read
        // again below.
        if (reader is ByteReader bytes && bytes.TryReadCommon(out object? common)) return common;
        byte tag = reader.ReadByte();
        return Deserialize.TryGetValue(tag, out Parser? parse)
            ? parse(reader)
            : throw new FormatException($"no kind has the tag {tag}.");
    }

    /// <summary>Reads a count and that many tagged values.</summary>
    public static ListObject DeserializeList(BinaryReader reader)
    {
        // Stands before the try: when Enter throws it has not counted the level, so the finally
        // must not take one off.
        Enter();
        try
        {
            int count = reader.ReadInt32();
            // The count comes from the data, so it reserves no more than FormatLimits.Reserve; a
            // larger list grows as its elements really arrive. A negative count reserves nothing
            // and skips the loop.
            var elements = new List<object?>(Math.Clamp(count, 0, FormatLimits.Reserve));
            for (int i = 0; i < count; i++) elements.Add(ReadValue(reader));
            return ListObject.Over(elements);
        }
        finally
        {
            // Runs on failure too; otherwise each broken read would leave the count raised and
            // later reads on this thread would reach the limit too early.
            depth--;
        }
    }

    /// <summary>Reads a count and that many keys, each with its tagged value.</summary>
    public static DictionaryObject DeserializeDictionary(BinaryReader reader)
    {
        Enter();
        try
        {
            int count = reader.ReadInt32();
            var entries = new Dictionary<string, object?>(Math.Clamp(count, 0, FormatLimits.Reserve));
            for (int i = 0; i < count; i++)
            {
                string key = reader.ReadString();
                // Assigning instead of adding lets a repeated key replace the earlier value rather
                // than throw.
                entries[key] = ReadValue(reader);
            }
            return DictionaryObject.Over(entries);
        }
        finally
        {
            depth--;
        }
    }

    private static void Enter()
    {
        // Stops deep nesting with an exception that can be caught, which a stack overflow cannot.
        // Exactly FormatLimits.Depth levels still pass; the next one throws.
        if (depth == FormatLimits.Depth) throw new FormatException($"nested deeper than {FormatLimits.Depth} levels.");
        depth++;
    }

    private static byte[] Bytes(BinaryReader reader, int count)
    {
        // ReadBytes returns a shorter array at the end of the data instead of throwing, so the
        // length is checked here.
        byte[] bytes = reader.ReadBytes(count);
        return bytes.Length == count ? bytes : throw new EndOfStreamException();
    }
}
