using Brix;

namespace Engine;

/// <summary>A picture that fills its place without being stretched: what is too much is cut off, and the corners are round.</summary>
public sealed class RoundPicture : Graphic
{
    private const float Slice = 1;

    public Sprite? Sprite { get; set; }
    public float Radius { get; set; }

    public override void Draw(DrawList list)
    {
        Rect area = Area;
        if (Sprite is null || area.Width <= 0 || area.Height <= 0) return;
        float radius = MathF.Floor(MathF.Min(Radius, MathF.Min(area.Width, area.Height) / 2));
        DrawPart(list, Sprite, area, new(area.X, area.Y + radius, area.Width, area.Height - 2 * radius));
        for (float y = 0; y < radius; y += Slice)
        {
            float rise = radius - y - Slice / 2, inset = radius - MathF.Sqrt(radius * radius - rise * rise);
            DrawPart(list, Sprite, area, new(area.X + inset, area.Y + y, area.Width - 2 * inset, Slice));
            DrawPart(list, Sprite, area, new(area.X + inset, area.YMax - y - Slice, area.Width - 2 * inset, Slice));
        }
    }

    private void DrawPart(DrawList list, Sprite sprite, Rect area, Rect part)
    {
        var size = sprite.Size * MathF.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        list.Quad(Material ?? Material.Sprite, sprite.Texture, part, Sector.Uv(sprite, new(area.Center - size / 2, size), part),
            Shown, Paint.Packed, Effect);
    }
}
