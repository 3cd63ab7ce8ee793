using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A bar above a figure. Its pictures lie on the figures' page, so that it costs no draw call of its own.</summary>
public sealed class LifeBar
{
    private static readonly Vector2 Size = new(84, 15);
    private const float Inset = 2;

    /// <summary>0 to 1.</summary>
    public float Value { get; set; } = 1;

    /// <summary>Enemies' life is red, friends' green.</summary>
    public bool Enemy { get; set; }

    /// <summary>A full bar tells nothing and is hidden.</summary>
    public bool Shown => Value is > 0 and < 1;

    internal void Draw(DrawList list, Vector2 top)
    {
        if (!Shown) return;
        var area = new Rect(top - Size / 2, Size);
        list.Sprite(Content.Sprite("world/progress_track"), area, Color.White);
        var fill = new Rect(area.X + Inset, area.Y + Inset, (Size.X - Inset * 2) * Value, Size.Y - Inset * 2);
        list.Sprite(Content.Sprite(Enemy ? "world/progress_fill_coral" : "world/progress_fill_leaf"), fill, Color.White);
    }
}
