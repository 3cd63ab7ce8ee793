using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>A word beside something in the world.</summary>
public sealed class Sign : Renderer
{
    private readonly TextLayout layout = new();

    public string Text { get; set; } = "";

    /// <summary>Its upper left corner in px from the object, y up.</summary>
    public Vector2 At { get; set; }

    public override void Draw(DrawList list)
    {
        layout.Set(Text, Letters.Style(TextKind.Heading) with { Color = Look.Color.Ink });
        list.Push(PictureSpace.ToWorld);
        list.Text(layout, At, Color.White);
        list.Pop();
    }
}
