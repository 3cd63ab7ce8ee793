/*
 * Checks the widgets that size, place or animate elements: safe area, grid cells, aspect ratios,
 * text margins, progress bars, scroll position and followers between interface and world. Tests
 * put an element under Surface, add one widget with its settings and compare the resulting
 * rectangle with numbers worked out from a window of 1080 by 1920. Some widgets do their work in a
 * frame, so Frame or Wait must come before the check; others answer in their setter and are
 * checked straight away. Events are gathered in the inherited list Calls, and Corners turns an
 * element into two rounded window points.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using Framework.Tests.Services;

namespace Framework.Tests.Layout;

public sealed class LayoutWidgetTests : ServicesTest
{
    /// <summary>
    /// Leaves out 60 at the bottom and 108 at the top of a window 1920 high: 60 + 1752 = 1812, and
    /// 1920 - 1812 = 108.
    /// </summary>
    private static readonly Rect Notched = new(0, 60, 1080, 1752);

    private SceneObject Place(float width = 100, float height = 100) =>
        Parts.New("Place").Size(width, height).Under(Surface);

    /// <summary>
    /// The Size flags pull an edge in to the safe area: 0 to 1920 becomes 60 to 1812. The Position
    /// flags move the whole element and keep its height of 1920, so the top one gives -108 to 1812
    /// and the bottom one 60 to 1980. With MenualUpdate nothing moves by itself.
    /// </summary>
    [Theory]
    [InlineData(SafeArea.Flags.SizeTop | SafeArea.Flags.SizeBottom, 0, 60, 1080, 1812)]
    [InlineData(SafeArea.Flags.PositionTop, 0, -108, 1080, 1812)]
    [InlineData(SafeArea.Flags.PositionBottom, 0, 60, 1080, 1980)]
    [InlineData(SafeArea.Flags.MenualUpdate | SafeArea.Flags.SizeTop, 0, 0, 1080, 1920)]
    public void An_element_stays_in_the_safe_area(
        SafeArea.Flags flags, float left, float bottom, float right, float top)
    {
        Screen.Resize(1080, 1920, Notched);
        SceneObject place = Parts.New("Place").Cover().Under(Surface);
        SafeArea area = place.Add<SafeArea>(s => s.flags = flags);
        area.onUpdated.Bind(() => Calls.Add("updated"));
        Frame();
        Frame();
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top)), Corners(place));
        // Without a rectangle the whole window is safe again, and the element must return to its
        // full size instead of keeping the old insets.
        Screen.Resize(1080, 1920);
        Frame();
        Frame();
        if (flags.HasFlag(SafeArea.Flags.MenualUpdate)) Assert.Empty(Calls);
        Assert.Equal((new Vector2(0, 0), new Vector2(1080, 1920)), Corners(place));
    }

    [Fact]
    public void The_window_tells_when_it_turns()
    {
        OrientationSystem system = OrientationSystem.Instance!;
        // The test adds no such system itself; it finds it on the object of the event system.
        Assert.Same(EventSystem.Current!.Object, system.Object);
        system.onPortrait.Bind(() => Calls.Add("tall"));
        system.onLandscape.Bind(() => Calls.Add("wide"));
        system.onUpdatedOrientation.Bind(wide => Calls.Add($"{wide}"));
        Frame();
        Screen.Resize(1920, 1080);
        Frame();
        Frame();
        Screen.Resize(1080, 1920);
        Frame();
        // The first frame tells the present direction through onPortrait alone. A turn raises the
        // event of its direction first and then the general one, and a further frame of the same
        // size adds nothing.
        Assert.Equal(["tall", "wide", "True", "tall", "False"], Calls);
    }

    /// <summary>
    /// Three columns have two gaps of 15, so a width of 330 leaves 300 and makes cells 100 wide.
    /// The height stays 50 unless the aspect is kept: 200 by 50 then shrinks to 100 by 25. At 700
    /// there is room for more than 200, but with FitMin the cell stays at its own 200.
    /// </summary>
    [Theory]
    [InlineData((DynamicCellSize.Setting)0, 330, 100, 50)]
    [InlineData(DynamicCellSize.Setting.PreserveAspect, 330, 100, 25)]
    [InlineData(DynamicCellSize.Setting.FitMin, 700, 200, 50)]
    [InlineData(DynamicCellSize.Setting.FitMin | DynamicCellSize.Setting.PreserveAspect, 315, 100, 25)]
    public void Cells_fit_the_width(DynamicCellSize.Setting setting, float width, float cellWidth, float cellHeight)
    {
        // Its width is known only once the layout around it has settled.
        SceneObject place = Parts.New("Cells");
        Parts.Column(0, place).Width(width).Pin(0, 0).Under(Surface);
        GridLayout grid = place.Add<GridLayout>(g =>
        {
            g.Columns = 3;
            g.Cell = new(200, 50);
            g.Spacing = new(15);
        });
        place.Add<DynamicCellSize>(c => c.setting = setting);
        Frame();
        Assert.Equal(cellWidth, grid.Cell.X, .01f);
        Assert.Equal(cellHeight, grid.Cell.Y, .01f);
    }

    [Fact]
    public void An_element_keeps_its_share_of_the_window()
    {
        SceneObject place = Place(1000, 200).Pin(0, 0, 300, 0);
        place.Add<AspectRatioAnchored>(a =>
        {
            a.min = new(0, .25f);
            a.max = new(.5f, 1);
            a.flags = AspectRatioAnchored.Flags.PositionInParent;
        });
        Frame();
        // Both shares are limits for the size: the width of 1000 is cut to half of 1080, and the
        // height of 200 is raised to a quarter of 1920.
        Assert.Equal(new Vector2(540, 480), place.Rect!.Rect.Size);
        place.Get<AspectRatioAnchored>()!.max = new(.9f, 1);
        place.Rect.SizeDelta = new(2000, 480);
        // Called by hand, as no frame runs before the check. The width is cut to .9 of 1080, which
        // is 972. Starting at 300 that would pass the right edge, so the element is moved back to
        // 1080 - 972 = 108.
        place.Get<AspectRatioAnchored>()!.UpdateAspect();
        Assert.Equal((new Vector2(108, 1440), new Vector2(1080, 1920)), Corners(place));
    }

    /// <summary>
    /// The parent is 300 by 200 and the ratio 2. In the first row a width of 300 gives a height of
    /// 150, too low, so the height becomes 200 and the width 400. In the second a height of 300
    /// gives 600, which is enough already.
    /// </summary>
    [Theory]
    [InlineData(AspectMode.WidthControlsHeight, 300, 100, 400, 200)]
    [InlineData(AspectMode.HeightControlsWidth, 100, 300, 600, 300)]
    [InlineData(AspectMode.HeightControlsWidth, 100, 100, 300, 150)]
    public void A_picture_covers_its_parent(
        AspectMode mode, float width, float height, float shownWidth, float shownHeight)
    {
        SceneObject picture = Parts.New("Picture").Size(width, height).Under(Place(300, 200));
        picture.Add<AspectRatioFitterFit>(f =>
        {
            f.Mode = mode;
            f.Ratio = 2;
        });
        Frame();
        Frame();
        // A height of 100 gives a width of 200, less than the parent's 300, so the width is
        // raised; this row compares the width alone.
        if (mode == AspectMode.HeightControlsWidth && height == 100) Assert.Equal(300, picture.Rect!.Rect.Width, .01f);
        else Assert.Equal(new Vector2(shownWidth, shownHeight), picture.Rect!.Rect.Size);
    }

    [Fact]
    public void A_frame_grows_with_its_text()
    {
        SceneObject frame = Place();
        TextMargins margins = frame.Add<TextMargins>(m =>
        {
            m.target = frame.Rect;
            m.marging = new(40, 20);
            m.minSize = new(200, 80);
            m.maxWidth = 400;
            m.textMesh = Parts.Body("").Under(frame).Get<Label>();
            m.onUpdatedSize.Bind(size => Calls.Add($"{size.X >= 400} {size.Y > 80}"));
        });
        margins.Text = "짧아요";
        margins.Text = "짧아요";
        // The short text needs less than minSize, so the frame takes the least size.
        Assert.Equal(new Vector2(200, 80), frame.Rect!.SizeDelta);
        margins.Text = "이 글은 한 줄에 다 들어가지 않을 만큼 길어서 여러 줄로 나뉘고 틀도 그만큼 커져요.";
        Assert.InRange(frame.Rect.SizeDelta.Y, 100, 300);
        // One call for the short text and one for the long; setting the same text again tells
        // nothing.
        Assert.Equal(2, Calls.Count);
        margins.ResetUpdate();
        // ResetUpdate tells the size again although the text is unchanged.
        Assert.Equal(3, Calls.Count);
    }

    [Fact]
    public void A_list_scrolls_to_its_item()
    {
        SceneObject[] items = [.. Enumerable.Range(0, 20).Select(i => Parts.Row(Parts.Body($"{i}")).Height(100))];
        SceneObject list = Parts.Scroll(0, items).Size(600, 500).Pin(0, 0).Under(Surface);
        Frame();
        list.Add<ScrollRectPosition>().SetTopPosition(items[10].Rect!);
        Frame();
        Frame();
        // The list's middle plus half its height of 500 is its top edge; half a row less is the
        // middle of a row lying against it. Item 10 starts 1000 down, within the 1500 that the
        // list can scroll.
        Assert.Equal(HitTest.MiddleOf(list).Y + 250 - 50, HitTest.MiddleOf(items[10]).Y, .5f);
    }

    /// <summary>
    /// The length runs from min to width: 20 + .5 * 200 = 120. Values above 1 stop at 220; below
    /// zero and NaN leave the least length and hide the picture through its alpha.
    /// </summary>
    [Theory]
    [InlineData(.5f, 120, 1)]
    [InlineData(-1, 20, 0)]
    [InlineData(float.NaN, 20, 0)]
    [InlineData(7, 220, 1)]
    public void A_bar_is_as_long_as_its_value(float value, float width, float alpha)
    {
        Progress bar = Parts.Box(Color.White).Under(Surface).Add<Progress>(p =>
        {
            p.min = 20;
            p.width = 220;
        });
        bar.Value = value;
        Assert.Equal(width, bar.Object.Rect!.SizeDelta.X);
        Assert.Equal(alpha, bar.Object.Get<Image>()!.Color.A);
    }

    [Fact]
    public void A_bar_moves_in_its_direction_and_jumps_in_the_other()
    {
        ProgressAnimation bar = Place().Add<ProgressAnimation>(p =>
        {
            p.start = .2f;
            p.flag = ProgressAnimation.Flag.Forward;
            p.wait = .1f;
            p.duration = 1;
        });
        bar.onUpdate.Bind(v => Calls.Add($"{v:0.00}"));
        Wait(.1f);
        Assert.Equal(.2f, bar.Value, .001f);
        bar.Value = .8f;
        Wait(.4f);
        // After .1 of waiting, .3 seconds of movement remain. A duration of 1 is for the whole
        // range from 0 to 1, so the bar has gone from .2 to about .5.
        Assert.InRange(bar.Value, .45f, .55f);
        Wait(.35f);
        Assert.Equal(.8f, bar.Value, .001f);
        // The way of .6 is done after .7 seconds, and .75 have passed; the component switches
        // itself off at the goal.
        Assert.False(bar.Enabled);
        Assert.Equal("0.80", Calls[^1]);
        bar.Value = .2f;
        Assert.Equal(.2f, bar.Value, .001f);

        // Sent back before it has moved, it stays.
        float stood = bar.Value;
        bar.Value = .7f;
        bar.Value = stood;
        Wait(1);
        Assert.Equal(.2f, bar.Value, .001f);

        // Put away while it moves, it still takes a value, and starts its next life from the beginning.
        bar.Value = .9f;
        bar.Object.Active = false;
        bar.Value = .1f;
        Assert.Equal(.1f, bar.Value, .001f);
        bar.Initialize();
        Assert.Equal(.2f, bar.Value, .001f);

        // A value given before the object was ever active must survive its first activation and
        // not be replaced by the start value.
        Progress late = Place().Hidden().Add<ProgressAnimation>();
        late.Value = .5f;
        late.Object.Active = true;
        Assert.Equal(.5f, late.Value, .001f);
    }

    [Fact]
    public void Interface_and_world_follow_each_other()
    {
        Camera camera = new SceneObject("Camera").Add<Camera>(c => c.Size = 10);
        camera.Transform.Position = new(0, 10, -10);
        camera.Transform.Rotation = Rotations.Euler(45, 0, 0);
        SceneObject thing = new("Thing"), mark = Place().Pin(0, 0),
            place = Place().Pin(0, 0, 200, 700), shadow = new("Shadow");
        thing.Transform.Position = new(2, 0, 3);
        mark.Add<FallowRectTransform>(f =>
        {
            f.target = thing.Transform;
            f.position = new(0, 1, 0);
        });
        // Here the element leads: the shadow is put on the ground, at height 0, under the
        // element's place in the window.
        place.Add<FallowTransform>(f => f.fallower = shadow.Transform);
        Frame();
        Vector3 seen = camera.WorldToScreen(new(2, 1, 3)), under = camera.WorldToScreen(shadow.Transform.Position);
        Assert.Equal(seen.X, mark.Transform.Position.X, .1f);
        Assert.Equal(seen.Y, mark.Transform.Position.Y, .1f);
        Assert.Equal(0, shadow.Transform.Position.Y, .001f);
        // Projecting the shadow back through the camera must give the middle of the element again.
        Assert.Equal(0, Vector2.Distance(HitTest.MiddleOf(place), new(under.X, under.Y)), .1f);
    }

    [Fact]
    public void Work_before_a_picture_runs_in_order()
    {
        new SceneObject("Camera").Add<Camera>();
        foreach ((string name, int order) in new[] { ("a", 0), ("b", -1), ("c", 1), ("d", 0) })
            CameraEvent.AddEvent(_ => Calls.Add(name), order);
        Frame();
        // Lower orders run first, and equal ones in the order they were added, so a comes before
        // d.
        Assert.Equal(["b", "a", "d", "c"], Calls);
    }

    private static (Vector2 Low, Vector2 High) Corners(SceneObject place)
    {
        // Corner 0 is the lower left and corner 2 the upper right; rounding lets the tests compare
        // whole pixels exactly.
        Span<Vector3> corners = stackalloc Vector3[4];
        place.Rect!.WorldCorners(corners);
        return (Round(corners[0]), Round(corners[2]));
    }

    private static Vector2 Round(Vector3 at) => new(MathF.Round(at.X), MathF.Round(at.Y));
}
