using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>Turns the pictures of notices into PNG files: the server hands them out, for they change without the program.</summary>
public sealed class NoticeStep : IStep
{
    public IEnumerable<Product> Plan(Source source) =>
        source.Below("look/notices/", ".svg").Select(f => new Product("notice " + f.Path, [f], output => Make(f, output)));

    private static void Make(SourceFile file, Output output)
    {
        Drawing drawing = DrawingReader.Read(file);
        using var surface = SKSurface.Create(new SKImageInfo((int)drawing.Width, (int)drawing.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Painter.Paint(surface.Canvas, drawing);
        using SKImage image = surface.Snapshot();
        using SKPixmap pixels = image.PeekPixels();
        using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4)) ?? throw new FaultException(file, 1, "The picture can't be written as PNG.");
        string path = $"notices/{Path.GetFileNameWithoutExtension(file.Path)}.png";
        using (FileStream to = output.Create(path)) png.SaveTo(to);
        output.AddFile(file.Key, path);
    }
}
