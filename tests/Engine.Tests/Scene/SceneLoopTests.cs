namespace Engine.Tests.Scene;

public class SceneLoopTests : SceneTest
{
    private readonly List<string> story = [];

    private void Told(string expected)
    {
        Assert.Equal(expected, string.Join(", ", story));
        story.Clear();
    }

    [Fact]
    public void A_frame_runs_in_its_one_order()
    {
        SceneLoop loop = SceneLoop.Current;
        new SceneObject("o").Add<Recorder>(r => r.Story = story);
        Frame();
        story.Clear();
        loop.EndOfFrame += () => story.Add("end");
        loop.Draw += () => story.Add("draw");
        loop.Layout += () => story.Add("layout");
        loop.LateHook += _ => story.Add("late hook");
        loop.FrameHook += _ => story.Add("frame hook");
        loop.StepEnd += _ => story.Add("step end");
        loop.StepHook += _ => story.Add("step hook");
        loop.Standstill += () => story.Add("standstill");
        loop.Post(() => { story.Add("posted"); loop.Post(() => story.Add("next")); });
        Frame();
        Told("posted, step hook, o step, step end, frame hook, o frame, late hook, o late, layout, draw, end");
        Clock.TimeScale = 0;
        Frame();
        Told("next, standstill, frame hook, o frame, late hook, o late, layout, draw, end");
    }

    [Theory]
    [InlineData(1, 1 / 60f, 60, 60)]
    [InlineData(2, 1 / 60f, 60, 120)]
    [InlineData(1, 1 / 30f, 60, 120)]
    [InlineData(.5f, 1 / 60f, 9, 4)]
    [InlineData(0, 1 / 60f, 9, 0)]
    [InlineData(1, .25f, 1, 15)]
    public void Steps_follow_scaled_time(float scale, float frame, int frames, int steps)
    {
        int count = 0;
        SceneLoop.Current.StepHook += step =>
        {
            count++;
            Assert.Equal(Clock.FixedStep, step);
            Assert.Equal(Clock.FixedStep, Clock.Delta);
            Assert.Equal(count * (double)Clock.FixedStep, Clock.Time, 9);
        };
        Clock.TimeScale = scale;
        for (int i = 0; i < frames; i++) Frame(frame);
        Assert.Equal(steps, count);
        Assert.Equal(frames * (double)frame * scale, Clock.Time, 5);
        Assert.Equal(frame * scale, Clock.Delta);
    }

    [Fact]
    public void A_frame_that_comes_late_plays_a_quarter_of_a_second()
    {
        int steps = 0;
        SceneLoop.Current.StepHook += _ => steps++;
        Frame(3);
        Frame(3);
        Assert.Equal((30, .5, 6.0), (steps, Clock.Time, Clock.RealTime));
        Assert.Equal(["The frame came 3.00 s after the last; the game goes on 0.25 s later."], TakeLog());
        Assert.Throws<ArgumentOutOfRangeException>(() => Frame(-1));
    }

    [Fact]
    public void A_failing_listener_costs_only_itself()
    {
        SceneLoop.Current.FrameHook += _ => throw new InvalidDataException("boom");
        SceneLoop.Current.FrameHook += _ => story.Add("runs");
        Frame();
        Told("runs");
        Assert.Equal(["InvalidDataException: boom"], TakeLog());
    }

    private sealed class Ticker : Component
    {
        protected override void OnFrame(float delta) => Transform.LocalPosition += Transform.Forward * delta;
        protected override void OnLateFrame(float delta) => _ = Transform.Position;
        protected override void OnStep(float step) => Enabled = true;
    }

    private static IEnumerator<Wait?> Forever()
    {
        while (true) yield return null;
    }

    [Fact]
    public void A_frame_allocates_nothing()
    {
        for (int i = 0; i < 20; i++) new SceneObject("o" + i).Add<Ticker>().Run(Forever());
        SceneLoop.Current.StepHook += _ => { };
        Screen.Minimised = true;    // the recording device keeps what was drawn
        Frames(8);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(8);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
