using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// A bar above a figure. Its pictures lie on the figures' page, so that it costs no draw call of its own.
/// </summary>
public sealed class LifeBar
{
    public static readonly Vector2 Size = new(84, 15);
    private static readonly Color TrailColor = new(1, .95f, .86f);
    private const float Inset = 2, IconSize = 28;

    /// <summary>0 to 1.</summary>
    public float Value { get; set; } = 1;

    /// <summary>A pale fill behind the value: what was lost a moment ago.</summary>
    public float Trail { get; set; }

    /// <summary>Enemies' life is red, friends' green.</summary>
    public bool Enemy { get; set; }

    /// <summary>A fill of its own in place of those two.</summary>
    public Sprite? Fill { get; set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>Unless somebody says otherwise, a full or empty bar tells nothing and is hidden.</summary>
    public bool? Show { get; set; }

    public bool Shown => Show ?? Value is > 0 and < 1;

    /// <summary>
    /// The row of small pictures under the bar, shown even when the bar is not, until its owner falls. Empty places
    /// take no room.
    /// </summary>
    public List<Sprite?> Icons { get; } = [];

    internal void Draw(DrawList list, Vector2 top)
    {
        var area = new Rect(top - Size / 2, Size);
        if (Shown) DrawFills(list, area);
        if (Value <= 0) return;
        float x = area.X;
        foreach (Sprite? icon in Icons)
        {
            if (icon is null) continue;
            list.Sprite(icon, new Rect(x, area.Y - IconSize, IconSize, IconSize), Color.White);
            x += IconSize;
        }
    }

    private void DrawFills(DrawList list, Rect area)
    {
        Sprite fill = Fill ?? Content.Sprite(Enemy ? "world/progress_fill_coral" : "world/progress_fill_leaf");
        list.Sprite(Content.Sprite("world/progress_track"), area, Color.White);
        if (Trail > Value) list.Sprite(fill, Part(Trail), Color.White, flash: TrailColor.Packed);
        if (Value > 0) list.Sprite(fill, Part(Value), Color);

        Rect Part(float share) => new(area.X + Inset, area.Y + Inset, (Size.X - Inset * 2) * share, Size.Y - Inset * 2);
    }
}
