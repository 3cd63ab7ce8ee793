namespace Engine.Tests.Interface;

/// <summary>What comes up under a hand that rests takes no press, for it was meant for what was there before.</summary>
public class RestingTests : InterfaceTest
{
    private readonly List<string> pressed = [];

    private SceneObject AddTaker(string name, SceneObject parent, float x = 0, float y = 0)
    {
        SceneObject box = Box(name, parent, x, y);
        box.Add<Taker>(t => t.Presses = pressed);
        return box;
    }

    [Theory]
    [InlineData(.3f, 0, 0, "Tab")]
    [InlineData(.3f, 2, 0, "Tab")]
    [InlineData(.3f, 12, 0, "Tab Sheet")]
    [InlineData(.6f, 0, 0, "Tab Sheet")]
    [InlineData(.3f, 2, 1, "Tab")]
    [InlineData(.6f, 0, 1, "Tab Sheet")]
    public void ItTakesPressesOnceTheHandHasMovedOrADoubleClickIsOver(
        float seconds, float way, int pointer, string expected)
    {
        AddTaker("Tab", Canvas.Object);
        SceneObject sheet = AddTaker("Sheet", Canvas.Object);
        sheet.Active = false;
        Tap(50, 50, pointer);
        sheet.Active = true;
        for (float time = 0; time < seconds; time += FrameTime) Frame();
        Tap(50 + way, 50, pointer);
        Assert.Equal(expected, string.Join(' ', pressed));

        // By itself, a good while after the last press.
        sheet.Active = false;
        Frames(60);
        pressed.Clear();
        sheet.Active = true;
        Frame();
        Tap(50 + way, 50);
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

        Input.Feed(new(InputKind.Wheel, Position: new(0, -2)));
        Frames(12);
        Tap(50, 102);

        for (int i = 0; i < 3; i++) Tap(50, 102);
        Assert.Equal(["1", "3", "3", "3", "3"], pressed);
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
        public List<string> Presses { get; set; } = [];
        public void OnPointerDown(PointerEvent pointer) => Presses.Add(Object.Name);
    }
}
