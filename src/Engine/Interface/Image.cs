using System.Numerics;
using Brix;

namespace Engine;

public enum FillMode { None, Right, Left, Up, Down, Clockwise, Counterclockwise }

/// <summary>
/// A sprite: whole, as a frame that keeps its corners, or shown only in part. Without a sprite it is a plain box.
/// </summary>
public class Image : Graphic, ILayoutSize
{
    public Sprite? Sprite { get; set; }

    /// <summary>Thickness of a frame's border against its drawn size; below 1 for thin bars and small cells.</summary>
    public float FrameScale { get; set; } = 1;

    /// <summary>Keeps the sprite's proportions inside the rectangle.</summary>
    public bool KeepAspect { get; set; }

    /// <summary>
    /// The direction in which the picture grows with <see cref="FillAmount"/>; round ones begin at the top.
    /// </summary>
    public FillMode Fill { get; set; }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float FillAmount { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    public float Smallest(int axis) => 0;
    public float Preferred(int axis) =>
        Sprite is null || Sprite.Border != default ? 0 : axis == 0 ? Sprite.Size.X : Sprite.Size.Y;

    public override void Draw(DrawList list)
    {
        Rect area = KeepAspect && Sprite != null ? Inside(Area, Sprite.Size) : Area;
        if (area.Width <= 0 || area.Height <= 0) return;
        if (Fill != FillMode.None && FillAmount < 1) DrawPart(list, area);
        else if (Sprite != null) list.Sprite(Sprite, area, Shown, Paint.Packed, Effect, FrameScale, Material);
        else list.Quad(Material ?? Material.Sprite, null, area, null, Shown, Paint.Packed, Effect);
    }

    internal static Rect Inside(Rect area, Vector2 size)
    {
        float scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
        Vector2 fitted = size * scale;
        return new(area.Center - fitted / 2, fitted);
    }

    private void DrawPart(DrawList list, Rect area)
    {
        if (FillAmount <= 0) return;
        if (Fill is FillMode.Clockwise or FillMode.Counterclockwise)
        {
            Sector.Draw(list, Material ?? Material.Sprite, Sprite, area,
                FillAmount, Fill == FillMode.Clockwise, Shown, Paint.Packed, Effect);
            return;
        }
        float width = Fill is FillMode.Right or FillMode.Left ? area.Width * FillAmount : area.Width;
        float height = Fill is FillMode.Up or FillMode.Down ? area.Height * FillAmount : area.Height;
        var part = new Rect(
            Fill == FillMode.Left ? area.XMax - width : area.X,
            Fill == FillMode.Down ? area.YMax - height : area.Y, width, height);
        list.Quad(
            Material ?? Material.Sprite, Sprite?.Texture, part,
            Sector.Uv(Sprite, area, part), Shown, Paint.Packed, Effect);
    }
}
