using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    private const float CellSize = 158, CellFrame = 160;

    /// <summary>Item cells in rows that fill the width.</summary>
    public static SceneObject Items(int columns, float size, params ReadOnlySpan<SceneObject?> cells)
    {
        SceneObject grid = New("Items").Holding(cells);
        grid.Add<GridLayout>(g => (g.Columns, g.Cell, g.Spacing, g.Spread) = (columns, new(size), new(Look.Space.Gap), true));
        return grid;
    }

    /// <summary>An item in its cell; what it shows can be changed later through its <see cref="ItemCell"/>.</summary>
    public static SceneObject Cell(int grade, string? icon = null, string level = "", string count = "", string tag = "", bool owned = true, float size = CellSize)
    {
        float scale = size / CellFrame, text = MathF.Max(1, scale);
        SceneObject picture = Icon("lock", size * .74f).Pin(.5f, .48f), closed = Icon("lock", size * .36f).Pin(.5f, .48f).Named("Lock").Hidden();
        SceneObject low = Text(level, TextKind.Small).Heavy().Halo().Unbroken().Pin(0, 1, 12 * text, -12 * scale).Fitted().Named("Level");
        SceneObject high = Text(count, TextKind.Small).Heavy().Halo().Unbroken().Right().Pin(1, 1, -12 * text, -12 * scale).Fitted().Named("Count");
        SceneObject mark = TagGold(tag).Height(36).Pin(1, 0, -8 * scale, 8 * scale).Fitted(height: false), rim = Framed("cell_select", "Rim").Cover(new(-6)).Hidden();
        SceneObject cell = Framed("cell_empty", "Cell", picture, closed, low, high, rim, mark).Size(size);
        foreach (Image image in cell.GetAllBelow<Image>(inactive: true)) image.Hit = image.Object == cell;
        cell.Get<Image>()!.FrameScale = scale;
        ItemCell item = cell.Add<ItemCell>(c =>
        {
            (c.Frame, c.Picture, c.LevelText, c.CountText) = (cell.Get<Image>()!, picture.Get<Image>()!, low.Get<Label>()!, high.Get<Label>()!);
            (c.TagPart, c.Lock, c.Rim) = (mark, closed, rim);
        });
        (item.Grade, item.Icon, item.Tag, item.Owned) = (grade, icon, tag, owned);
        return cell;
    }
}
