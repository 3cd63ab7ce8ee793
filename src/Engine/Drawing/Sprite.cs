using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A picture inside a texture, as the interface and the world show it.</summary>
/// <param name="Uv">Its part of the texture, 0 to 1 from the upper left corner.</param>
/// <param name="Size">Pixels at the reference size, whatever the texture's own scale.</param>
/// <param name="Pivot">0 to 1 from the lower left corner.</param>
/// <param name="Border">The frame that keeps its thickness when stretched: top, right, bottom, left in pixels of <paramref name="Size"/>.</param>
public sealed record Sprite(Texture Texture, Rect Uv, Vector2 Size, Vector2 Pivot, Vector4 Border = default, string Name = "")
{
    public static readonly Vector2 Middle = new(.5f, .5f);

    public Sprite(Texture texture, string name = "") : this(texture, new(0, 0, 1, 1), new(texture.Width, texture.Height), Middle, default, name) { }
}
