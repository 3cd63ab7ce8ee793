using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>
/// Makes the icons that the program's own file bears on Windows and macOS. They are for the build, not for the game.
/// </summary>
public sealed class IconStep : IStep
{
    private const string Folder = "program/";

    private static readonly int[] windowsSizes = [16, 24, 32, 48, 64, 128, 256];

    private static readonly (string Kind, int Size)[] macSizes =
        [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    public IEnumerable<Product> Plan(Source source) =>
        source.Below("look/title/", "app_icon.svg")
            .Select(f => new Product("icons " + f.Path, [f], output => Make(f, output)));

    private static void Make(SourceFile file, Output output)
    {
        Drawing drawing = DrawingReader.Read(file);
        using (FileStream windows = output.Create(Folder + "icon.ico"))
            WriteWindows(windows, [.. windowsSizes.Select(size => (size, Picture(drawing, size)))]);
        using (FileStream mac = output.Create(Folder + "icon.icns"))
            WriteMac(mac, [.. macSizes.Select(icon => (icon.Kind, Picture(drawing, icon.Size)))]);
    }

    private static byte[] Picture(Drawing drawing, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(size / drawing.Width, size / drawing.Height);
        Painter.Paint(surface.Canvas, drawing);
        using SKImage image = surface.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    /// <summary>A list of the pictures with their places in the file, then the pictures.</summary>
    private static void WriteWindows(Stream file, (int Size, byte[] Png)[] pictures)
    {
        const short icon = 1, planes = 1, bits = 32;
        const int headSize = 6, entrySize = 16;
        using var writer = new BinaryWriter(file);
        writer.Write((short)0);
        writer.Write(icon);
        writer.Write((short)pictures.Length);
        int place = headSize + entrySize * pictures.Length;
        foreach ((int size, byte[] png) in pictures)
        {
            // 256 is written as 0.
            writer.Write((byte)size);
            writer.Write((byte)size);
            writer.Write((short)0);
            writer.Write(planes);
            writer.Write(bits);
            writer.Write(png.Length);
            writer.Write(place);
            place += png.Length;
        }
        foreach ((_, byte[] png) in pictures) writer.Write(png);
    }

    /// <summary>Each picture behind its kind and its length, and all of them so too.</summary>
    private static void WriteMac(Stream file, (string Kind, byte[] Png)[] pictures)
    {
        const int headSize = 8;
        WriteHead("icns", pictures.Sum(picture => headSize + picture.Png.Length));
        foreach ((string kind, byte[] png) in pictures)
        {
            WriteHead(kind, png.Length);
            file.Write(png);
        }

        void WriteHead(string kind, int length)
        {
            Span<byte> head = stackalloc byte[headSize];
            Encoding.ASCII.GetBytes(kind, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], headSize + length);
            file.Write(head);
        }
    }
}
