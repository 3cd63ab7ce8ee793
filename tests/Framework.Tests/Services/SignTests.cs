using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;

namespace Framework.Tests.Services;

public sealed class SignTests : ServicesTest
{
    [Fact]
    public void A_toast_takes_the_place_of_the_last_and_goes_by_itself()
    {
        Toast toast = Toast.Instance!;
        toast.onFirstMessage.AddOnce(() =>
        {
            Toast.Show("b");
            Toast.Show("b");
        });
        toast.onShow.Add(Calls.Add);
        Toast.Show("a");
        Assert.Equal(["a"], Calls);
        Wait(2.1f);
        Assert.Equal(["a", "b"], Calls);
        Wait(1);
        Toast.Show("c");
        Assert.Equal("c", TextOf(toast.Object));
        Wait(1.9f);
        Assert.True(toast.Object.Active);
        Wait(.2f);
        Assert.False(toast.Object.Active);
        Assert.Equal(["a", "b", "c"], Calls);
    }

    [Theory]
    [InlineData(1920, 1080, 300, 500, 625)]
    [InlineData(1920, 1080, 1800, 500, 1585)]
    [InlineData(540, 960, 270, 500, 270)]
    [InlineData(540, 960, 270, 700, 270)]
    public void A_toast_comes_up_in_the_middle_of_the_side_that_was_pressed_but_not_over_the_press(
        int width, int height, int x, int y, int middle)
    {
        Screen.Resize(width, height);
        Input.Feed(new(InputKind.PointerDown, Position: new(x, y)));
        Frame();
        Toast.Show("a");
        Wait(.2f);
        SceneObject toast = Toast.Instance!.Object;
        Assert.Equal(middle, HitTest.MiddleOf(toast).X, 1f);
        Assert.False(toast.Rect!.Rect.Contains(HitTest.ToElement(toast, new(x, y))!.Value));
    }

    [Theory]
    [InlineData(690, 730, false)]
    [InlineData(670, 710, true)]
    public void A_toast_moves_aside_from_what_stands_over_the_scene(int low, int high, bool rises)
    {
        Screen.Resize(540, 960);
        Input.Feed(new(InputKind.PointerMove, Position: new(270, 100)));
        Toast.Instance!.ListCovers = covers => covers.AddRange([new(150, low, 240, high - low), new(0, 0, 50, 960)]);
        Toast.Show("a");
        Wait(.3f);
        Span<Vector3> toast = stackalloc Vector3[4];
        Toast.Instance.Object.Rect!.WorldCorners(toast);
        float gap = rises ? toast[0].Y - high : low - toast[1].Y;
        Assert.InRange(gap, 1, 20);
    }

    [Fact]
    public void A_press_leaves_a_ring_for_a_moment()
    {
        List<int> rings = [];
        for (int press = 0; press < 5; press++)
        {
            Tap(Surface);
            rings.Add(Rings());
            Wait(.3f);
            rings.Add(Rings());
        }
        Assert.Equal([1, 0, 1, 0, 1, 0, 1, 0, 1, 0], rings);

        static int Rings() => Scenes.FindAny<TouchEffect>()!.Object.Children.Count(ring => ring.Active);
    }

    [Theory]
    [InlineData(540, 960, 900)]
    [InlineData(1920, 1080, 900)]
    public void A_toast_stands_above_the_popup_in_which_the_pointer_is(int width, int height, int high)
    {
        Screen.Resize(width, height);
        SceneObject frame = Parts.Popup("", Parts.Body("").Height(high)), popup = frame.Popping().Under(Surface);
        popup.Active = true;
        Input.Feed(new(InputKind.PointerMove, Position: new(width / 2, height / 2)));
        Wait(1);
        Toast.Show("a");
        Wait(.3f);
        Assert.Equal(HitTest.MiddleOf(frame).X, HitTest.MiddleOf(Toast.Instance!.Object).X, 1f);
        Span<Vector3> toast = stackalloc Vector3[4], below = stackalloc Vector3[4];
        Toast.Instance.Object.Rect!.WorldCorners(toast);
        frame.Rect!.WorldCorners(below);
        Assert.True(toast[0].Y > below[1].Y);
    }

    [Fact]
    public void A_toast_makes_way_for_a_greater_popup_that_opens_under_it()
    {
        Screen.Resize(540, 960);
        Input.Feed(new(InputKind.PointerMove, Position: new(270, 480)));
        SceneObject small = Open(300);
        Toast.Show("a");
        Wait(.3f);
        SceneObject great = Open(1200);
        Rect toast = HitTest.AreaOf(Toast.Instance!.Object);
        Assert.InRange(toast.Y, HitTest.AreaOf(great).YMax, 960);
        Assert.True(toast.Y > HitTest.AreaOf(small).YMax);

        SceneObject Open(int height)
        {
            SceneObject frame = Parts.Popup("", Parts.Body("").Height(height));
            frame.Popping().Under(Surface).Active = true;
            Wait(.5f);
            return frame;
        }
    }

    [Fact]
    public void A_toast_leaves_what_lay_behind_its_popup_once_that_has_gone()
    {
        Screen.Resize(540, 960);
        Input.Feed(new(InputKind.PointerMove, Position: new(270, 480)));
        SceneObject popup = Parts.Popup("", Parts.Body("").Height(1200)).Popping().Under(Surface);
        popup.Active = true;
        Wait(.5f);
        Toast.Show("a");
        Wait(.3f);
        Rect sign = HitTest.AreaOf(Toast.Instance!.Object);
        Toast.Instance.ListCovers = covers => covers.Add(sign);
        Wait(.1f);
        Assert.Equal(sign, HitTest.AreaOf(Toast.Instance.Object));
        popup.Active = false;
        Wait(.1f);
        Assert.Equal(0, HitTest.AreaOf(Toast.Instance.Object).Intersect(sign).Height);
    }

    [Theory]
    [InlineData(570, false), InlineData(152, true)]
    public void A_long_toast_leaves_a_sheets_close_button_free(float top, bool headed)
    {
        Screen.Resize(540, 960);
        SceneObject frame = Parts.Sheet(headed ? Parts.Head("") : null).Cover(new(0, top, 0, 0)),
            sheet = frame.Rising().Under(Surface);
        sheet.Active = true;
        Input.Feed(new(InputKind.PointerMove, Position: new(270, 40)));
        Wait(1);
        Toast.Show("The next level costs jewels too. Click again to pay.");
        Wait(.3f);
        Rect toast = HitTest.AreaOf(Toast.Instance!.Object),
            close = HitTest.AreaOf((frame.Find("Head") ?? frame).Find("Close")!);
        Assert.True(toast.YMax > close.Y && toast.Y < close.YMax, "They stand side by side.");
        Assert.True(toast.X >= 0 && toast.XMax < close.X, $"{toast} {close}");
    }

    [Fact]
    public void A_toast_leaves_the_top_bar_free_above_a_tall_sheet()
    {
        Screen.Resize(540, 960);
        float top = Look.Layout("tallSheet").Y;
        SceneObject frame = Parts.Sheet().Cover(new(0, top, 0, 0)), sheet = frame.Rising().Under(Surface);
        sheet.Active = true;
        Input.Feed(new(InputKind.PointerMove, Position: new(270, 480)));
        Wait(1);
        Toast.Show("a");
        Wait(.3f);
        Span<Vector3> toast = stackalloc Vector3[4], below = stackalloc Vector3[4];
        Toast.Instance!.Object.Rect!.WorldCorners(toast);
        frame.Rect!.WorldCorners(below);
        Assert.True(toast[1].Y <= below[1].Y + 1);
    }

    [Fact]
    public void The_busy_sign_stays_while_anybody_holds_it()
    {
        LoadingIcon sign = LoadingIcon.Instance!;
        LoadingIcon.Show("A", "a");
        LoadingIcon.Show("B", "b");
        LoadingIcon.Show("B", "");
        LoadingIcon.ShowWithTable("C", "String/시스템/알림");
        Assert.Equal("알림", TextOf(sign.Object));
        LoadingIcon.Hide("C");
        Assert.Equal("", TextOf(sign.Object));
        LoadingIcon.Hide("A");
        LoadingIcon.Hide("B");
        LoadingIcon.Hide("X");
        Assert.True(sign.Object.Active);

        Scenes.LoadAlone("Next", SceneServices.Compose);
        Assert.Same(sign, LoadingIcon.Instance);
        Assert.Same(sign.Object, HitTest.At(new(10, 10)));
        LoadingIcon.Hide("B");
        Assert.False(sign.Object.Active);
        Assert.Null(HitTest.At(new(10, 10)));
    }

    [Fact]
    public void Without_services_calls_do_nothing()
    {
        FrameworkState.Reset();
        Toast.Show("a");
        LoadingIcon.Show("A", "a");
        LoadingIcon.Hide("A");
        WatchLoading.Show();
        WatchLoading.Hide();
        FadeInOut.FadeOut("", () => Calls.Add("out"));
        FadeInOut.FadeIn("", () => Calls.Add("in"));
        Assert.Equal(["out", "in"], Calls);
    }
}
