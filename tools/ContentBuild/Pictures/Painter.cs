using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>Draws a picture onto a canvas.</summary>
public static class Painter
{
    public static void Paint(SKCanvas canvas, Drawing drawing)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        foreach (Shape shape in drawing.Shapes)
        {
            Paint(canvas, shape, shape.Fill, SKPaintStyle.Fill, paint);
            paint.StrokeWidth = shape.StrokeWidth;
            Paint(canvas, shape, shape.Stroke, SKPaintStyle.Stroke, paint);
        }
    }

    private static void Paint(SKCanvas canvas, Shape shape, Ink? ink, SKPaintStyle style, SKPaint paint)
    {
        if (ink is null) return;
        paint.Style = style;
        paint.Color = ink.Color;
        using SKShader? shader = ink.Gradient is { } g
            ? g.Radius > 0
                ? SKShader.CreateRadialGradient(g.From, g.Radius, g.Colors, g.Offsets, SKShaderTileMode.Clamp)
                : SKShader.CreateLinearGradient(g.From, g.To, g.Colors, g.Offsets, SKShaderTileMode.Clamp)
            : null;
        paint.Shader = shader;
        canvas.DrawPath(shape.Path, paint);
    }
}
