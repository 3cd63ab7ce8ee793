/*
 * Writes an Int128 as bytes or text and reads it back; both readers end in ParseArray, which
 * checks the length.
 */
using System.Buffers.Binary;

namespace Brix;

/// <summary>The stored forms of a 128-bit integer: 16 little-endian bytes, plain or as Base64.</summary>
public static class Int128Extensions
{
    extension(Int128 value)
    {
        // The cast keeps the bit pattern, so negative values survive it.
        public string ToBase64() => ((UInt128)value).ToBase64();

        public static Int128 ParseBase64(string text) => ParseArray(Convert.FromBase64String(text));

        public byte[] ToArray()
        {
            byte[] bytes = new byte[16];
            BinaryPrimitives.WriteInt128LittleEndian(bytes, value);
            return bytes;
        }

        // Bytes after the sixteenth are ignored.
        public static Int128 ParseArray(ReadOnlySpan<byte> bytes) => bytes.Length >= 16
            ? BinaryPrimitives.ReadInt128LittleEndian(bytes)
            : throw new ArgumentException($"An Int128 needs 16 bytes, there are {bytes.Length}.", nameof(bytes));
    }
}
