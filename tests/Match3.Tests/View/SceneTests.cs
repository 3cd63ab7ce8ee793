/*
 * Tests the parts of a scene around the board: cameras, panel fitting, event relays with the match
 * counter, and flights to a goal. They share the static Blackboard and the scene loop, so a test
 * sets up its board first and then advances frames for components to react. Expected sizes and
 * positions are worked out from the screen, the panel and the board.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3.Tests.View;

public sealed class SceneTests : ViewTest
{
    /// <summary>
    /// The first size is 4 times height by width, 4 * 1950 / 900 = 8.67, but not below 4: in
    /// landscape the 2.25 is raised. The third is 4.75 times height by width, 4.75 * 1920 / 1080 =
    /// 8.44, and landscape keeps the values of the first row.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 7.11f, 4.75f, 8.44f)]
    [InlineData(900, 1950, 8.67f, 5.79f, 10.29f)]
    [InlineData(1920, 1080, 4, 4.75f, 8.44f)]
    public void CamerasShowTheirTilesOnEveryScreen(int width, int height, float byTiles, float byHeight, float byWidth)
    {
        Screen.Resize(width, height);
        Show("12");
        var lens = new SceneObject("Lens");
        VirtualCamera camera = lens.Add<VirtualCamera>();
        lens.Add<CameraOrthoSize>();
        float Sized(CameraSize.AspectMode mode)
        {
            lens.Add<CameraSize>(size => size.aspectMode = mode);
            Frames(1);
            return MathF.Round(BoardCamera.Main!.Size, 2);
        }
        // Elements of a tuple are evaluated from left to right, so the lens is read before Sized
        // adds a component that changes the size.
        Assert.Equal((byTiles, byHeight, byWidth),
            (MathF.Round(camera.Lens.Size, 2), Sized(CameraSize.AspectMode.HeightControlsWidth), Sized(default)));
    }

    [Fact]
    public void TheBoardIsFittedIntoTheMiddleOfAPanel()
    {
        Show("123/456");
        SceneObject panel = Parts.Layers().At(100, 200, 950, 1500);
        Parts.Surface("Canvas", 0, panel).Under(null);
        Camera camera = BoardCamera.Main!;
        camera.Object.Add(new CameraRectTransform { rectTransform = panel.Rect! });
        FieldPosition corner = new SceneObject("Corner").Add<FieldPosition>(p => p.pivotOnField = Vector2.One);
        Frames(1);
        Vector3 seen = camera.WorldToScreen(corner.Transform.Position);
        // The middle of the panel is at x = 100 + 950 / 2 = 575. The board of 3 by 2 cells is
        // shown at 100 pixels a cell, so its top right corner lies 150 and 100 from there.
        Assert.Equal((575 + 150, 970 + 100), (MathF.Round(seen.X), MathF.Round(seen.Y)));
    }

    [Fact]
    public void EachEntryHearsItsEventOnceAndMatchesAreCountedUntilTheRest()
    {
        SceneObject root = Show("1123/3312");
        List<string> heard = [];
        FieldEvent._FieldEvent Entry(FieldEvent.Event e) => new(e, BoardLook.Bound(() => heard.Add(e.ToString())));
        FieldEvent relay = root.Add<FieldEvent>(e => e.fieldEvents =
            [Entry(FieldEvent.Event.Shuffle), Entry(FieldEvent.Event.Shuffle), Entry(FieldEvent.Event.OffStay),
                Entry(FieldEvent.Event.AllStay)]);
        root.Get<Combo>()!.onCount.Add(count => heard.Add($"{count}"));
        // Switching the relay off and on must leave one subscription for an entry, neither none
        // nor two.
        relay.Enabled = false;
        relay.Enabled = true;

        // The 1 of the lower row goes up and makes 1113 there: one match, then a count of 0 at
        // rest.
        Field.SwapResult swap = Field.Instance!.SwapBegin(new(2, 0), new(2, 1), forceMove: false);
        Field.Instance.SwapEnd(swap);
        Frames(60);
        // Both calls reaching both Shuffle entries would be heard four times, but two are
        // expected: a shuffle that was not made passes null.
        Blackboard.Shuffle(null);
        Blackboard.Shuffle([]);
        Assert.Equal("OffStay 1 0 AllStay Shuffle Shuffle", string.Join(' ', heard));
    }

    [Fact]
    public void AFlightReportsItsArrivalEvenWhenItNeverStarted()
    {
        Show("12");
        List<(Vector3, Vector3)> flights = [];
        List<int> arrived = [];
        Blackboard.onGoalArrived += arrived.Add;
        SceneObject template = BoardLook.Template("Probe", view =>
            view.Add<MatchGoal>(goal => goal.delay = .1f).onPlay.Bind((from, to) => flights.Add((from, to))));
        template.InitializePool(new("Shelf"));
        // The flight gets its tile, start and goal from these statics, so they must be set before
        // a view is taken from the pool.
        Blackboard.Current = Top(0, 0);
        Blackboard.MoveToPosition = Vector3.One;
        MatchGoal.GoalPosition = Vector3.UnitX;

        MapDesign.Object flown = template.DequeuePool(null, default, -1);
        // Released before its delay of .1 seconds is over, it never plays, yet its arrival must be
        // reported or the goal would wait for it.
        template.DequeuePool(null, default, -1).Release();
        Frames(10);
        // The one arrival is that of the view cut short. The other flight is still out and keeps
        // the board from counting as frozen.
        Assert.Equal((1, false), (arrived.Count, Blackboard.IsFreeze));
        flown.Release();
        Assert.Equal([(Vector3.One, Vector3.UnitX)], flights);
        Assert.Equal([Top(0, 0).InstanceID, Top(0, 0).InstanceID], arrived);
        Assert.True(Blackboard.IsFreeze);
    }
}
