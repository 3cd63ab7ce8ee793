namespace Engine.Tests.Interface;

/// <summary>What comes up under a hand that rests takes no press, for it was meant for what was there before.</summary>
public class RestingTests : InterfaceTest
{
    private readonly List<string> pressed = [];
    private readonly List<int> clicks = [];

    private SceneObject AddTaker(string name, SceneObject parent, float x = 0, float y = 0)
    {
        SceneObject box = Box(name, parent, x, y);
        box.Add<Taker>(t => t.Pressed = pointer =>
        {
            pressed.Add(name);
            clicks.Add(pointer.Clicks);
        });
        return box;
    }

    [Theory]
    [InlineData(.3f, 0, 0, "Tab")]
    [InlineData(.3f, 2, 0, "Tab")]
    [InlineData(.3f, 6, 0, "Tab Sheet")]
    [InlineData(.6f, 0, 0, "Tab Sheet")]
    [InlineData(.3f, 6, 1, "Tab")]
    [InlineData(.6f, 0, 1, "Tab Sheet")]
    public void ItTakesPressesOnceTheHandHasMovedOrADoubleClickIsOver(
        float seconds, float way, int pointer, string expected)
    {
        // A list that stands still is nothing special.
        SceneObject view = Box("View", Canvas.Object), list = Box("List", view, height: 500);
        view.Add<ScrollView>(v => v.Content = list.Rect);
        AddTaker("Tab", list);
        SceneObject sheet = AddTaker("Sheet", list);
        sheet.Active = false;
        int heard = 0;
        SceneLoop.Current.LateHook += _ => heard += Input.Pressed ? 1 : 0;
        Tap(50, 50, pointer);
        sheet.Active = true;
        for (float time = 0; time < seconds; time += FrameTime) Frame();
        Tap(50 + way, 50, pointer);
        Assert.Equal(expected, string.Join(' ', pressed));
        Assert.Equal(pressed.Count, heard);

        // By itself, a good while after the last press.
        sheet.Active = false;
        Frames(60);
        pressed.Clear();
        sheet.Active = true;
        Frame();
        Tap(50 + way, 50, pointer);
        Assert.Equal(pointer == 0 ? [] : ["Sheet"], pressed);
    }

    [Fact]
    public void AHandThatGoesOrTurnsTheWheelFindsEverythingReady()
    {
        SceneObject view = Box("View", Canvas.Object, 0, 0, 400, 200), content = Box("Content", view, 0, 0, 400, 1000);
        view.Add<ScrollView>(v => v.Content = content.Rect);
        for (int i = 0; i < 10; i++) AddTaker($"{i}", content, 0, i * 100);
        for (float y = 95; y < 102; y++)
        {
            Point(InputKind.PointerMove, 50, y);
            Frame();
        }
        Tap(50, 102);

        EventSystem.Current!.FillUnasked(content);
        Input.Feed(new(InputKind.Wheel, Position: new(0, -2)));
        Frames(12);
        Tap(50, 102);

        for (int i = 0; i < 3; i++) Tap(50, 102);
        Assert.Equal(["1", "3", "3", "3", "3"], pressed);
        Assert.Equal([1, 1, 2, 3, 4], clicks);

        pressed.Clear();
        Drag(new(50, 150), new(50, 50), steps: 3);
        Frames(3);
        Tap(50, 50);
        Assert.Equal(["3", "4"], pressed);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhatIsPressedByHandAloneTakesNoPressWhereTheHandRested(int pointer)
    {
        AddTaker("Claim", Canvas.Object);
        Tap(50, 50, pointer);
        SceneObject offer = Box("Offer", Canvas.Object);
        offer.Add<Button>(price =>
        {
            price.ByHand = true;
            price.Clicked.Add(() => pressed.Add("Price"));
        });
        for (int i = 0; i < 3; i++)
        {
            Frames(120);
            // A hand that only trembles comes back.
            Point(InputKind.PointerMove, 50 - 10 * i, 50, pointer);
            Frame();
            Tap(50, 50, pointer);
        }
        Press(Key.Tab);
        Press(Key.Enter);
        Assert.Equal(["Claim"], pressed);
        Tap(70, 50, pointer);
        Tap(70, 50, pointer);
        Assert.Equal(["Claim", "Price", "Price"], pressed);

        // It is back after a question that he has left with Escape.
        offer.Active = false;
        Frames(2);
        offer.Active = true;
        Frames(2);
        Tap(70, 50, pointer);
        Assert.Equal(4, pressed.Count);
    }

    [Fact]
    public void AButtonThatIsBackWithAnotherQuestionIsNewToTheHand()
    {
        CanvasGroup dialog = Box("Dialog", Canvas.Object).Add<CanvasGroup>();
        AddTaker("Yes", dialog.Object);
        Tap(50, 50);
        dialog.Leaving = true;
        Frames(3);
        dialog.Leaving = false;
        Tap(50, 50);
        Assert.Single(pressed);
    }

    [Fact]
    public void WhatOpensUnaskedTakesNoKeyThatWasMeantForAnotherButLetters()
    {
        List<string> seen = [];
        Button button = Box("Button", Canvas.Object).Add<Button>();
        button.Clicked.Add(() => seen.Add("click"));
        SceneLoop.Current.LateHook += _ =>
        {
            if (Input.Pressed) seen.Add("press");
            if (Input.BackReleased) seen.Add("back");
        };
        Press(Key.Tab);
        Frames(60);
        seen.Clear();

        EventSystem.Current!.NoteUnasked();
        Press(Key.Enter);
        Press(Key.Escape);
        Assert.Empty(seen);
        Press(Key.A);
        Assert.Equal(["press"], seen);

        Frames(60);
        Press(Key.Enter);
        Press(Key.Escape);
        Assert.Equal(["press", "click", "press", "press", "back"], seen);
    }

    [Theory]
    [InlineData(50, "Tab Tab")]
    [InlineData(80, "Tab")]
    public void AHandThatRestsWhileTheGameIsBusyFindsItsControlReady(float x, string expected)
    {
        AddTaker("Tab", Canvas.Object);
        SceneObject busy = Box("Busy", Canvas.Object, visible: false);
        busy.Add<HitArea>(area => area.Passing = true);
        busy.Active = false;
        Tap(50, 50);
        busy.Active = true;
        Frames(3);
        Tap(50, 50);
        Point(InputKind.PointerMove, x, 50);
        Frames(3);
        busy.Active = false;
        Frame();
        Tap(x, 50);
        Assert.Equal(expected, string.Join(' ', pressed));
    }

    private sealed class Taker : Component, IPointerDown
    {
        public Action<PointerEvent>? Pressed { get; set; }
        public void OnPointerDown(PointerEvent pointer) => Pressed?.Invoke(pointer);
    }
}
