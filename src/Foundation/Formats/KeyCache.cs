using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Brix;

/// <summary>
/// Keeps the keys read last, since a document repeats few of them many times. Threads may race for a place: the loser's
/// key is simply made again.
/// </summary>
internal static class KeyCache
{
    private const int Bits = 11, Places = 1 << Bits, Longest = 32;

    private static readonly string?[] texts = new string?[Places];
    private static readonly Decoded?[] decoded = new Decoded?[Places];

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
        if (utf8.IsEmpty) return "";
        if (utf8.Length > Longest) return Encoding.UTF8.GetString(utf8);
        ref Decoded? known = ref decoded[Place(utf8)];
        Decoded? last = known;
        if (last is null || !utf8.SequenceEqual(last.Bytes))
            known = last = new(utf8.ToArray(), Encoding.UTF8.GetString(utf8));
        return last.Text;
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

    /// <summary>A key beside the bytes it was read from: comparing them spares decoding.</summary>
    private sealed record Decoded(byte[] Bytes, string Text);
}
