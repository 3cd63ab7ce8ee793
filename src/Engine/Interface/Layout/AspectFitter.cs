using System.Numerics;
using Brix;

namespace Engine;

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>Keeps its element's width to height at one ratio.</summary>
public class AspectFitter : Component, ILayout
{
    public AspectMode Mode { get; set; }

    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set; } = 1;

    public void Fit(int axis)
    {
        if (axis == 1) Apply();
    }

    /// <summary>Sets the size. Both sides of the parent are known by then.</summary>
    protected virtual void Apply()
    {
        RectTransform rect = Object.Rect!;
        if (Mode == AspectMode.None || !(Ratio > 0)) return;
        if (Mode == AspectMode.WidthControlsHeight) rect.SetSize(1, rect.Rect.Width / Ratio);
        else if (Mode == AspectMode.HeightControlsWidth) rect.SetSize(0, rect.Rect.Height * Ratio);
        else if (Object.Parent?.Rect is { } parent)
        {
            Rect room = parent.Rect;
            bool byWidth = room.Width / room.Height > Ratio == (Mode == AspectMode.EnvelopeParent);
            rect.AnchorMin = Vector2.Zero;
            rect.AnchorMax = Vector2.One;
            rect.AnchoredPosition = Vector2.Zero;
            rect.SetSize(0, byWidth ? room.Width : room.Height * Ratio);
            rect.SetSize(1, byWidth ? room.Width / Ratio : room.Height);
        }
    }
}
