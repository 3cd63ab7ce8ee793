using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Keeps a child of a canvas on a part of the window that moves.</summary>
public sealed class WindowArea : Component
{
    /// <summary>In pixels of the window, from its lower left corner.</summary>
    public Func<Rect>? Area { get; set; }

    protected override void OnLateFrame(float delta)
    {
        if (Area?.Invoke() is not { } area) return;
        RectTransform rect = Object.Rect!;
        Vector2 window = new(Screen.Width, Screen.Height);
        rect.AnchorMin = new Vector2(area.X, area.Y) / window;
        rect.AnchorMax = new Vector2(area.XMax, area.YMax) / window;
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
    }
}
