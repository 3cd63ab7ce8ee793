using System.Buffers.Binary;
using System.Text;

namespace Brix;

/// <summary>
/// A binary reader over bytes in memory. PERF: the readers of the binary formats take any <see cref="BinaryReader"/>; over
/// this one they read without a stream between, and keys that repeat are decoded once.
/// </summary>
internal sealed class ByteReader : BinaryReader
{
    private const int Places = 512;

    private readonly (int Start, int Length, string Text)[] keys = new (int, int, string)[Places];
    private readonly Source source;

    public ByteReader(byte[] bytes) : this(new Source(bytes)) { }

    private ByteReader(Source source) : base(source) => this.source = source;

    public override byte ReadByte() => source.Take(1)[0];
    public override int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(source.Take(4));
    public override long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(source.Take(8));
    public override float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(source.Take(4));
    public override double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(source.Take(8));
    public override string ReadString() => Encoding.UTF8.GetString(source.Take(Read7BitEncodedInt()));

    /// <summary>A string that is likely to have come before.</summary>
    public string ReadKey()
    {
        ReadOnlySpan<byte> key = source.Take(Read7BitEncodedInt());
        if (key.IsEmpty) return "";
        ref (int Start, int Length, string Text) known = ref keys[(key[0] + key[^1] * 31 + key[key.Length / 2] * 7 + key.Length * 127) & Places - 1];
        if (known.Length != key.Length || !source.Bytes.AsSpan(known.Start, known.Length).SequenceEqual(key))
            known = (source.At - key.Length, key.Length, Encoding.UTF8.GetString(key));
        return known.Text;
    }

    /// <summary>The bytes and the place where reading stands, which the methods not overridden share.</summary>
    private sealed class Source(byte[] bytes) : Stream
    {
        public int At;

        public byte[] Bytes => bytes;
        public override bool CanRead => true;
        public override bool CanSeek => true;
        public override bool CanWrite => false;
        public override long Length => bytes.Length;

        public override long Position
        {
            get => At;
            set => At = checked((int)value);
        }

        public ReadOnlySpan<byte> Take(int count)
        {
            if ((uint)count > (uint)(bytes.Length - At)) throw new EndOfStreamException();
            int start = At;
            At += count;
            return bytes.AsSpan(start, count);
        }

        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override int Read(Span<byte> buffer)
        {
            int count = Math.Min(buffer.Length, bytes.Length - At);
            Take(count).CopyTo(buffer);
            return count;
        }

        public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
        {
            SeekOrigin.Current => At,
            SeekOrigin.End => Length,
            _ => 0,
        };

        public override void Flush() { }
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    }
}
