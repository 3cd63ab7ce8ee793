using Engine;

namespace Brix;

/// <summary>
/// Lets the picture behind sink into the night towards the lower edge of the window, so that what
/// stands there can be read.
/// </summary>
internal sealed class Dusk : Graphic
{
    /// <summary>Wider than any window beside the column.</summary>
    private const float Beside = 4000;

    private static readonly ushort[] indices = [0, 2, 3, 0, 3, 1, 2, 4, 5, 2, 5, 3];

    private readonly Mesh mesh = new(new Vertex[6], indices);

    /// <summary>
    /// From the lower edge up to here it is all night, and from there up to the other height less and less.
    /// </summary>
    public static SceneObject Up(float dark, float clear)
    {
        SceneObject part = SceneObject.Loose("Dusk", rect: true);
        RectTransform rect = part.Rect!;
        rect.AnchorMin = new(0, 0);
        rect.AnchorMax = new(1, 0);
        rect.OffsetMin = new(-Beside, 0);
        rect.OffsetMax = new(Beside, clear);
        part.Add(new LayoutItem { Ignored = true });
        part.Add(new Dusk { Hit = false, Color = Kit.Look.Color.Night0, Dark = dark });
        return part;
    }

    private float Dark { get; set; }

    public override void Draw(DrawList list)
    {
        // A wide window has its picture beside the column.
        if (new WindowFit().ShapeOf(new(Screen.Width, Screen.Height)) == WindowShape.Wide) return;
        Rect area = Area;
        for (int i = 0; i < mesh.Vertices.Length; i++)
        {
            float y = i < 2 ? area.Y : i < 4 ? area.Y + Dark : area.YMax;
            mesh.Vertices[i] =
                new() { Position = new(i % 2 == 0 ? area.X : area.XMax, y, 0), Color = i < 4 ? Shown.Packed : 0 };
        }
        list.Mesh(Material ?? Material.Sprite, Graphics.White, mesh, Color.White);
    }
}
