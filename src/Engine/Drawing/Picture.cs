using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Pixels in memory: red, green, blue, alpha, colour already multiplied by alpha, uppermost row first.
/// </summary>
public sealed record Picture(int Width, int Height, byte[] Pixels)
{
    /// <summary>Reads a PNG or JPEG file's bytes; the name is for the error.</summary>
    public static Picture Decode(ReadOnlySpan<byte> file, string name) => Backend.PictureFile.Decode(file, name);

    public void SavePng(string path) => Backend.PictureFile.SavePng(this, path);

    /// <summary>A copy of half the size, in which each pixel is the middle of four.</summary>
    // PERF: it has much to do before the runtime finds out by itself.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height)
    {
        // Two of the four colours at a time, each in 16 bits.
        const uint pair = 0x00FF00FF, half = 0x00020002;
        int columns = width / 2, rows = height / 2;
        var result = new byte[columns * rows * 4];
        ReadOnlySpan<uint> from = MemoryMarshal.Cast<byte, uint>(pixels);
        Span<uint> to = MemoryMarshal.Cast<byte, uint>(result.AsSpan());
        for (int y = 0; y < rows; y++)
        {
            ReadOnlySpan<uint> upper = from.Slice(y * 2 * width, width), lower = from.Slice((y * 2 + 1) * width, width);
            for (int x = 0; x < columns; x++)
            {
                uint a = upper[x * 2], b = upper[x * 2 + 1], c = lower[x * 2], d = lower[x * 2 + 1];
                uint even = (a & pair) + (b & pair) + (c & pair) + (d & pair) + half,
                    odd = (a >> 8 & pair) + (b >> 8 & pair) + (c >> 8 & pair) + (d >> 8 & pair) + half;
                to[y * columns + x] = even >> 2 & pair | (odd >> 2 & pair) << 8;
            }
        }
        return result;
    }

    public (byte R, byte G, byte B, byte A) this[int x, int y]
    {
        get
        {
            int i = (y * Width + x) * 4;
            return (Pixels[i], Pixels[i + 1], Pixels[i + 2], Pixels[i + 3]);
        }
    }
}
