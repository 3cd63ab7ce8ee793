using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A page of pictures, unpacked on another thread ahead of need: the larger part of a start's time that needs no window.
/// </summary>
internal sealed unsafe class PagePixels : IDisposable
{
    // Memory of its own, given back at once: the collector would keep it for long.
    private readonly byte* pixels;

    private PagePixels(Stream file)
    {
        (Width, Height) = ReadSize(file);
        pixels = (byte*)NativeMemory.Alloc((nuint)Width * (nuint)Height, 4);
        try
        {
            using var zip = new ZLibStream(file, CompressionMode.Decompress);
            zip.ReadExactly(All);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public int Width { get; }
    public int Height { get; }
    public ReadOnlySpan<byte> Pixels => All;

    private Span<byte> All => new(pixels, Width * Height * 4);

    public static PagePixels Read(string path)
    {
        using FileStream file = File.OpenRead(path);
        return new(file);
    }

    /// <summary>A page's file begins with its width and height as 32-bit numbers; the pixels follow as a zlib stream.</summary>
    public static (int Width, int Height) ReadSize(Stream file)
    {
        Span<byte> head = stackalloc byte[8];
        file.ReadExactly(head);
        int width = BinaryPrimitives.ReadInt32LittleEndian(head), height = BinaryPrimitives.ReadInt32LittleEndian(head[4..]);
        return width is > 0 and <= 16384 && height is > 0 and <= 16384 ? (width, height) : throw new InvalidDataException($"A page can't be {width} x {height}.");
    }

    public void Dispose() => NativeMemory.Free(pixels);
}
