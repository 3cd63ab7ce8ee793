/*
 * Tests the static BehaviourManager, which calls registered callbacks at fixed moments of a frame,
 * and FramePerSeconds, which counts frames. MakePump creates the manager, and Frame advances the
 * loop by one frame of a given length. Callbacks log into the shared calls list, so each expected
 * list fixes both which callbacks ran and in what order. The static import is why AddEvent, Alarm
 * and FixedOnceUpdate stand without a class name.
 */
using Brix;
using Engine;
using static Brix.BehaviourManager;

namespace Framework.Tests.Pump;

public class BehaviourManagerTests : FrameworkTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void Every_mode_is_pumped_at_its_moment_with_its_seconds()
    {
        MakePump();
        // Two cameras show that BeginRender is called once a frame and not once per camera.
        new SceneObject("Camera").Add<Camera>();
        new SceneObject("Camera").Add<Camera>();
        // Seconds are logged in sixtieths: 1 is a frame's real length and 2 the same frame at
        // double speed.
        foreach (Mode mode in Enum.GetValues<Mode>()) AddEvent(mode, s => calls.Add($"{mode} {s * 60:0}"));
        FixedOnceUpdate += () => calls.Add("once");

        // At double speed one frame holds two physics steps, and the one-shot work runs after the
        // first of them only.
        Clock.TimeScale = 2;
        Frame();
        Assert.Equal(
            [
                "PhysicsStep 1", "once", "PhysicsStep 1", "Frame 2", "LateFrame 2",
                "UnscaledTime 1", "UnscaledOrPause 1", "BeginRender 2", "EndOfFrame 2",
            ], calls);

        calls.Clear();
        // With time standing still there is no physics step, yet one-shot work still runs.
        // UnscaledTime goes on, while UnscaledOrPause drops to 0.
        Clock.TimeScale = 0;
        FixedOnceUpdate += () => calls.Add("once");
        Frame();
        Assert.Equal(
            ["once", "Frame 0", "LateFrame 0", "UnscaledTime 1", "UnscaledOrPause 0", "BeginRender 0", "EndOfFrame 0"],
            calls);
    }

    [Fact]
    public void What_is_added_or_removed_during_a_pump_counts_from_the_next()
    {
        MakePump();
        Action<float> twice = _ => calls.Add("twice"), last = _ => calls.Add("last");
        AddEvent(Mode.Frame, twice);
        // The same callback may be registered twice and is then called twice; RemoveEvent takes
        // away one registration at a time.
        AddEvent(Mode.Frame, twice);
        AddEvent(Mode.Frame, _ =>
        {
            // Changes made during a pump leave that pump as it was. The first frame therefore
            // still calls "last" and both "twice"; the second calls the remaining "twice" and
            // "new", and the third just "twice".
            AddEvent(Mode.Frame, _ => calls.Add("new"), once: true);
            RemoveEvent(Mode.Frame, twice);
            RemoveEvent(Mode.Frame, last);
        }, once: true);
        AddEvent(Mode.Frame, last);

        Frame();
        Assert.Equal(["twice", "twice", "last"], calls);
        calls.Clear();
        Frame();
        Assert.Equal(["twice", "new"], calls);
        calls.Clear();
        Frame();
        Assert.Equal(["twice"], calls);
    }

    [Fact]
    public void Registrations_wait_for_the_manager_and_end_with_the_run()
    {
        // Callbacks registered before the manager exists are kept for it. An alarm is not: Alarm
        // returns null.
        AddEvent(Mode.Frame, _ => calls.Add("first"));
        AddEvent(Mode.Frame, _ => calls.Add("second"), once: true);
        // No frame calls this mode, so the entry must never show up.
        AddEvent(Mode.Menual, _ => calls.Add("never"));
        Assert.Null(Alarm(1, () => { }));
        Assert.False(BehaviourManager.Exists);

        MakePump();
        Assert.True(BehaviourManager.Exists);
        Frame();
        Frame();
        Assert.Equal(["first", "second", "first"], calls);

        calls.Clear();
        // When the quit event is raised, ApplicationQuit is already true and Exists already false.
        // A registration made after that is ignored.
        onApplicationQuit += () => calls.Add($"quit {ApplicationQuit} {BehaviourManager.Exists}");
        SceneLoop.Current.Quit();
        AddEvent(Mode.Frame, _ => calls.Add("late"));
        Frame();
        Assert.Equal(["quit True False"], calls);
    }

    [Fact]
    public void One_shot_work_asked_for_by_such_work_waits_for_the_following_step()
    {
        MakePump();
        FixedOnceUpdate += () =>
        {
            calls.Add("first");
            // Registered from within one-shot work, so it has to wait for the second step of this
            // double-length frame. If it ran in the same step, work that registers itself again
            // would never end.
            FixedOnceUpdate += () => calls.Add("second");
            throw new InvalidOperationException("broken");
        };
        // The exception thrown before it is logged and does not stop the other one-shot work of
        // the step.
        FixedOnceUpdate += () => calls.Add("beside");
        AddEvent(Mode.PhysicsStep, _ => calls.Add("step"));
        Frame(2 * FrameTime);
        Assert.Equal(["step", "first", "beside", "step", "second"], calls);
        Assert.Equal(["InvalidOperationException: broken"], TakeLog());
    }

    [Fact]
    public void One_shot_work_from_other_threads_is_never_lost()
    {
        MakePump();
        int done = 0;
        // Only the registrations come from other threads. The count takes no lock and relies on
        // the callbacks running inside Frame, on this thread.
        Task adding = Task.Run(() => Parallel.For(0, 20_000, _ => FixedOnceUpdate += () => done++));
        while (!adding.IsCompleted) Frame();
        // Picks up what was registered after the last frame of the loop had taken its share.
        Frame();
        Assert.Equal(20_000, done);
    }

    [Fact]
    public void A_failing_callback_ends_its_own_mode_for_this_frame()
    {
        MakePump();
        bool broken = true;
        // Throws in the first frame only. "after" is skipped there, being behind it in the same
        // mode, while "other" runs in both frames.
        AddEvent(Mode.LateFrame, _ => { if (broken) throw new InvalidOperationException("broken"); });
        AddEvent(Mode.LateFrame, _ => calls.Add("after"));
        AddEvent(Mode.UnscaledTime, _ => calls.Add("other"));
        Frame();
        broken = false;
        Frame();
        Assert.Equal(["other", "after", "other"], calls);
        Assert.Equal(["InvalidOperationException: broken"], TakeLog());
    }

    [Fact]
    public void Alarms_follow_game_time_and_can_be_stopped()
    {
        MakePump();
        Alarm(1, () => calls.Add("rung"));
        StopAlarm(Alarm(1, () => calls.Add("stopped")));
        Clock.TimeScale = 0;
        // Two seconds of real time pass, but no game time, so the alarm of one second stays
        // silent. The six frames below add 1.2 seconds and ring it once.
        for (int i = 0; i < 10; i++) Frame(.2f);
        Assert.Empty(calls);
        Clock.TimeScale = 1;
        for (int i = 0; i < 6; i++) Frame(.2f);
        Assert.Equal(["rung"], calls);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        MakePump();
        new SceneObject("Camera").Add<Camera>();
        float sum = 0;
        foreach (Mode mode in Enum.GetValues<Mode>()) AddEvent(mode, s => sum += s);
        // The first frames let lists grow and caches fill, so that the measured ones show the
        // steady state.
        for (int i = 0; i < 100; i++) Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Frames_are_counted_over_a_second_of_game_time()
    {
        FramePerSeconds counter = new SceneObject("Fps").Add<FramePerSeconds>(c =>
        {
            c.onFps.Bind(calls.Add);
            c.RenderScale = .5f;
            c.TargetFrameRate = 30;
        });
        Clock.TimeScale = 0;
        // Frames at time scale 0 are counted but add no time. The next eight of .125 make up
        // exactly one second, so the first report is 20 + 8 = 28 and the second 8.
        for (int i = 0; i < 20; i++) Frame(.125f);
        Clock.TimeScale = 1;
        for (int i = 0; i < 8; i++) Frame(.125f);
        Assert.Equal(["28"], calls);
        for (int i = 0; i < 8; i++) Frame(.125f);
        Assert.Equal(["28", "8"], calls);

        // The render scale given during setup is in force, but the frame rate is not: the clock
        // still says 60. Setting it on the running component passes it on at once.
        Assert.Equal((.5f, 60), (Graphics.RenderScale, Clock.TargetFrameRate));
        counter.TargetFrameRate = 40;
        Assert.Equal(40, Clock.TargetFrameRate);
    }
}
