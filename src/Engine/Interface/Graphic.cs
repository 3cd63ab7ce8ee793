using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Something an interface element shows inside its rectangle, and by which the pointer finds it.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Multiplies <see cref="Color"/> for passing effects: fades, presses.</summary>
    public Color Shade { get; set; } = Color.White;

    /// <summary>Whether the pointer hits the element or goes through it.</summary>
    public bool Hit { get; set; } = true;

    /// <summary>How far around the rectangle the pointer still hits, so that small signs are easy to touch.</summary>
    public float HitMargin { get; set; }

    /// <summary>How much of the colour is gone, 0 to 1.</summary>
    public float Grey { get; set; }

    /// <summary>A colour painted over the picture's own, in its shape; its alpha says how far.</summary>
    public Color Paint { get; set; }

    /// <summary>Replaces the shared material of pictures or text.</summary>
    public Material? Material { get; set; }

    /// <summary>The element's rectangle in its own coordinates.</summary>
    public Rect Area => Object.Rect is { } rect ? rect.Rect : default;

    protected Color Shown => Color * Shade;
    protected uint Effect => Grey > 0 ? VertexEffect.Pack(grey: Grey) : 0;

    /// <summary>Draws in the element's own coordinates.</summary>
    public abstract void Draw(DrawList list);

    /// <summary>Whether a point in the element's own coordinates hits it.</summary>
    public virtual bool Contains(Vector2 point)
    {
        Rect area = Area;
        return new Rect(area.X - HitMargin, area.Y - HitMargin, area.Width + 2 * HitMargin, area.Height + 2 * HitMargin)
            .Contains(point);
    }
}

/// <summary>Catches the pointer and draws nothing.</summary>
public sealed class HitArea : Graphic
{
    public override void Draw(DrawList list) { }
}
