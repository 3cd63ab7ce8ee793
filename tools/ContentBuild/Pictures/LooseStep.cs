using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>
/// Makes PNG files of the pictures that stand in no atlas: notices, which the server hands out, and the window's icon.
/// </summary>
public sealed class LooseStep : IStep
{
    public IEnumerable<Product> Plan(Source source) =>
        source.Below("look/notices/", ".svg").Concat(source.Below("look/title/", "app_icon.svg"))
            .Select(f => new Product("picture " + f.Path, [f], output => Make(f, output)));

    private static void Make(SourceFile file, Output output)
    {
        Drawing drawing = DrawingReader.Read(file);
        using var surface = SKSurface.Create(
            new SKImageInfo((int)drawing.Width, (int)drawing.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Painter.Paint(surface.Canvas, drawing);
        using SKImage image = surface.Snapshot();
        using SKPixmap pixels = image.PeekPixels();
        using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4))
            ?? throw new FaultException(file, 1, "The picture can't be written as PNG.");
        string path = Path.ChangeExtension(file.Path["look/".Length..], ".png");
        using (FileStream to = output.Create(path)) png.SaveTo(to);
        output.AddFile(file.Key, path);
    }
}
