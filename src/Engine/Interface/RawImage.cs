using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A texture that belongs to no sprite: a render target, a downloaded picture.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part shown, 0 to 1 from the upper left corner.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);

    /// <summary>Of its corners.</summary>
    public float Radius { get; set; }

    /// <summary>
    /// A target with as many pixels as the picture has in the window: the given one, or a new one in its place.
    /// </summary>
    public RenderTarget Fitting(RenderTarget? target, string name)
    {
        Vector2 size = Area.Size * (Object.GetUp<Canvas>()?.Scale ?? 1);
        int width = Math.Max(1, (int)MathF.Round(size.X));
        int height = Math.Max(1, (int)MathF.Round(size.Y));
        if (target?.Width == width && target.Height == height) return target;
        target?.Dispose();
        return new(width, height, name);
    }

    public override void Draw(DrawList list)
    {
        Rect area = Area;
        if (area.Width <= 0 || area.Height <= 0) return;
        Vector2 share = Part.Size / area.Size;
        RoundCorners strips = new(area, Radius);
        for (int i = 0; i < strips.Count; i++)
        {
            Rect strip = strips[i];
            Vector2 corner = new(Part.X + (strip.X - area.X) * share.X, Part.Y + (area.YMax - strip.YMax) * share.Y);
            list.Quad(
                Material ?? Material.Sprite, Texture, strip,
                new(corner, strip.Size * share), Shown, Paint.Packed, Effect);
        }
    }
}
