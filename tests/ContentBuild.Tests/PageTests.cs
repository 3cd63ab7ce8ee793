using System.Buffers.Binary;
using System.IO.Compression;
using ContentBuild.Pictures;
using SkiaSharp;

namespace ContentBuild.Tests;

public sealed class PageTests
{
    [Fact]
    public void Colours_are_multiplied_by_alpha_and_edges_repeated()
    {
        var drawing = new Drawing(2, 2,
            [new(SKPath.ParseSvgPathData("M0 0 L2 0 L2 2 L0 2 Z"), new(new SKColor(255, 0, 0, 128)), null, 0)]);
        var page = new Page(6, 6);
        page.Draw(drawing, 2, 2, 1);

        byte[] pixels = Read(page, out int width, out int height);
        Assert.Equal((6, 6), (width, height));
        foreach ((int x, int y) in new[] { (2, 2), (3, 3), (1, 1), (4, 4) })
            Assert.Equal([128, 0, 0, 128], pixels[((y * 6 + x) * 4)..((y * 6 + x) * 4 + 4)]);
        Assert.Equal(0, pixels[3]);
    }

    [Fact]
    public void A_picture_has_its_gradients_and_lines_at_each_scale()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, """
            <svg width="8" height="8">
              <linearGradient id="g" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="8" y2="0">
                <stop offset="0" stop-color="#FF0000"/><stop offset="1" stop-color="#0000FF"/>
              </linearGradient>
              <path d="M0 0 L8 0 L8 4 L0 4 Z" fill="url(#g)"/>
              <path d="M0 4 L4 4 L4 8 L0 8 Z"/>
              <path d="M4 6 L8 6" fill="none" stroke="#00FF00" stroke-width="2"/>
            </svg>
            """);
        Drawing drawing = DrawingReader.Read(new("look/ui/test.svg", file, 0, 0));
        File.Delete(file);
        foreach (int scale in (int[])[1, 3])
        {
            var page = new Page(8 * scale + 2, 8 * scale + 2);
            page.Draw(drawing, 1, 1, scale);
            byte[] pixels = Read(page, out int width, out _);
            string seen = string.Join(' ', new[] { (0, 1), (7, 1), (1, 6), (6, 6), (6, 4) }.Select(((int X, int Y) at) =>
                Name(pixels.AsSpan(((at.Y * scale + 1) * width + at.X * scale + 1) * 4, 4))));
            Assert.Equal("red blue black green none", seen);
        }

        static string Name(ReadOnlySpan<byte> pixel) => (pixel[0] > 200, pixel[1] > 200, pixel[2] > 200, pixel[3]) switch
        {
            (true, false, false, 255) => "red",
            (false, true, false, 255) => "green",
            (false, false, true, 255) => "blue",
            (false, false, false, 255) => "black",
            (_, _, _, 0) => "none",
            _ => "mixed",
        };
    }

    private static byte[] Read(Page page, out int width, out int height)
    {
        var file = new MemoryStream();
        page.Save(file);
        byte[] head = file.ToArray()[..8];
        width = BinaryPrimitives.ReadInt32LittleEndian(head);
        height = BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(4));
        file.Position = 8;
        var pixels = new byte[width * height * 4];
        new ZLibStream(file, CompressionMode.Decompress).ReadExactly(pixels);
        return pixels;
    }
}
