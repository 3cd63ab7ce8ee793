namespace Engine.Tests.Interface;

public class PointerTests : InterfaceTest
{
    private readonly List<string> calls = [];

    private Button AddButton(SceneObject on)
    {
        Button button = on.Add<Button>();
        button.Clicked.Add(() => calls.Add(on.Name));
        return button;
    }

    [Fact]
    public void WhatIsDrawnLastIsHitFirst()
    {
        SceneObject below = Box("Below", Canvas.Object), above = Box("Above", Canvas.Object, 50),
            window = Box("Window", Canvas.Object, 0, 200);
        SceneObject hidden = Box("Hidden", window, 80, 0);
        window.Add<ClipArea>();
        above.Tag = "Backkey";
        Frame();
        List<SceneObject> hits = [];

        HitTest.All(new(75, 1870), hits);
        Assert.Equal([above, below], hits);
        Assert.Equal("Backkey", HitTest.At(new(75, 1870))!.Tag);
        Assert.Same(hidden, HitTest.At(new(90, 1670)));
        Assert.Null(HitTest.At(new(130, 1670)));

        above.Get<Image>()!.Hit = false;
        Assert.Same(below, HitTest.At(new(75, 1870)));
        below.Add<CanvasGroup>(g => g.Hit = false);
        Assert.Null(HitTest.At(new(75, 1870)));
    }

    [Fact]
    public void ACanvasWithAHigherOrderLiesOnTop()
    {
        SceneObject other = new("Other", rect: true);
        other.Add<Canvas>(c => c.SortingOrder = -1);
        Box("Low", other);
        SceneObject high = Box("High", Canvas.Object);

        Frame();

        Assert.Same(high, HitTest.At(new(50, 1900)));
    }

    [Fact]
    public void AClickNeedsDownAndUpOnTheSameButton()
    {
        SceneObject a = Box("A", Canvas.Object), b = Box("B", Canvas.Object, 200);
        AddButton(a);
        Button dead = AddButton(b);
        dead.Interactable = false;
        Box("Icon", a, 10, 10, 20, 20);

        Tap(20, 20);
        Tap(20, 20, pointer: 1);
        Assert.Equal(["A", "A"], calls);

        Drag(new(50, 50), new(250, 50));
        Tap(250, 50);
        Assert.Equal(2, calls.Count);

        dead.Click();
        Assert.Equal(["A", "A", "B"], calls);
    }

    [Fact]
    public void TheButtonThatTakesTheOthersPlaceIsDeadForAMoment()
    {
        SceneObject finish = Box("Finish", Canvas.Object), next = Box("Next", Canvas.Object);
        next.Active = false;
        AddButton(next).TakesRuns = true;
        Button last = AddButton(finish);
        last.TakesRuns = true;
        last.Clicked.Add(() =>
        {
            finish.Active = calls.Count < 2;
            next.Active = !finish.Active;
        });

        for (int i = 0; i < 5; i++) Tap(50, 50);
        Assert.Equal(["Finish", "Finish"], calls);

        // A hand that hammers on gets through.
        for (int i = 0; i < 20; i++) Tap(50, 50);
        Assert.Equal(["Finish", "Finish", "Next"], calls[..3]);
    }

    [Fact]
    public void AStateChangeIsToldToTheLooksBesideTheControl()
    {
        SceneObject a = Box("A", Canvas.Object), group = Box("Group", Canvas.Object, 0, 200);
        SceneObject b = Box("B", group);
        a.Add<Look>(l => l.States = calls);
        a.Add<Button>();
        b.Add<Look>(l => l.States = calls);
        b.Add<Button>();
        calls.Clear();

        Tap(50, 50);
        Point(InputKind.PointerMove, 500, 500);
        Frame();
        Assert.Equal(["A Hovered", "A Pressed", "A Hovered", "A Normal"], calls);

        calls.Clear();
        group.Add<CanvasGroup>(g => g.Interactable = false);
        Frame();
        Assert.Equal(["B Disabled"], calls);
    }

    [Fact]
    public void WhatIsOnItsWayOutCantBeUsedButKeepsItsLook()
    {
        SceneObject group = Box("Group", Canvas.Object), b = Box("B", group);
        AddButton(b);
        b.Add<Look>(l => l.States = calls);
        Frame();
        calls.Clear();

        group.Add<CanvasGroup>(g => g.Leaving = true);
        Frame();
        Tap(50, 50);
        Assert.DoesNotContain("B", calls);
        Assert.DoesNotContain("B Disabled", calls);
    }

    [Fact]
    public void AFailingHandlerStopsNeitherInputNorTheFrame()
    {
        SceneObject a = Box("A", Canvas.Object), b = Box("B", Canvas.Object, 200);
        a.Add<Button>().Clicked.Add(() => throw new InvalidOperationException("골드가 부족합니다."));
        AddButton(b);

        Tap(50, 50);
        Tap(250, 50);

        Assert.Equal(["B"], calls);
        Assert.Equal(["/Canvas/A: InvalidOperationException: 골드가 부족합니다."], TakeLog());
    }

    [Fact]
    public void ATogglesEventComesOnlyWithAChangeAndAGroupKeepsOneOn()
    {
        ToggleGroup group = Canvas.Object.Add<ToggleGroup>();
        Toggle[] toggles = [.. Enumerable.Range(0, 3).Select(i =>
            Box($"{i}", Canvas.Object, i * 200).Add<Toggle>(t => t.Group = group))];
        foreach (Toggle toggle in toggles) toggle.Changed.Add(on => calls.Add($"{toggle.Object.Name} {on}"));

        toggles[1].IsOn = true;
        toggles[1].IsOn = true;
        Tap(250, 50);
        Assert.Equal(["1 True"], calls);

        Tap(450, 50);
        Assert.Equal(["1 True", "2 True", "1 False"], calls);
        Assert.Same(toggles[2], group.On);

        group.AllowAllOff = true;
        Tap(450, 50);
        Assert.Same(toggles[2], group.On);
        Frames(30);
        Tap(450, 50);
        Assert.Null(group.On);

        toggles[0].SetQuietly(true);
        Assert.Equal(4, calls.Count);
        toggles[0].Object.DestroyNow();
        Assert.Equal(toggles[1..], group.Toggles);
    }

    [Fact]
    public void EveryTouchHasANewNumberAndIsStillCountedOn()
    {
        Toggle choice = Box("Choice", Canvas.Object).Add<Toggle>();
        AddButton(Box("Held", Canvas.Object, 400));

        Tap(50, 50, pointer: 7);
        Tap(50, 50, pointer: 8);
        Assert.True(choice.IsOn);
        Frames(30);
        Tap(50, 50, pointer: 9);
        Assert.False(choice.IsOn);

        Frames(30);
        Point(InputKind.PointerDown, 450, 50, pointer: 11);
        Frame();
        Tap(50, 50, pointer: 12);
        Point(InputKind.PointerUp, 450, 50, pointer: 11);
        Frame();
        Assert.True(choice.IsOn);
        Assert.Equal(["Held"], calls);
    }

    [Fact]
    public void ASliderFollowsThePointerBetweenItsEnds()
    {
        SceneObject bar = Box("Bar", Canvas.Object, 100, 0, 400, 40);
        Slider slider = bar.Add<Slider>(s =>
        {
            s.Max = 10;
            s.Step = 1;
        });
        List<float> values = [];
        slider.Changed.Add(values.Add);

        Drag(new(100, 20), new(900, 20), steps: 4);
        Assert.Equal([5f, 10], values);

        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Right);
        Assert.Equal(9, slider.Value);
        slider.Value = float.NaN;
        Assert.Equal(0, slider.Value);
        slider.Interactable = false;
        Drag(new(100, 20), new(900, 20), steps: 4);
        Assert.Equal(0, slider.Value);
    }

    private sealed class Look : Component, ISelectLook
    {
        public List<string> States { get; set; } = [];
        public void Show(SelectState state) => States.Add($"{Object.Name} {state}");
    }
}
