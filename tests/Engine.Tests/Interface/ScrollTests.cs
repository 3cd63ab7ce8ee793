namespace Engine.Tests.Interface;

public class ScrollTests : InterfaceTest
{
    private readonly ScrollView view;
    private readonly SceneObject content;

    public ScrollTests()
    {
        SceneObject view = Box("View", Canvas.Object, 0, 0, 400, 500);
        view.Add<ClipArea>();
        content = Box("Content", view, 0, 0, 400, 1500);
        this.view = view.Add<ScrollView>(v => v.Content = content.Rect);
        Frame();
    }

    private float Top => -Seen(content).Y;

    [Fact]
    public void PositionsRunFromTheLowerToTheUpperEnd()
    {
        Assert.Equal(1, view.VerticalPosition);
        view.VerticalPosition = .25f;
        Assert.Equal(750, Top, 2f);
        view.VerticalPosition = -3;
        Assert.Equal(1000, Top, 2f);

        content.Rect!.SetSize(1, 300);
        Frames(30);
        Assert.Equal(0, Top);
        Assert.False(view.Overflows(1));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(.5f, false)]
    public void AChangeOfSizeFindsWhetherTheEndWasSeen(float position, bool expected)
    {
        view.VerticalPosition = position;
        var seen = new List<bool>();
        view.Resized.Bind(() => seen.Add(view.IsAtEnd));
        content.Rect!.SetSize(1, 1550);
        Frame();
        view.Object.Rect!.SetSize(1, 450);
        Frame();
        Assert.Equal([expected, expected], seen);
    }

    [Fact]
    public void TheWheelAndTheKeysStopAtTheEnds()
    {
        Point(InputKind.PointerMove, 200, 200);
        Input.Feed(new(InputKind.Wheel, Position: new(0, -1)));
        Frame();
        Assert.InRange(Top, 10, 100);
        Input.Feed(new(InputKind.Wheel, Position: new(0, -1)));
        Frames(40);
        Assert.Equal(240, Top, 1f);

        Press(Key.PageDown);
        Frames(40);
        Assert.Equal(640, Top, 1f);
        Press(Key.PageDown);
        Press(Key.PageDown);
        Frames(40);
        Assert.Equal(1000, Top, 1f);
    }

    [Fact]
    public void TheWheelTurnsAListThatOnlyGoesAcross()
    {
        (view.Horizontal, view.Vertical) = (true, false);
        content.Rect!.SetSize(0, 1000);
        Frame();
        view.HorizontalPosition = 0;
        Point(InputKind.PointerMove, 200, 200);
        Input.Feed(new(InputKind.Wheel, Position: new(0, -1)));
        Frames(40);
        Assert.Equal(.2f, view.HorizontalPosition, .01f);
    }

    [Fact]
    public void ADragMovesTheContentInsteadOfPressingWhatIsInIt()
    {
        bool clicked = false;
        Box("Row", content, 0, 0, 400, 1400).Add<Button>().Clicked.Add(() => clicked = true);

        Drag(new(200, 400), new(200, 100), steps: 10, hold: true);
        Assert.Equal(270, Top, 1f);
        Point(InputKind.PointerUp, 200, 100);
        Frame();
        float released = Top;
        Frames(6);

        Assert.False(clicked);
        Assert.InRange(Top, released + 50, 999);
        Tap(200, 100);
        float caught = Top;
        Frames(10);
        Assert.Equal(caught, Top);
        Assert.False(clicked);
        view.VerticalPosition = 1;
        Tap(200, 100);
        Assert.True(clicked);
    }

    [Fact]
    public void WhatTheFingerHoldsStaysThereAsTheListGrows()
    {
        Drag(new(200, 400), new(200, 200), steps: 10, hold: true);
        float held = Top;
        content.Rect!.Pivot = new(.5f, 1);
        content.Rect!.SetSize(1, 1650);
        Frame();
        Assert.Equal(held, Top, 1f);
        Point(InputKind.PointerMove, 200, 190);
        Frame();
        Assert.Equal(held + 10, Top, 1f);
    }

    [Fact]
    public void AListMayGoAwayUnderTheFinger()
    {
        Drag(new(200, 400), new(200, 300), hold: true);
        view.Object.Active = false;
        view.Object.Active = true;
        Assert.True(view.ScrollBy(new(0, -1000)));
        Frames(40);
        Assert.Equal(0, view.VerticalPosition);
        view.Object.DestroyNow();
        Point(InputKind.PointerMove, 200, 200);
        Frame();
        Point(InputKind.PointerUp, 200, 200);
        Frame();
    }

    [Fact]
    public void PulledBeyondTheEndItSpringsBack()
    {
        Drag(new(200, 100), new(200, 450), hold: true);
        Assert.InRange(Top, -300, -50);
        Point(InputKind.PointerUp, 200, 450);
        Frames(60);
        Assert.Equal(0, Top);
    }

    [Fact]
    public void AnInnerListLeavesTheOtherDirectionToTheOuterOne()
    {
        SceneObject inner = Box("Inner", content, 0, 0, 400, 200), strip = Box("Strip", inner, 0, 0, 1000, 200);
        ScrollView across = inner.Add<ScrollView>(v =>
        {
            v.Content = strip.Rect;
            v.Horizontal = true;
            v.Vertical = false;
        });

        Drag(new(200, 150), new(200, 50));
        Assert.True(Top > 50);
        Assert.Equal(0, across.HorizontalPosition);

        view.VerticalPosition = 1;
        Drag(new(300, 100), new(100, 100), hold: true);
        Assert.Equal(0, Top, 1f);
        Assert.True(across.HorizontalPosition > .2f);
    }
}
