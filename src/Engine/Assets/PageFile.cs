using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// The file of an atlas page on its way into a new texture, from the first row to the last. It holds width and height
/// as 32-bit numbers, then the pixels as a zlib stream.
/// </summary>
internal sealed class PageFile : IDisposable
{
    private const int LongestSide = 16384, StripRows = 16;

    private readonly ZLibStream zip;
    private readonly Texture texture;
    private int row;

    /// <param name="make">Makes the empty texture, given its width and height.</param>
    /// <exception cref="InvalidDataException">It is no such file.</exception>
    public PageFile(string path, Func<int, int, Texture> make)
    {
        FileStream file = File.OpenRead(path);
        zip = new(file, CompressionMode.Decompress);
        try
        {
            Span<byte> head = stackalloc byte[8];
            file.ReadExactly(head);
            int width = BinaryPrimitives.ReadInt32LittleEndian(head);
            int height = BinaryPrimitives.ReadInt32LittleEndian(head[4..]);
            if (width is <= 0 or > LongestSide || height is <= 0 or > LongestSide)
                throw new InvalidDataException($"A page can't be {width} x {height}.");
            texture = make(width, height);
        }
        catch
        {
            zip.Dispose();
            throw;
        }
    }

    /// <summary>
    /// Reads about so many more bytes. With the last row it gives the texture, which is then the caller's.
    /// </summary>
    public Texture? Read(long bytes)
    {
        // PERF: room for a few rows only, for fresh memory for a whole page costs more time than unpacking it.
        byte[] room = ArrayPool<byte>.Shared.Rent(texture.Width * StripRows * 4);
        while (row < texture.Height && bytes > 0)
        {
            int rows = Math.Min(StripRows, texture.Height - row);
            Span<byte> strip = room.AsSpan(0, texture.Width * rows * 4);
            zip.ReadExactly(strip);
            texture.Update(0, row, texture.Width, rows, strip);
            row += rows;
            bytes -= strip.Length;
        }
        ArrayPool<byte>.Shared.Return(room);
        return row == texture.Height ? texture : null;
    }

    public void Dispose()
    {
        zip.Dispose();
        if (row < texture.Height) texture.Dispose();
    }
}
