using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// A picture inside a texture, as the interface and the world show it.
/// Those of the content are read when the first of their page is drawn.
/// </summary>
/// <param name="Uv">Its part of the texture, 0 to 1 from the upper left corner.</param>
/// <param name="Size">Pixels at the reference size, whatever the texture's own scale.</param>
/// <param name="Pivot">0 to 1 from the lower left corner.</param>
/// <param name="Border">
/// The frame that keeps its thickness when stretched: top, right, bottom, left in pixels of <paramref name="Size"/>.
/// </param>
public sealed record Sprite(Rect Uv, Vector2 Size, Vector2 Pivot, Vector4 Border = default, string Name = "")
{
    public static readonly Vector2 Middle = new(.5f, .5f);

    private readonly Texture? texture;
    private readonly AtlasPage? page;

    public Sprite(Texture texture, string name = "")
        : this(new Rect(0, 0, 1, 1), new(texture.Width, texture.Height), Middle, default, name) =>
        this.texture = texture;

    internal Sprite(AtlasPage page, Rect box, Vector2 pivot, Vector4 border, string name)
        : this(new Rect(box.Position / page.Size, box.Size / page.Size), box.Size, pivot, border, name) =>
        this.page = page;

    /// <summary>Good for this frame: don't keep it.</summary>
    public Texture Texture => texture ?? page!.Texture;
}
