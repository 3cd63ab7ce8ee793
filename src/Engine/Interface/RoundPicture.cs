using Brix;

namespace Engine;

/// <summary>
/// A picture that fills its place without being stretched: what is too much is cut off, and the corners are round.
/// </summary>
public class RoundPicture : Graphic
{
    public Sprite? Sprite { get; set; }
    public float Radius { get; set; }

    public override void Draw(DrawList list)
    {
        Rect area = Area;
        if (Sprite is null || area.Width <= 0 || area.Height <= 0) return;
        var size = Sprite.Size * MathF.Max(area.Width / Sprite.Size.X, area.Height / Sprite.Size.Y);
        DrawRounded(list, Sprite, new(area.Center - size / 2, size));
    }

    /// <summary>Draws as much of a picture, stretched over a place, as lies within the round corners.</summary>
    protected void DrawRounded(DrawList list, Sprite sprite, Rect place)
    {
        RoundCorners strips = new(Area, Radius);
        for (int i = 0; i < strips.Count; i++) DrawPart(list, sprite, place, strips[i]);
    }

    private void DrawPart(DrawList list, Sprite sprite, Rect place, Rect part)
    {
        part = Rect.FromEdges(
            MathF.Max(part.X, place.X), MathF.Max(part.Y, place.Y),
            MathF.Min(part.XMax, place.XMax), MathF.Min(part.YMax, place.YMax));
        if (part.Width <= 0 || part.Height <= 0) return;
        list.Quad(
            Material ?? Material.Sprite, sprite.Texture, part,
            Sector.Uv(sprite, place, part), Shown, Paint.Packed, Effect);
    }
}
