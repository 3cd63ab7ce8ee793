using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Brix;

/// <summary>
/// Keeps the short texts read last, since a document repeats few of them many times. Threads may race for a place: the
/// loser's text is simply made again.
/// </summary>
internal static class KeyCache
{
    private const int Bits = 11, Places = 1 << Bits, Longest = 32;

    private static readonly string?[] texts = new string?[Places];

    public static string Get(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty) return "";
        if (text.Length > Longest) return text.ToString();
        ref string? known = ref texts[Place(MemoryMarshal.AsBytes(text))];
        string? last = known;
        return last is not null && text.SequenceEqual(last) ? last : known = text.ToString();
    }

    public static string Get(ReadOnlySpan<byte> utf8)
    {
        if (utf8.Length > Longest) return Encoding.UTF8.GetString(utf8);
        Span<char> decoded = stackalloc char[Longest];
        return Get(decoded[..Encoding.UTF8.GetChars(utf8, decoded)]);
    }

    /// <summary>Tells texts apart by their length and both ends.</summary>
    private static int Place(ReadOnlySpan<byte> bytes)
    {
        ulong ends = bytes.Length >= 8
            ? MemoryMarshal.Read<ulong>(bytes) + BitOperations.RotateLeft(MemoryMarshal.Read<ulong>(bytes[^8..]), 29)
            : bytes.Length >= 4
                ? MemoryMarshal.Read<uint>(bytes) | (ulong)MemoryMarshal.Read<uint>(bytes[^4..]) << 32
                : (ulong)(bytes[0] | bytes[^1] << 8 | bytes[bytes.Length / 2] << 16);
        return (int)((ends + (uint)bytes.Length) * 0x9E3779B97F4A7C15 >> 64 - Bits);
    }
}
