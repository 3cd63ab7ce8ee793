using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Brix;

/// <summary>
/// A binary reader over bytes in memory. PERF: the readers of the binary formats take any <see cref="BinaryReader"/>;
/// over this one the common kinds are read without a stream or a table between, and keys that repeat are decoded once.
/// </summary>
internal sealed class ByteReader : BinaryReader
{
    private readonly byte[] bytes;
    private int at;

    public ByteReader(byte[] bytes) : this(bytes, new Window()) { }

    private ByteReader(byte[] bytes, Window window) : base(window)
    {
        this.bytes = bytes;
        window.Reader = this;
    }

    public override byte ReadByte() => at < bytes.Length ? bytes[at++] : throw new EndOfStreamException();
    public override int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));
    public override long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));
    public override float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));
    public override double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    public override string ReadString() => KeyCache.Get(TakeText());

    /// <summary>
    /// Reads a tagged value of the kinds that fill most tables; false leaves the tag and what follows unread.
    /// </summary>
    public bool TryReadCommon(out object? value)
    {
        value = null;
        if (at == bytes.Length) return false;
        switch ((Bsontype)bytes[at++])
        {
            case Bsontype.Null: return true;
            case Bsontype.String: value = Decode(TakeText()); return true;
            case Bsontype.Long: value = Boxed.Long(ReadInt64()); return true;
            case Bsontype.Double: value = ReadDouble(); return true;
            case Bsontype.List: value = Bson.DeserializeList(this); return true;
            case Bsontype.Dictionary: value = Bson.DeserializeDictionary(this); return true;
            default: at--; return false;
        }
    }

    private ReadOnlySpan<byte> TakeText() =>
        Take(at < bytes.Length && bytes[at] < 0x80 ? bytes[at++] : Read7BitEncodedInt());

    /// <summary>PERF: a short text is decoded in one pass instead of being measured first.</summary>
    [SkipLocalsInit]
    private static string Decode(ReadOnlySpan<byte> utf8)
    {
        const int Short = 128;
        if (utf8.Length > Short) return Encoding.UTF8.GetString(utf8);
        Span<char> decoded = stackalloc char[Short];
        return new(decoded[..Encoding.UTF8.GetChars(utf8, decoded)]);
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        int start = at;
        if ((uint)count > (uint)(bytes.Length - start)) throw new EndOfStreamException();
        at = start + count;
        return bytes.AsSpan(start, count);
    }

    /// <summary>The same bytes and place as a stream, for the methods that are not overridden.</summary>
    private sealed class Window : Stream
    {
        public ByteReader Reader { get; set; } = null!;

        public override bool CanRead => true;
        public override bool CanSeek => true;
        public override bool CanWrite => false;
        public override long Length => Reader.bytes.Length;

        public override long Position
        {
            get => Reader.at;
            set => Reader.at = checked((int)value);
        }

        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override int Read(Span<byte> buffer)
        {
            int count = Math.Min(buffer.Length, Reader.bytes.Length - Reader.at);
            Reader.Take(count).CopyTo(buffer);
            return count;
        }

        public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
        {
            SeekOrigin.Current => Position,
            SeekOrigin.End => Length,
            _ => 0,
        };

        public override void Flush() { }
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    }
}
