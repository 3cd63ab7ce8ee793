using System.Buffers.Binary;

namespace Brix;

/// <summary>
/// A growing list of small values (flags, counters, levels) that is stored with only a few bits for each.
/// </summary>
public sealed class BitToggle : List<byte>
{
    private const int HeaderSize = 5;

    // Values of no bits have no data that could bound their count.
    private const int MostWithoutBits = 256;

    public BitToggle(int intBit = 1, int capacity = 0) : base(capacity) => IntBit = intBit;

    public BitToggle(BinaryReader reader)
    {
        IntBit = reader.ReadByte();
        int count = reader.ReadInt32();
        // Read in pieces, so that a false count costs no more memory than there is data.
        long size = PackedSize(count);
        using MemoryStream packed = new();
        while (packed.Length < size)
        {
            byte[] piece = reader.ReadBytes((int)Math.Min(size - packed.Length, 65536));
            if (piece.Length == 0)
                throw new InvalidDataException(
                    $"A BitToggle claims {count} values of {IntBit} bits, but its data ends early.");
            packed.Write(piece);
        }
        FromBitArray(count, packed.GetBuffer().AsSpan(0, (int)packed.Length), 0);
    }

    public BitToggle(string base64)
    {
        byte[] bytes = Convert.FromBase64String(base64);
        if (bytes.Length < HeaderSize)
            throw new InvalidDataException($"A BitToggle needs at least {HeaderSize} bytes, there are {bytes.Length}.");
        IntBit = bytes[0];
        FromBitArray(BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(1)), bytes, HeaderSize);
    }

    /// <summary>As the constructor, but null for a text that holds no such list.</summary>
    public static BitToggle? TryParse(string base64)
    {
        byte[] bytes = new byte[base64.Length];
        if (!Convert.TryFromBase64String(base64, bytes, out int length) || length < HeaderSize) return null;
        var list = new BitToggle(bytes[0]);
        int count = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(1));
        if (!list.CanHold(count) || list.PackedSize(count) > length - HeaderSize) return null;
        list.FromBitArray(count, bytes, HeaderSize);
        return list;
    }

    /// <summary>How many bits of each value are stored; at most the low eight carry anything.</summary>
    public int IntBit { get; set; }

    public int CompressSize(int count) => (int)PackedSize(count);

    private bool CanHold(int count) => count >= 0 && (IntBit > 0 || count <= MostWithoutBits);

    private long PackedSize(int count) => CanHold(count)
        ? ((long)Math.Max(IntBit, 0) * count + 7) / 8
        : throw new InvalidDataException($"A BitToggle can't hold {count} values of {IntBit} bits.");

    /// <summary>Sets a value and fills up with zeros before it when the list is shorter.</summary>
    public void SetByte(int index, byte value)
    {
        while (Count <= index) Add(0);
        this[index] = value;
    }

    public void Write(BinaryWriter writer) => writer.Write(ToBytes());

    public string ToBase64() => Convert.ToBase64String(ToBytes());

    private byte[] ToBytes()
    {
        byte[] bytes = new byte[HeaderSize + CompressSize(Count)];
        bytes[0] = (byte)IntBit;
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(1), Count);
        return ToBitArray(bytes, HeaderSize);
    }

    /// <summary>Packs the values, lowest bit first, into bytes that must be zero from start on.</summary>
    public byte[] ToBitArray(byte[] bytes, int start)
    {
        int used = Math.Min(IntBit, 8);
        for (int i = 0; i < Count; i++)
            for (int j = 0; j < used; j++)
            {
                long bit = (long)i * IntBit + j;
                bytes[start + bit / 8] |= (byte)((this[i] >> j & 1) << (int)(bit % 8));
            }
        return bytes;
    }

    public void FromBitArray(int count, ReadOnlySpan<byte> bytes, int start)
    {
        if (PackedSize(count) > bytes.Length - start)
            throw new InvalidDataException(
                $"A BitToggle claims {count} values of {IntBit} bits, but its data ends early.");
        Clear();
        int used = Math.Min(IntBit, 8);
        for (int i = 0; i < count; i++)
        {
            int value = 0;
            for (int j = 0; j < used; j++)
            {
                long bit = (long)i * IntBit + j;
                value |= (bytes[(int)(start + bit / 8)] >> (int)(bit % 8) & 1) << j;
            }
            Add((byte)value);
        }
    }
}
