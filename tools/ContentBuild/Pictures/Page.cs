using System.IO.Compression;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>The pixels of one atlas page: red, green, blue, alpha, colours multiplied by alpha.</summary>
public sealed class Page(int width, int height)
{
    private readonly byte[] pixels = new byte[width * height * 4];

    /// <summary>Pictures may be drawn side by side by several threads: each touches only its own box.</summary>
    public unsafe void Draw(Drawing drawing, int x, int y, float scale)
    {
        int boxWidth = (int)MathF.Ceiling(drawing.Width * scale),
            boxHeight = (int)MathF.Ceiling(drawing.Height * scale);
        fixed (byte* start = &pixels[(y * width + x) * 4])
        {
            var info = new SKImageInfo(boxWidth, boxHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
            using SKSurface surface = SKSurface.Create(info, (nint)start, width * 4);
            surface.Canvas.Scale(scale);
            Painter.Paint(surface.Canvas, drawing);
        }
        bool wholeWidth = drawing.Width * scale == boxWidth, wholeHeight = drawing.Height * scale == boxHeight;
        Extend(x, y, boxWidth, boxHeight, wholeWidth, wholeHeight);
    }

    public void FillWhite(int x, int y, int size)
    {
        for (int row = y; row < y + size; row++) pixels.AsSpan((row * width + x) * 4, size * 4).Fill(255);
    }

    /// <summary>
    /// Repeats the edge by one pixel, so that pictures that fill their box can be stretched without a seam.
    /// </summary>
    private void Extend(int x, int y, int boxWidth, int boxHeight, bool sides, bool ends)
    {
        Span<uint> all = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        if (sides)
            for (int row = y; row < y + boxHeight; row++)
            {
                int at = row * width + x;
                all[at - 1] = all[at];
                all[at + boxWidth] = all[at + boxWidth - 1];
            }
        if (!ends) return;
        all.Slice(y * width + x - 1, boxWidth + 2).CopyTo(all[((y - 1) * width + x - 1)..]);
        all.Slice((y + boxHeight - 1) * width + x - 1, boxWidth + 2).CopyTo(all[((y + boxHeight) * width + x - 1)..]);
    }

    /// <summary>
    /// Width and height as 32-bit numbers, then the pixels as one zlib stream.
    /// Packed well, it also unpacks much faster.
    /// </summary>
    public void Save(Stream to)
    {
        to.Write(MemoryMarshal.AsBytes<int>([width, height]));
        using var zip = new ZLibStream(to, CompressionLevel.Optimal, leaveOpen: true);
        zip.Write(pixels);
    }
}
