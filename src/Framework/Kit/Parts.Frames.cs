using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>A flat surface for a group of things.</summary>
    public static SceneObject Panel(params ReadOnlySpan<SceneObject?> children) =>
        Stacked("panel", "Panel", new(Look.Space.RowPad), children);

    /// <summary>Rises from the lower edge of the window; the field above stays in sight.</summary>
    public static SceneObject Sheet(params ReadOnlySpan<SceneObject?> children) =>
        Stacked("sheet", "Sheet", new(Look.Space.Edge), children);

    /// <summary>
    /// Stands in the middle over everything else, with its title and, once <see cref="Closable"/>, its close button.
    /// </summary>
    public static SceneObject Popup(string title, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject popup = Stacked("popup", "Popup", new(28, 24, 28, 40), []).Width(PopupWidth);
        popup.Holding(Head(title)).Holding(children);
        return popup.Pin(.5f, .5f).Fitted(width: false);
    }

    /// <summary>
    /// The first line of a popup or a sheet: its title, what stands beside it, and the place of the close button.
    /// </summary>
    public static SceneObject Head(string title, params ReadOnlySpan<SceneObject?> beside) =>
        Line(Look.Space.Gap, Title(title).Named("Title").GrowX()).Holding(beside)
            .Named("Head").Padded(new(12, 0, 0, 0)).Height(Look.Space.Touch);

    /// <summary>A question: a text, and below it the answers side by side.</summary>
    public static SceneObject Dialog(string title, string text, params ReadOnlySpan<SceneObject?> answers)
    {
        foreach (SceneObject? answer in answers) answer?.Height(104).Grow();
        return Popup(title,
            Column(0, Text(text, TextKind.Heading).Heavy(false).Center().Named("Message")).Padded(new(12, 16, 12, 16)),
            Line(Look.Space.Gap, answers).Named("Answers").Padded(new(12, 8, 12, 0)));
    }

    /// <summary>Adds the close button: in a popup's head, or above the right edge of a sheet.</summary>
    public static SceneObject Closable(this SceneObject frame, Action close)
    {
        if (frame.Find("Head") is { } head) head.Holding(Close(close));
        else frame.Holding(Close(close).Pin(1, 0, -Look.Space.Edge, -Look.Space.Touch - Look.Space.Gap));
        return frame;
    }

    /// <summary>
    /// Darkens all that lies below, and takes it from the pointer: the window's whole width,
    /// even from within its column.
    /// </summary>
    public static SceneObject Dim(params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject dim = Box(Look.Color.Dim).Named("Dim").Cover(new(-BesideColumn, 0)).Holding(children);
        dim.Get(out Image image);
        image.Hit = true;
        return dim;
    }

    public static SceneObject Row(params ReadOnlySpan<SceneObject?> children) =>
        Beside("row", "Row", Look.Space.Gap, new(Look.Space.RowPad, 6), children).Height(108);

    /// <summary>The chosen one of several rows.</summary>
    public static SceneObject RowOn(params ReadOnlySpan<SceneObject?> children) =>
        Beside("row_on", "Row", Look.Space.Gap, new(Look.Space.RowPad, 6), children).Height(108);

    /// <summary>A dark hollow: for fields, pictures, places that wait for something.</summary>
    public static SceneObject Well(params ReadOnlySpan<SceneObject?> children) =>
        Beside("well", "Well", Look.Space.Gap, new(Look.Space.RowPad, 6), children);

    /// <summary>Carries whatever floats on the battle.</summary>
    public static SceneObject Chip(params ReadOnlySpan<SceneObject?> children) =>
        Beside("chip", "Chip", 10, new(6, 0, 22, 0), children).Height(68);

    /// <summary>A chip in a colour that no night has: one that comes and goes isn't taken for a part of it.</summary>
    public static SceneObject Raised(this SceneObject chip) => chip.With<Image>(i => i.Sprite = Frame("panel"));

    public static SceneObject ToastFrame(string text, TextKind kind = TextKind.Heading) =>
        Beside("toast", "Toast", 0, new(38, 0), Text(text, kind).Center()).Aligned(.5f, .5f).Height(84).AtLeast(420);

    public static SceneObject Tag(string text) => Tag("tag", text, Look.Color.TextMain);

    public static SceneObject TagGold(string text) => Tag("tag_gold", text, Look.Color.TextOnGold);

    /// <summary>A small mark with a letter or two, in any colour: a grade, a rank.</summary>
    public static SceneObject Tag(string text, Color color)
    {
        SceneObject tag = Tag("tag_gold", text, Look.Color.Ink);
        tag.Get<Image>()!.Paint = color;
        return tag;
    }

    private static SceneObject Tag(string frame, string text, Color color) =>
        Beside(frame, "Tag", 0, new(14, 0, 14, 2), Text(text, TextKind.Small, color).Heavy().Center().Unbroken())
            .Height(46);

    /// <summary>More than any window has beside its column.</summary>
    public const float BesideColumn = 16000;

    private const float PopupWidth = 984;

    private static SceneObject Stacked(string frame, string name, Margins margins, ReadOnlySpan<SceneObject?> children)
    {
        SceneObject part = Framed(frame, name, children);
        part.Add<VerticalLayout>(l =>
        {
            l.Spacing = Look.Space.Gap;
            l.Margins = margins;
        });
        return part;
    }

    private static SceneObject Beside(
        string frame, string name, float gap, Margins margins, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject part = Framed(frame, name, children);
        part.Add<HorizontalLayout>(l =>
        {
            l.Spacing = gap;
            l.Margins = margins;
            l.Fill = false;
            l.Align = new(0, .5f);
        });
        return part;
    }
}
