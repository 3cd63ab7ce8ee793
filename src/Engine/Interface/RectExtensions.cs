using System.Numerics;

namespace Engine;

public static class RectExtensions
{
    /// <summary>Covers the parent, with margins inside its edges.</summary>
    public static void Fill(this RectTransform rect, Margins margins = default)
    {
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new(margins.Left, margins.Bottom);
        rect.OffsetMax = new(-margins.Right, -margins.Top);
    }
}
