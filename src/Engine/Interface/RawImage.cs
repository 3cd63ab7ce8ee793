using Brix;

namespace Engine;

/// <summary>A texture that belongs to no sprite: a render target, a downloaded picture.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part shown, 0 to 1 from the upper left corner.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);

    public override void Draw(DrawList list) => list.Quad(Material ?? Material.Sprite, Texture, Area, Part, Shown, Paint.Packed, Effect);
}
