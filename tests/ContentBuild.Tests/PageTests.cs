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
