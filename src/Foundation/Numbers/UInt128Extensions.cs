using System.Buffers.Binary;

namespace Brix;

/// <summary>The stored form of an unsigned 128-bit integer: its 16 little-endian bytes as Base64.</summary>
public static class UInt128Extensions
{
    extension(UInt128 value)
    {
        public string ToBase64()
        {
            Span<byte> bytes = stackalloc byte[16];
            BinaryPrimitives.WriteUInt128LittleEndian(bytes, value);
            return Convert.ToBase64String(bytes);
        }

        public static UInt128 ParseBase64(string text) => (UInt128)Int128.ParseBase64(text);
    }
}
