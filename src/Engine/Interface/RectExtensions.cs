using System.Numerics;

namespace Engine;

public static class RectExtensions
{
    /// <summary>Covers the parent, with margins inside its edges.</summary>
    public static void Fill(this RectTransform rect, Margins margins = default)
    {
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new(margins.Left, margins.Bottom), new(-margins.Right, -margins.Top));
    }
}
