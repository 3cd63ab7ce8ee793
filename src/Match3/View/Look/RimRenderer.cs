using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>The rim that marks a chosen cell of the interface, around cells of the board.</summary>
public sealed class RimRenderer : Renderer
{
    /// <summary>The board's own border covers the edge of the outer cells.</summary>
    private const float Covered = .05f;

    private readonly Sprite rim = Content.Sprite("look/ui/cell_select");

    /// <summary>In cells, around the object's place.</summary>
    public Vector2 Size { get; set; } = Vector2.One;
    public Color Color { get; set; } = Color.White;

    public override void Draw(DrawList list)
    {
        Vector2 seen = Size - new Vector2(2 * Covered);
        list.Sprite(rim, new Rect(-seen / 2, seen), Color, borderScale: 1 / BoardLook.CellPixels);
    }
}
