using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Engine;

/// <summary>
/// Checks a TrueType file by its own sums before it is used: whoever draws its letters trusts
/// every place written in it.
/// </summary>
internal static class FontFile
{
    private const int HeadSize = 12, EntrySize = 16, OwnSum = 8;

    /// <exception cref="InvalidDataException">It is damaged, or something else.</exception>
    public static void Check(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < HeadSize || BinaryPrimitives.ReadUInt32BigEndian(file) != 0x00010000)
            throw new InvalidDataException($"{name} is no TrueType font.");
        int tables = BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        for (int i = 0; i < tables; i++)
        {
            int at = HeadSize + i * EntrySize;
            if (at + EntrySize > file.Length) throw new InvalidDataException($"{name} ends in its list of tables.");
            ReadOnlySpan<byte> entry = file.Slice(at, EntrySize);
            string table = Encoding.ASCII.GetString(entry[..4]);
            uint sum = BinaryPrimitives.ReadUInt32BigEndian(entry[4..]),
                start = BinaryPrimitives.ReadUInt32BigEndian(entry[8..]),
                length = BinaryPrimitives.ReadUInt32BigEndian(entry[12..]);
            if ((ulong)start + length > (ulong)file.Length)
                throw new InvalidDataException($"{name} ends before its table \"{table}\" does.");
            ReadOnlySpan<byte> content = file.Slice((int)start, (int)length);
            uint found = Sum(content);
            // The sum of the whole file stands in this table, and was written after the table's own.
            if (table == "head" && length >= OwnSum + 4)
                found -= BinaryPrimitives.ReadUInt32BigEndian(content[OwnSum..]);
            if (found != sum) throw new InvalidDataException($"{name} is damaged in its table \"{table}\".");
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // PERF: a million numbers, once.
    private static uint Sum(ReadOnlySpan<byte> table)
    {
        uint sum = 0;
        for (; table.Length >= 4; table = table[4..]) sum += BinaryPrimitives.ReadUInt32BigEndian(table);
        for (int i = 0; i < table.Length; i++) sum += (uint)table[i] << 24 - i * 8;
        return sum;
    }
}
