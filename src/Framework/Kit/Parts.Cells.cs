using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    public const float CellSize = 158;

    private const float CellFrame = 160, FlowWidth = 928;

    /// <summary>Item cells in rows that fill the width.</summary>
    public static SceneObject Items(int columns, float size, params ReadOnlySpan<SceneObject?> cells)
    {
        SceneObject grid = New("Items").Holding(cells);
        grid.Add<GridLayout>(g =>
        {
            g.Columns = columns;
            g.Cell = new(size);
            g.Spacing = new(Look.Space.Gap);
            g.Spread = true;
        });
        return grid;
    }

    /// <summary>Item cells in centred rows, as many in each as a popup has room for.</summary>
    public static SceneObject Flow(float size, params ReadOnlySpan<SceneObject?> cells)
    {
        SceneObject flow = New("Items").Holding(cells);
        float gap = Look.Space.Gap;
        flow.Add<FlowLayout>(f =>
        {
            f.Side = size;
            f.Spacing = gap;
            f.Columns = (int)((FlowWidth + gap) / (size + gap));
        });
        return flow;
    }

    /// <summary>Makes a cell, or a part with a cell in it, a toggle: the chosen one has the cream rim.</summary>
    public static SceneObject Choosable(this SceneObject part, Action<bool>? changed = null, ToggleGroup? group = null)
    {
        part.Get(out ItemCell cell);
        if (part.Get<Graphic>() is null) part.Add<HitArea>();
        part.Add<TapLook>();
        part.Add<FocusRim>();
        Toggle toggle = part.Add<ToggleInteractable>(t =>
        {
            t.Sound = PartSound.OfUse("");
            t.ShownOn = cell.Rim;
            t.Group = group;
        });
        if (changed != null) toggle.Changed.Bind(changed);
        return part;
    }

    /// <summary>
    /// A picture with round corners that fills its place; it can be changed through its <see cref="RoundPicture"/>.
    /// </summary>
    public static SceneObject Thumb(Sprite? picture, float? radius = null)
    {
        SceneObject thumb = New("Thumb");
        thumb.Add<RoundPicture>(p =>
        {
            p.Sprite = picture;
            p.Radius = radius ?? Look.Radius.Row;
            p.Hit = false;
        });
        return thumb;
    }

    /// <summary>
    /// The band that opens a popup or page: a picture, dimmed so that what stands on it can be read, or a dark hollow.
    /// </summary>
    public static SceneObject Strip(Sprite? picture, float height, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject thumb = Thumb(picture, Look.Radius.Button).Cover();
        if (children.Length > 0) thumb.Get<Graphic>()!.Paint = Look.Color.Night0.WithAlpha(.45f);
        return Well(thumb).Named("Strip").Holding(children).Padded(new(Look.Space.Edge)).Height(height);
    }

    /// <summary>An item in its cell; what it shows can be changed later through its <see cref="ItemCell"/>.</summary>
    public static SceneObject Cell(int grade, string? icon = null, string level = "",
        string count = "", string tag = "", bool owned = true, float size = CellSize)
    {
        float scale = size / CellFrame, text = MathF.Max(1, scale);
        SceneObject picture = Icon("lock", size * .74f).Pin(.5f, .48f),
            closed = Icon("lock", size * .36f).Pin(.5f, .48f).Named("Lock").Hidden();
        SceneObject low = Text(level, TextKind.Small).Heavy().Halo().Unbroken()
            .Pin(0, 1, 12 * text, -12 * scale).Fitted().Named("Level");
        SceneObject high = Text(count, TextKind.Small).Heavy().Halo().Unbroken()
            .Right().Pin(1, 1, -12 * text, -12 * scale).Fitted().Named("Count");
        SceneObject rank = Text("", TextKind.Small).Heavy().Halo().Unbroken().Right()
            .Pin(1, 0, -12 * text, -ItemCell.GradeHeight).Fitted().Named("Grade");
        high.Get<LayoutItem>()!.MaxWidth = size - 12 * text;
        // Narrow, so that it leaves the marks of the grade in sight.
        SceneObject mark = TagGold(tag).Padded(new(Look.Space.Tight, 0, Look.Space.Tight, 2)).Height(36)
                .Pin(1, 0, -8 * scale, -8 * scale).Fitted(height: false),
            rim = Framed("cell_select", "Rim").Cover(new(-6)).Hidden();
        SceneObject cell = Framed("cell_empty", "Cell", picture, closed, low, high, rank, rim, mark).Size(size);
        foreach (Image image in cell.GetAllBelow<Image>(inactive: true)) image.Hit = image.Object == cell;
        cell.Get<Image>()!.FrameScale = scale;
        ItemCell item = cell.Add(new ItemCell
        {
            Frame = cell.Get<Image>()!,
            Picture = picture.Get<Image>()!,
            LevelText = low.Get<Label>()!,
            CountText = high.Get<Label>()!,
            GradeText = rank.Get<Label>()!,
            TagPart = mark,
            Lock = closed,
            Rim = rim,
        });
        item.Grade = grade;
        item.Icon = icon;
        item.Tag = tag;
        item.Owned = owned;
        return cell;
    }
}
