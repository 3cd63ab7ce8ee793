using System.Numerics;
using Brix;

namespace Engine;

public enum WindowShape { Tall, Middle, Wide }

/// <summary>
/// How a picture drawn for one tall screen fits a window of any shape: the scale, and where its column stands.
/// </summary>
/// <param name="WideWidth">What column and scene need beside each other, at least.</param>
/// <param name="WideFrom">From this shape on they have it without getting much smaller.</param>
public sealed record WindowFit(
    float Width = 1080, float Height = 1920, float WideWidth = 2090, float WideHeight = 1742, float WideFrom = .95f)
{
    /// <summary>
    /// A window that is a little too broad costs the scene some height, or slivers would be left at the sides.
    /// </summary>
    private const float LeastHeight = .97f;

    public WindowShape ShapeOf(Vector2 window)
    {
        float aspect = window.X / window.Y;
        return aspect >= WideFrom ? WindowShape.Wide
            : aspect > Width / (Height * LeastHeight) ? WindowShape.Middle
            : WindowShape.Tall;
    }

    /// <summary>Pixels of the window for one reference pixel.</summary>
    public float Scale(Vector2 window) => ShapeOf(window) switch
    {
        WindowShape.Tall => window.X / Width,
        WindowShape.Middle => window.Y / Height,
        _ => MathF.Min(window.X / WideWidth, window.Y / WideHeight),
    };

    /// <summary>
    /// Where sheets and tabs stand, in reference pixels from the lower left corner: everywhere, in the
    /// middle, or at the right.
    /// </summary>
    public Rect Column(Vector2 window)
    {
        Vector2 size = window / Scale(window);
        float left = ShapeOf(window) switch
        {
            WindowShape.Tall => 0,
            WindowShape.Middle => (size.X - Width) / 2,
            _ => size.X - Width,
        };
        return new(left, 0, Width, size.Y);
    }

    /// <summary>
    /// What is left for the scene: in a wide window the part beside the column, else the whole window.
    /// </summary>
    public Rect Scene(Vector2 window)
    {
        Vector2 size = window / Scale(window);
        return new(0, 0, ShapeOf(window) == WindowShape.Wide ? size.X - Width : size.X, size.Y);
    }
}
