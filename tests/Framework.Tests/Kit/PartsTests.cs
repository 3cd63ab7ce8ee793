/*
 * Drives ready-made interface parts through simulated input and checks where they stand, which
 * sprites they show and what they report. A typical test builds a part with the Parts factory,
 * puts it under Surface, runs frames so that layout settles, then feeds taps, keys or wheel steps
 * and reads the scene. Callbacks write into the shared list calls, so a comparison with it checks
 * order and number at once. xUnit makes a new instance per test case, so that list starts empty.
 */
using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Framework.Tests.Kit;

public class PartsTests : KitTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void ADialogHoldsWhatItSaysAndAnswers()
    {
        SceneObject dialog = Dialog("알림", "게임을 끝낼까요?", Secondary("아니요", () => calls.Add("no")),
            Primary("예", () => calls.Add("yes")).Named("Yes"))
            .Closable(() => calls.Add("close"));
        SceneObject dim = Dim(dialog);
        // Wrapped in the dim but not yet under Surface, the dialog is not active; placing the
        // wrapper brings both to life.
        Assert.False(dialog.ActiveInHierarchy);
        dim.Under(Surface);

        Tap(dialog.Find("Answers/Yes")!);
        // The secondary button was given no name, so it is found as "Button".
        Tap(dialog.Find("Answers/Button")!);
        Tap(dialog.Find("Head/Close")!);

        Assert.Equal(["yes", "no", "close"], calls);
        Assert.Equal(984, dialog.Rect!.Rect.Width);
        // A point near the window's corner lies outside the dialog and hits the dim, not what is
        // beneath it.
        Assert.Same(dim, HitTest.At(new(10, 10)));
    }

    [Fact]
    public void APressedButtonSinksWithItsText()
    {
        SceneObject button = Primary("강화").Width(200).Pin(.5f, .5f).Under(Surface);
        SceneObject text = button.Children[0];
        Frames(2);
        float high = Middle(text).Y;

        Feed(InputKind.PointerDown, button);
        Frames(6);
        // Heights grow upwards, so sinking by 7 makes Y smaller. The last argument is a tolerance
        // of one unit.
        Assert.Equal(high - 7, Middle(text).Y, 1f);
        Assert.Same(Frame("button_primary_down"), button.Get<Image>()!.Sprite);

        Feed(InputKind.PointerUp, button);
        Frames(10);
        Assert.Equal(high, Middle(text).Y, 1f);
    }

    /// <summary>
    /// The first number says how many neighbours are placed, the others where the sign must then
    /// stand, measured from the button's middle. With all four sides taken it goes to the upper
    /// left corner: half of 360 to the left and half of 112 up gives (-180, 56).
    /// </summary>
    [Theory]
    [InlineData(0, 0, 100)]
    [InlineData(1, -224, 0)]
    [InlineData(2, 224, 0)]
    [InlineData(3, 0, -100)]
    [InlineData(4, -180, 56)]
    public void ACursorsSignStandsWhereNoWordsAre(int taken, float x, float y)
    {
        SceneObject button = Secondary("강화").Size(360, 112).Pin(.5f, .5f).Under(Surface);
        // These are in the order in which the sign tries its places. Pin counts y against Middle:
        // a word pinned at -100 takes the place that Middle reports as +100.
        Vector2[] around = [new(0, -100), new(-224, 0), new(224, 0), new(0, 100)];
        foreach (Vector2 place in around[..taken])
            Body("다음").Unbroken().Pin(.5f, .5f, place.X, place.Y).Fitted().Under(Surface);
        Frames();
        SceneObject cursor = Cursor();
        button.Holding(cursor);
        Frames(2);
        SceneObject sign = cursor.Find("Sign")!;
        Assert.InRange(Vector2.Distance(new(x, y), Middle(sign) - Middle(button)), 0, 10);
        Vector3 points = Vector3.Transform(Vector3.UnitX, sign.Rect!.LocalRotation);
        // A sign turned by whole quarters sends the x axis onto an axis, so the larger part is 1.
        // At 45 degrees it would be about .707.
        Assert.Equal(1, MathF.Max(MathF.Abs(points.X), MathF.Abs(points.Y)), 3);
    }

    [Fact]
    public void ACursorsSignKeepsFromUnderAControlOfACanvasAbove()
    {
        SceneObject button = Secondary("강화").Size(360, 112).Pin(.5f, .5f).Under(Surface);
        SceneObject above = new("Above", rect: true);
        above.Add(new Canvas { SortingOrder = 9 });
        // This button lies in a canvas of its own, at the place the sign would take first, so a
        // search through the cursor's own canvas alone would miss it.
        above.Holding(Secondary("골드").Size(200, 80).Pin(.5f, .5f, 0, -100));
        Frames();
        SceneObject cursor = Cursor();
        button.Holding(cursor);
        Frames(2);
        // Another X than the button's means that the sign stands neither straight above nor
        // straight below it.
        Assert.NotEqual(Middle(button).X, Middle(cursor.Find("Sign")!).X, 10f);
    }

    [Fact]
    public void ASwitchCanBePressedOnItsNameToo()
    {
        Chip(Body("자동 돌파").Get(out Label name), Switch().Get(out Toggle toggle))
            .SwitchedAnywhere().Pin(.5f, .5f).Under(Surface);
        Frames();
        Tap(name.Object);
        Assert.True(toggle.IsOn);
        // A tap on the switch itself must turn it once. If switch and row both answered, it would
        // end up on again.
        Tap(toggle.Object);
        Assert.False(toggle.IsOn);
    }

    [Fact]
    public void ADeadButtonIsFlatAndPaleUntilItLives()
    {
        SceneObject button = Secondary("최대").Pin(.5f, .5f).With<Button>(b => b.Interactable = false).Under(Surface);
        Label text = button.GetBelow<Label>()!;
        Frames();
        Assert.Equal(Look.Color.TextOff, text.Color);
        Assert.Same(Frame("button_disabled"), button.Get<Image>()!.Sprite);

        // No frame runs after this, so the setter itself has to change colour and sprite.
        button.Get<Button>()!.Interactable = true;
        Assert.Equal(Look.Color.TextMain, text.Color);
        Assert.Same(Frame("button_secondary"), button.Get<Image>()!.Sprite);
    }

    [Fact]
    public void OfTheTabsOneIsOn()
    {
        SceneObject second = Tab("방패", on => calls.Add($"방패 {on}")),
            tabs = Tabs(Tab("무기", on => calls.Add($"무기 {on}")), second).Width(400).Pin(.5f, .5f).Under(Surface);
        Frames();
        Assert.Equal(tabs.Children[0].Rect!.Rect.Width, second.Rect!.Rect.Width);

        Tap(second);
        Tap(second);

        // The first tab was on from the start without a call. The new tab reports before the old
        // one, and the second tap on it reports nothing.
        Assert.Equal(["방패 True", "무기 False"], calls);
        Assert.Same(Frame("tab_on"), second.Get<Image>()!.Sprite);
        Assert.Same(Frame("tab_off"), tabs.Children[0].Get<Image>()!.Sprite);
    }

    [Fact]
    public void AChosenTabLeavesItsNeighboursWhereTheyAre()
    {
        SceneObject wide = Tab("Achievements").AsWideAsItsName(), other = Tab("Daily").AsWideAsItsName();
        Tabs(other, wide).Width(300).Pin(.5f, .5f).Under(Surface);
        Frames(2);
        float before = Middle(other).X;
        Tap(wide);
        Frames(2);
        Assert.Equal(before, Middle(other).X);
    }

    /// <summary>
    /// The filling of a bar 200 wide is 194 at most, so .5 gives 97 and 7 is cut to 194. A value of
    /// .001 would come to about .2 but is shown 26 wide, while 0 and NaN show nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(.001f, 26)]
    [InlineData(.5f, 97)]
    [InlineData(7, 194)]
    [InlineData(float.NaN, 0)]
    public void ABarIsAsFullAsItsValue(float value, float width)
    {
        SceneObject bar = Bar(BarColor.Gold, value).Width(200).Pin(.5f, .5f).Under(Surface);
        Frames();
        Assert.Equal(width, bar.Find("Filling")!.Rect!.Rect.Width, 1f);
    }

    [Fact]
    public void ACellShowsOnlyWhatItHas()
    {
        // Grades count from 1, so grade 5 takes its frame from Look.Grades[4]; grade 0 is the
        // empty cell, and 9 is refused with an exception.
        Cell(5, "weapon_moon", count: "3", owned: false).Get(out ItemCell cell).Under(Surface);
        SceneObject part = cell.Object;
        Image picture = part.Find("Icon")!.Get<Image>()!;
        float grade = part.Find("Grade")!.Rect!.AnchoredPosition.Y;

        Assert.True(part.Find("Lock")!.Active);
        Assert.False(part.Find("Tag")!.Active);
        Assert.Equal((Frame(Look.Grades[4].Frame), Content.Sprite(IconKey("weapon_moon")), true),
            (part.Get<Image>()!.Sprite, picture.Sprite, picture.Color.A < 1));

        cell.Owned = true;
        cell.Tag = "새";
        cell.Grade = 0;
        cell.Icon = null;
        Assert.False(part.Find("Lock")!.Active);
        Assert.True(part.Find("Tag")!.Active);
        // The grade's height was read before there was a tag; a smaller Y now means it has moved
        // down to make room.
        Assert.True(part.Find("Grade")!.Rect!.AnchoredPosition.Y < grade, "The tag hides the grade.");
        Assert.Equal((Frame("cell_empty"), false, 1),
            (part.Get<Image>()!.Sprite, picture.Enabled, picture.Color.A));
        Assert.Throws<ArgumentOutOfRangeException>(() => cell.Grade = 9);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AListLongerThanItsPlaceMovesUnderTheWheel(bool sideways)
    {
        SceneObject last = Secondary("끝").Size(300, 300);
        // Six pieces of 300 make 1800 in a place of 900, so the last one starts well outside and
        // can't be hit until the list has moved.
        SceneObject[] rows = [.. Enumerable.Range(0, 5).Select(_ => Secondary("").Size(300, 300)), last];
        SceneObject list = sideways ? ScrollSideways(0, rows) : Scroll(0, rows);
        Column(0, list.Height(900)).Width(900).Pin(.5f, .5f).Under(Surface);
        Frames(2);
        Assert.NotSame(last, HitTest.At(Middle(last)));

        // The wheel event carries its step in Position and not a place, so the pointer has to be
        // over the list beforehand.
        Feed(InputKind.PointerMove, list);
        for (int i = 0; i < 60; i++)
        {
            Input.Feed(new(InputKind.Wheel, Position: new(0, -1)));
            Frames();
        }
        Assert.Same(last, HitTest.At(Middle(last)));
    }

    [Fact]
    public void EnterHandsOverTheLine()
    {
        Field("이름", calls.Add).Width(600).Pin(.5f, .5f).Get(out InputField field).Under(Surface);
        Tap(field.Object);
        Input.Feed(new(InputKind.Text, Text: "달토끼"));
        Frames();
        Input.Feed(new(InputKind.KeyDown, Key: Key.Enter));
        Frames();
        Assert.Equal(["달토끼"], calls);
    }

    [Fact]
    public void ARowIsATemplateOfItsOwnKind()
    {
        // The handler asks for its row's name when clicked, so a name given after cloning counts.
        // A single "생명력" in the list shows that the clone's handler is tied to its own button and
        // not to the template's or the other row's.
        SceneObject template = SceneObject.Template(() =>
            Row(Heading("").Named("Name"), Secondary("+1").Get(out Button plus)).With<Button>(_ =>
                plus.Clicked.Bind(() => calls.Add(plus.Object.Parent!.Name))));
        SceneObject list = Column(8).Cover().Under(Surface);
        foreach (string name in new[] { "공격력", "생명력" }) template.Clone(list).Named(name);

        Tap(list.Find("생명력/Button")!);

        Assert.Equal(["생명력"], calls);
    }

    [Fact]
    public void WhatPlayersWriteIsNoMarkup()
    {
        const string Written = "<size=900>하하</size>";
        Column(8,
            OwnChatLine(ChatMe(Written), Small("방금")),
            ChatLine(Icon("face_hero"), ChatOther(Written)),
            Field("").Get(out InputField field)).Cover().Under(Surface);
        Frames();
        field.Text = Written;

        // The text must be kept letter for letter in both chat lines and the field. If the size
        // tag were obeyed, the words would be far taller than 60.
        Label[] written = [.. Surface.GetAllBelow<Label>().Where(l => l.Text == Written)];
        Assert.Equal(3, written.Length);
        Assert.All(written, l => Assert.InRange(l.VisibleSize.Y, 20, 60));
    }
}
