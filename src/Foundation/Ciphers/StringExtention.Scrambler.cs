using System.Buffers.Binary;

namespace Brix;

// Data files are scrambled, not encrypted: it keeps curious eyes away and notices damage, no more.
public static partial class StringExtention
{
    private const int HashSize = 4;

    public static int ComputerHash(ReadOnlySpan<byte> bytes, int length = -1)
    {
        int multiplier = CipherSettings.Current.HashMultiplier, hash = 0;
        foreach (byte b in Part(bytes, length)) hash = hash * multiplier ^ b;
        return hash;
    }

    /// <summary>The scrambled bytes followed by the hash of the plain ones. A length of -1 takes them all.</summary>
    public static byte[] Encrypt(ReadOnlySpan<byte> bytes, int length, ReadOnlySpan<byte> keys) =>
        Encrypt(bytes, ComputerHash(bytes, length), length, keys);

    public static byte[] Encrypt(ReadOnlySpan<byte> bytes, int hashCode, int length, ReadOnlySpan<byte> keys)
    {
        bytes = Part(bytes, length);
        byte[] scrambled = new byte[bytes.Length + HashSize];
        BinaryPrimitives.WriteInt32LittleEndian(scrambled.AsSpan(bytes.Length), hashCode);
        Scramble(bytes, scrambled, hashCode, keys);
        return scrambled;
    }

    /// <summary>The plain bytes, or null when their hash is another: a damaged or foreign file.</summary>
    public static byte[]? Decrypt(ReadOnlySpan<byte> data, int length, ReadOnlySpan<byte> keys)
    {
        data = Part(data, length);
        if (data.Length < HashSize)
            throw new ArgumentException(
                $"Scrambled data has at least {HashSize} bytes, there are {data.Length}.", nameof(data));
        int hash = BinaryPrimitives.ReadInt32LittleEndian(data[^HashSize..]);
        byte[] plain = new byte[data.Length - HashSize];
        Scramble(data[..^HashSize], plain, hash, keys);
        return ComputerHash(plain) == hash ? plain : null;
    }

    private static ReadOnlySpan<byte> Part(ReadOnlySpan<byte> bytes, int length) =>
        length < 0 ? bytes : bytes[..length];

    private static void Scramble(ReadOnlySpan<byte> from, Span<byte> to, int hash, ReadOnlySpan<byte> keys)
    {
        uint place = (uint)(hash + CipherSettings.Current.KeyOffset);
        int key = (int)(place % (uint)keys.Length);
        for (int i = 0; i < from.Length; i++)
        {
            to[i] = (byte)(from[i] ^ hash >> (i % 4 * 8) ^ keys[key]);
            // The place wraps at 32 bits, and the key starts anew there too.
            if (++key == keys.Length | ++place == 0) key = 0;
        }
    }
}
