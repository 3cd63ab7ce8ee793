using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The file of an atlas page, read from its first row to its last: width and height as 32-bit numbers, then the pixels as a zlib stream.</summary>
internal sealed unsafe class PageFile : IDisposable
{
    private const int LongestSide = 16384;

    private readonly ZLibStream zip;
    private byte[] rows = [];
    private byte* unpacked;
    private int next;

    /// <exception cref="InvalidDataException">It is no such file.</exception>
    public PageFile(string path)
    {
        FileStream file = File.OpenRead(path);
        zip = new(file, CompressionMode.Decompress);
        try
        {
            Span<byte> head = stackalloc byte[8];
            file.ReadExactly(head);
            (Width, Height) = (BinaryPrimitives.ReadInt32LittleEndian(head), BinaryPrimitives.ReadInt32LittleEndian(head[4..]));
            if (Width is <= 0 or > LongestSide || Height is <= 0 or > LongestSide)
                throw new InvalidDataException($"A page can't be {Width} x {Height}.");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Unpacks everything now, so that the rows need only be handed out. It takes much memory, and gives it back at once when disposed.</summary>
    public PageFile Unpack()
    {
        int size = Width * Height * 4;
        unpacked = (byte*)NativeMemory.Alloc((nuint)size);
        zip.ReadExactly(new Span<byte>(unpacked, size));
        return this;
    }

    /// <summary>The next rows; they are good until more are read.</summary>
    public ReadOnlySpan<byte> Read(int count)
    {
        int size = Width * count * 4;
        if (unpacked != null)
        {
            next += size;
            return new(unpacked + next - size, size);
        }
        // PERF: room for a few rows only, for fresh memory for a whole page costs more time than unpacking it.
        if (rows.Length < size) rows = new byte[size];
        zip.ReadExactly(rows.AsSpan(0, size));
        return rows.AsSpan(0, size);
    }

    public void Dispose()
    {
        zip.Dispose();
        NativeMemory.Free(unpacked);
        unpacked = null;
        GC.SuppressFinalize(this);
    }

    ~PageFile() => NativeMemory.Free(unpacked);
}
