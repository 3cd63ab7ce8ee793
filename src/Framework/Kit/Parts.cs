using Engine;

namespace Brix.Kit;

/// <summary>
/// The parts that every screen is made of. A screen is one nested expression with the shape of its picture:
/// <code>
/// Popup("알림",
///     Heading("게임을 끝낼까요?").Center(),
///     Line(16,
///         Secondary("아니요", Close).Grow(),
///         Primary("예", Quit).Grow()))
/// </code>
/// Parts belong to no scene until the outermost one is given a parent, so nothing runs before the screen is complete.
/// Measures and colours come from <see cref="Look"/>.
/// </summary>
public static partial class Parts
{
    /// <summary>
    /// A canvas over the whole window, scaled by the look's rules for its shape. Give it a parent, or use it as a root.
    /// </summary>
    public static SceneObject Surface(string name, int order = 0, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject surface = New(name).Holding(children);
        surface.Add<WindowScaler>(s => s.Fit = Look.Reference.Fit);
        surface.Add<Canvas>(c => c.SortingOrder = order);
        return surface;
    }

    /// <summary>Children below one another, each as wide as the column.</summary>
    public static SceneObject Column(float gap, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject column = New("Column").Holding(children);
        column.Add<VerticalLayout>(l => l.Spacing = gap);
        return column;
    }

    /// <summary>Children side by side, each as high as it likes, on one middle line.</summary>
    public static SceneObject Line(float gap, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject line = New("Line").Holding(children);
        line.Add<HorizontalLayout>(l =>
        {
            l.Spacing = gap;
            l.Fill = false;
            l.Align = new(0, .5f);
        });
        return line;
    }

    /// <summary>Children in rows of equal cells that share the width.</summary>
    public static SceneObject Cells(int columns, float height, float gap, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject grid = New("Cells").Holding(children);
        grid.Add<GridLayout>(g =>
        {
            g.Columns = columns;
            g.Cell = new(Look.Space.Touch, height);
            g.Spacing = new(gap);
            g.Stretch = true;
        });
        return grid;
    }

    /// <summary>
    /// Children over one another: each fills the place, or stands where <see cref="Placing"/> puts it.
    /// </summary>
    public static SceneObject Layers(params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject layers = New("Layers").Holding(children);
        layers.Add<LayerLayout>();
        return layers;
    }

    /// <summary>Takes what is left over in a line or column.</summary>
    public static SceneObject Space() => New("Space").Grow();

    /// <summary>A plain area of one colour.</summary>
    public static SceneObject Box(Color color)
    {
        SceneObject box = New("Box");
        box.Add<Image>(i =>
        {
            i.Sprite = Content.Catalogue.WhiteBeside("look/ui/panel");
            i.Color = color;
            i.Hit = false;
        });
        return box;
    }

    internal static SceneObject New(string name) => SceneObject.Loose(name, rect: true);

    /// <summary>An element with one of the look's frames behind it.</summary>
    private static SceneObject Framed(string frame, string name, params ReadOnlySpan<SceneObject?> children)
    {
        SceneObject element = New(name).Holding(children);
        element.Add<Image>(i => i.Sprite = Frame(frame));
        PartSound.Give(element, frame);
        return element;
    }

    internal static Sprite Frame(string name) => Content.Sprite("look/ui/" + name);
}
