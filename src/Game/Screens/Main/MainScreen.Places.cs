using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

public sealed partial class MainScreen
{
    private enum Shape
    {
        /// <summary>All stands in one column, the tabs at its foot.</summary>
        Upright,
        /// <summary>The tabs have a column of their own, but the dock needs two lines as before.</summary>
        Beside,
        /// <summary>Beside the column there is room for the whole dock in one line.</summary>
        Broad,
    }

    private const float BroadFrom = 1960;

    private static readonly WindowFit fit = Look.Reference.Fit;

    private (Shape Shape, float Width) arranged;

    /// <summary>Whether sheets stand in a column beside the fight.</summary>
    public static bool IsWide => fit.ShapeOf(Window) == WindowShape.Wide;

    /// <summary>
    /// Whether the fight stands so close below the stage chip that news is shown in front of the field.
    /// </summary>
    public static bool IsBroad => Wanted.Shape == Shape.Broad;

    /// <summary>Whether nothing is seen of the fight, for a sheet lies over all of it.</summary>
    public static bool HidesFight =>
        Doors.Sheet?.Kind is { } kind && (kind == DoorKind.Map || kind == DoorKind.Full && !IsWide);

    /// <summary>Whether a banner over the fight wouldn't be seen.</summary>
    public static bool HidesBanners =>
        HidesFight || !IsWide && Doors.Sheet?.Kind == DoorKind.Tall || Instance is { HasPopup: true };

    /// <summary>
    /// Whether something lies over what stands around the fight. The column of a wide window is never empty, and only a
    /// map in it covers that.
    /// </summary>
    public static bool IsCovered =>
        HidesFight || !IsWide && Doors.Sheet is not null || Instance is { HasPopup: true }
        || Cache.LocalCanvas?.Object.Children.Any(part => part.Active) == true;

    /// <summary>How much of the foot of <see cref="Free"/> lies behind a sheet, in px of the reference.</summary>
    public static float BehindSheet => (Wanted.Shape, Doors.Sheet?.Kind) switch
    {
        (Shape.Upright, DoorKind.Half or DoorKind.Chat) => Look.Layout("freeHalf").YMax - Look.Layout("halfSheet").Y,
        (Shape.Upright, DoorKind.Board) => Look.Layout("freeBoard").YMax - Look.Layout("boardSheet").Y,
        _ => 0,
    };

    /// <summary>The same in pixels of the window.</summary>
    public static float HiddenFoot => BehindSheet * fit.Scale(Window);

    private static Vector2 Window => new(Screen.Width, Screen.Height);

    private static (Shape Shape, float Width) Wanted
    {
        get
        {
            float width = fit.Scene(Window).Width;
            return (!IsWide ? Shape.Upright : width < BroadFrom ? Shape.Beside : Shape.Broad, width);
        }
    }

    /// <summary>
    /// What the interface leaves to the fight now, in pixels of the window. Extra height goes to the fight.
    /// </summary>
    public static Rect Free()
    {
        Shape shape = Wanted.Shape;
        Rect scene = fit.Scene(Window), free = Look.Layout((shape, Doors.Sheet?.Kind) switch
        {
            (Shape.Broad, _) => "freeWide",
            (Shape.Upright, DoorKind.Half or DoorKind.Chat) => "freeHalf",
            (Shape.Upright, DoorKind.Board) => "freeBoard",
            _ => "freeMain",
        });
        float below = shape == Shape.Broad ? Look.Reference.WideHeight - free.YMax : Above(free, shape);
        float scale = fit.Scale(Window);
        return new(0, below * scale, scene.Width * scale, (scene.Height - below - free.Y) * scale);
    }

    /// <summary>
    /// What is free between the side buttons with their marks and below the chips, or else below the top bar.
    /// </summary>
    public static Rect Uncovered()
    {
        Rect free = Free();
        if (Instance is not { } main) return free;
        float top = MathF.Min(free.YMax, InWindow(main.hud.Hit ? main.chips : main.topBar).Y);
        if (!main.hud.Hit) return Rect.FromEdges(free.X, free.Y, free.XMax, top);
        float left = InWindow(main.upperLeft).XMax;
        foreach (SceneObject mark in main.marks)
            if (mark.ActiveInHierarchy) left = MathF.Max(left, InWindow(mark).XMax);
        return Rect.FromEdges(left, free.Y, InWindow(main.upperRight).X, top);
    }

    /// <summary>Adds all that stands over the fight now, and what lies beside it, in pixels of the window.</summary>
    public static void ListCovers(List<Rect> covers)
    {
        if (Instance is not { } main) return;
        Rect free = Free();
        covers.Add(free with { X = free.X - free.Width });
        covers.Add(free with { X = free.XMax });
        covers.Add(free with { Y = InWindow(main.topBar).Y });
        ListSigns(covers);
    }

    /// <summary>Adds the top bar and all that stands over the fight now, in pixels of the window.</summary>
    public static void ListSigns(List<Rect> covers)
    {
        if (Instance is not { } main) return;
        covers.Add(InWindow(main.topBar));
        if (!main.hud.Hit) return;
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)
            [main.StageChip, main.Alarm, main.UnderChip, main.Goal, main.upperLeft, main.upperRight])
            covers.Add(InWindow(part));
        foreach (SceneObject mark in main.marks)
            if (mark.ActiveInHierarchy) covers.Add(InWindow(mark));
    }

    internal static Rect InWindow(SceneObject part)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        part.Rect!.WorldCorners(corners);
        return Rect.FromEdges(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    /// <summary>How far above the lower edge a place of the upright screen stands.</summary>
    private static float Above(Rect place, Shape shape) =>
        Look.Reference.Height - place.YMax - (shape == Shape.Upright ? 0 : Look.Layout("tabBar").Height);

    /// <summary>
    /// Gives the parts their places in the window as it is now. They are only moved, so nothing in them notices.
    /// </summary>
    private void Arrange()
    {
        (Shape shape, float width) = arranged = Wanted;
        // In a window between tall and wide the controls keep to the column in the middle.
        float aside = shape == Shape.Upright ? (width - Look.Reference.ColumnWidth) / 2 : 0,
            edge = aside + Look.Space.Edge;
        columnBack.Active = shape != Shape.Upright;
        dock.Active = shape != Shape.Broad;
        chatBack.Active = shape == Shape.Broad;

        Rect bar = Look.Layout("topBar");
        float sides = shape == Shape.Broad
            ? Look.Layout("stageChip").Y + SideGap
            : Look.Layout("freeMain").Y + Look.Space.Gap;
        topBar.AlongTop(bar.Y, bar.Height, edge);
        chips.Pin(.5f, 0, 0, shape == Shape.Broad ? bar.Y : Look.Layout("stageChip").Y);
        upperLeft.Pin(0, 0, edge, sides);
        upperRight.Pin(1, 0, -edge, sides);
        if (shape == Shape.Broad) foot.Holding(UnderChip.Parent, Alarm.Parent);
        else chips.Holding(Alarm.Parent, UnderChip.Parent);
        if (shape == Shape.Broad) ArrangeInOneLine(width);
        else ArrangeDock(shape, aside, width - 2 * edge);
    }

    private void ArrangeDock(Shape shape, float aside, float width)
    {
        Rect guide = Look.Layout("guideBar"), doors = Look.Layout("doors"), whole = Look.Layout("dock");
        float edge = aside + Look.Space.Edge, corners = Above(guide, shape) + guide.Height + Look.Space.Edge;
        lowerLeft.Holding(Control("Menu"), Control("Chest")).Pin(0, 1, edge, -corners);
        lowerRight.Holding(Control("Attendance"), Control("Pass")).Pin(1, 1, -edge, -corners);
        foot.Pin(.5f, 1, 0, -corners);
        // The frame's lower corners lie out of sight.
        dock.AlongBottom(0, Above(whole, shape) + whole.Height, aside);
        Centre(GuideBar, guide, Above(guide, shape), width);
        Centre(SkillBar, Look.Layout("skillRow"), Above(Look.Layout("skillRow"), shape), width);
        Centre(Control("Chat"), Look.Layout("chatLine"), Above(Look.Layout("chatLine"), shape), width);
        PlaceDoors((width - Look.Space.Gap) / 2, edge, Above(doors, shape));
    }

    private void ArrangeInOneLine(float width)
    {
        Rect skills = Look.Layout("skillRow"), guide = Look.Layout("guideBar"), doors = Look.Layout("doors");
        float edge = Look.Space.Edge, gap = Look.Space.Gap, second = edge + doors.Height + gap;
        Rect chat = Look.Layout("chatLine");
        float third = second + guide.Height + Look.Space.Tight;
        upperLeft.Holding(Control("Chest"));
        upperRight.Holding(Control("Pass"), Control("Attendance"), Control("Menu"));
        Offer.ToFront();
        Centre(SkillBar, skills, edge + (doors.Height - skills.Height) / 2, width);
        Centre(GuideBar, guide, second, width);
        Centre(Control("Chat"), chat, third, width);
        foot.Pin(.5f, 1, 0, -(third + chat.Height + gap));
        PlaceDoors(MathF.Min(doors.Width / 2, (width - skills.Width) / 2 - 2 * edge), edge, edge);
    }

    private void PlaceDoors(float width, float edge, float above)
    {
        float height = Look.Layout("doors").Height;
        Control("Board").Size(width, height).Pin(0, 1, edge, -above);
        Control("Quests").Size(width, height).Pin(1, 1, -edge, -above);
    }

    /// <summary>
    /// A slot keeps the size that its content was made for, and shrinks as a whole where there is less room.
    /// </summary>
    private static void Centre(SceneObject slot, Rect size, float above, float room) =>
        slot.Size(size.Width, size.Height).Pin(.5f, 1, 0, -above).Transform.LocalScale =
            new(MathF.Min(1, room / size.Width));
}
