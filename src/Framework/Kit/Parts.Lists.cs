using System.Numerics;
using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>A column that is moved by finger and wheel when it is longer than its place.</summary>
    public static SceneObject Scroll(float gap, params ReadOnlySpan<SceneObject?> children) =>
        Scrolled(Column(gap, children).Fitted(width: false), sideways: false);

    /// <summary>A line that is moved by finger and wheel when it is longer than its place. Give it a height.</summary>
    public static SceneObject ScrollSideways(float gap, params ReadOnlySpan<SceneObject?> children) =>
        Scrolled(Line(gap, children).Fitted(height: false), sideways: true);

    /// <summary>
    /// A long list of equal rows; its <see cref="RowList"/> is told how many there are and how one is filled.
    /// </summary>
    public static SceneObject Rows(float height, float gap, Func<SceneObject> row)
    {
        SceneObject list = Scrolled(New("Content"), sideways: false).Named("Rows").Get(out ScrollView view);
        list.Add(new RowList
        {
            View = view,
            Template = SceneObject.Template(row).Hidden(),
            RowHeight = height,
            Gap = gap,
        });
        return list;
    }

    /// <summary>Lets the dots on a list's corners be seen whole, and its rows still end where others do.</summary>
    public static SceneObject RoomForDots(this SceneObject list)
    {
        const float Room = 10;
        list.Get<ScrollView>()!.Content!.Object.Padded(new(0, Room, Room, 0));
        return Column(0, list).Padded(new(0, 0, -Room, 0));
    }

    /// <summary>What a list says while it has no rows.</summary>
    public static SceneObject EmptyNote(string text) => Body(text, Look.Color.TextOff).Center();

    /// <summary>The same under a picture, for a list that has a whole page to itself.</summary>
    public static SceneObject EmptyNote(string icon, string text) =>
        Column(Look.Space.Edge,
            Line(0, Icon(icon, 176)).Aligned(.5f, .5f),
            Heading(text, Look.Color.TextSoft).Heavy(false).Center()).Aligned(.5f, .5f).Named("Empty");

    /// <summary>The heading over one of several groups in a list.</summary>
    public static SceneObject SectionHead(string title, float below = 0) =>
        Line(0, Heading(title)).Padded(new(12, Look.Space.Tight, 12, below));

    private static SceneObject Scrolled(SceneObject content, bool sideways)
    {
        SceneObject view = New("Scroll").Holding(content.Named("Content"));
        RectTransform rect = content.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = sideways
            ? (Vector2.Zero, new Vector2(0, 1), new Vector2(0, .5f))
            : (new(0, 1), Vector2.One, new(.5f, 1));
        rect.SizeDelta = Vector2.Zero;
        rect.AnchoredPosition = Vector2.Zero;
        view.Add<ClipArea>();
        view.Add<HitArea>();
        view.Add<ScrollView>(s =>
        {
            s.Content = rect;
            s.Horizontal = sideways;
            s.Vertical = !sideways;
        });
        return sideways ? view.GrowX() : view.Grow();
    }
}
