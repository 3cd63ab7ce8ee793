using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Shows a sprite in the world, its pivot on the object's place.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>None: nothing is drawn.</summary>
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Pixels of the sprite that make one unit of the world.</summary>
    public float PixelsPerUnit { get; set; } = 70;

    /// <summary>See <see cref="Vertex.Flash"/>.</summary>
    public uint Flash { get; set; }

    /// <summary>See <see cref="VertexEffect"/>.</summary>
    public uint Effect { get; set; }

    public override void Draw(DrawList list)
    {
        if (Sprite == null) return;
        Vector2 size = Sprite.Size / PixelsPerUnit * new Vector2(FlipX ? -1 : 1, FlipY ? -1 : 1);
        list.Quad(SharedMaterial, Sprite.Texture, new(-size * Sprite.Pivot, size), Sprite.Uv, Color, Flash, Effect);
    }
}
