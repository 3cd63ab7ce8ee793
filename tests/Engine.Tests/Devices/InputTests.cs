/*
 * Checks how Input gathers fed events into frames, and how FramePace spaces those frames. Feed
 * only queues; Frame makes the events visible through Input's properties until the next one. The
 * pace tests run on ManualTime, so ten seconds pass without waiting.
 */
using System.Numerics;
using Engine.Backend;

namespace Engine.Tests.Devices;

public class InputTests : SceneTest
{
    [Fact]
    public void ASyllableAndTheEnterThatEndsItArriveInOrder()
    {
        Input.Feed(new(InputKind.Composition, Text: "글"));
        Frame();
        Assert.Equal(("글", ""), (Input.Composition, Input.Committed));
        Input.Feed(new(InputKind.Composition, Text: ""));
        Input.Feed(new(InputKind.Text, Text: "글"));
        Input.Feed(new(InputKind.KeyDown, Key: Key.Enter));
        Frame();
        Assert.Equal(("", "글"), (Input.Composition, Input.Committed));
        // The order within the frame is kept, so Enter comes after the syllable it ends.
        Assert.Equal([InputKind.Composition, InputKind.Text, InputKind.KeyDown], Input.Events.Select(e => e.Kind));
        Frame();
        Assert.Equal(("", 0), (Input.Committed, Input.Events.Count));
    }

    [Fact]
    public void AClickWithinOneFrameIsSeenAndFingersAreToldApart()
    {
        Input.Feed(new(InputKind.PointerDown, 1, new(10, 10)));
        Input.Feed(new(InputKind.PointerDown, 2, new(50, 50)));
        Input.Feed(new(InputKind.PointerUp, 1, new(12, 10)));
        Frame();
        // Finger 1 went down and up in one frame, and both are seen. Held is true because of
        // finger 2, while the position is where finger 1 was lifted.
        Assert.Equal((true, true, true, new Vector2(12, 10)), (Input.Down, Input.Up, Input.Held, Input.Position));
        Input.Feed(new(InputKind.PointerUp, 2, new(50, 50)));
        Frame();
        Assert.False(Input.Held);
    }

    [Fact]
    public void TheBackKeyCountsWhenLetGoAndNothingStaysHeldWithoutTheFocus()
    {
        Input.Feed(new(InputKind.KeyDown, Key: Key.Escape));
        Input.Feed(new(InputKind.PointerDown));
        Frame();
        Assert.False(Input.BackReleased);
        Input.ReleaseAll();
        Frame();
        // ReleaseAll drops the press without reporting Up, so nothing acts as if it had been
        // clicked.
        Assert.Equal((false, false, false), (Input.BackReleased, Input.Up, Input.Held));
        // The key's press was forgotten with the focus, so letting it go now doesn't count as
        // Back.
        Input.Feed(new(InputKind.KeyUp, Key: Key.Escape));
        Frame();
        Assert.False(Input.BackReleased);
        Input.Feed(new(InputKind.KeyDown, Key: Key.Escape));
        Input.Feed(new(InputKind.KeyUp, Key: Key.Escape));
        Frame();
        Assert.True(Input.BackReleased);

        // Under the hand lies something else in a window of another size.
        Input.Feed(new(InputKind.PointerDown));
        Frame();
        Screen.Resize(Screen.Height, Screen.Width);
        Frame();
        Assert.False(Input.Held);
    }

    /// <summary>
    /// Without the focus at most 30 frames come, unseen 10, and a lower rate asked for stays. Work
    /// of .04 seconds leaves room for 25 at most, whatever was asked.
    /// </summary>
    [Theory]
    [InlineData(60, true, true, .01, 60)]
    [InlineData(30, true, true, .01, 30)]
    [InlineData(60, true, true, .04, 25)]
    [InlineData(60, true, false, .01, 30)]
    [InlineData(60, false, false, .01, 10)]
    [InlineData(20, true, false, .01, 20)]
    public void FramesComeAtTheirRate(int asked, bool seen, bool focused, double work, int expected)
    {
        var time = new ManualTime();
        var pace = new FramePace(time);
        int frames = 0;
        while (time.Seconds < 10)
        {
            pace.Begin();
            frames++;
            // The work takes its time first, then the clock jumps over what the pace has left. The
            // added microsecond keeps rounding from leaving a sliver that never ends.
            time.Seconds += work;
            while (pace.Left(FramePace.Rate(asked, seen, focused)) is > 0 and var left) time.Seconds += left + 1e-6;
        }
        Assert.InRange(frames / 10.0, expected * .98, expected * 1.02);
    }

    [Fact]
    public void OnlyAWindowInUseWaitsForItsScreenAndNotForOneThatIsDark()
    {
        var time = new ManualTime();
        var pace = new FramePace(time);
        // The calls run in this order. The third waits, but its picture takes a whole second, as
        // on a dark screen, so the next one doesn't wait.
        Assert.Equal([true, false, true], [Waits(true, .016), Waits(false, .001), Waits(true, 1)]);
        Assert.False(Waits(true, .001));
        // After a minute the screen gets another chance.
        time.Seconds += 61;
        Assert.True(Waits(true, .016));

        bool Waits(bool focused, double seconds)
        {
            bool waits = pace.AwaitsScreen(focused);
            time.Seconds += seconds;
            pace.Shown();
            return waits;
        }
    }

    private sealed class ManualTime : TimeProvider
    {
        public double Seconds { get; set; }
        public override long TimestampFrequency => 1_000_000_000;
        /// <summary>
        /// Timestamps count billionths of a second, so .016 seconds give 16,000,000.
        /// </summary>
        public override long GetTimestamp() => (long)(Seconds * TimestampFrequency);
    }
}
