/*
 * Drives the battle timer by hand, one Clock.DefaultStep at a time, and compares the order in
 * which callbacks write into calls. The timer's state is static, so the constructor clears it
 * through Dispose before it adds the BehaviourManager and initializes the timer; each test thus
 * begins at frame 0.
 */
using Brix;
using Engine;
using BattleTimer = Brix.IdleGame.Timer;

namespace Battle.Tests;

public sealed class TimerTests : IDisposable
{
    private readonly List<string> calls = [];

    public TimerTests()
    {
        Dispose();
        new SceneObject("Pump").Add<BehaviourManager>();
        BattleTimer.Initialize();
    }

    public void Dispose()
    {
        FrameworkState.Reset();
        BattleState.Reset();
    }

    [Fact]
    public void Each_phase_runs_the_callbacks_that_stand_when_it_begins()
    {
        // Declared ahead of its lambda, which needs the variable to unsubscribe itself.
        Action? last = null;
        BattleTimer.OnProjectileUpdate += First;
        BattleTimer.OnFixedUpdate += Second;
        Step();
        Assert.Equal(["first", "second", "same step"], calls);
        Step();
        Assert.Equal(["first", "second", "same step", "next step"], calls);
        Assert.Equal(2, BattleTimer.Frame);

        void First()
        {
            calls.Add("first");
            BattleTimer.OnProjectileUpdate -= First;
            // The fixed phase of this step has not begun yet, so the callback still runs in it,
            // after Second.
            BattleTimer.AddOnceFixedUpdate(() => calls.Add("same step"));
        }

        void Second()
        {
            calls.Add("second");
            BattleTimer.OnFixedUpdate -= Second;
            last = () =>
            {
                calls.Add("next step");
                BattleTimer.OnProjectileUpdate -= last;
            };
            // The projectile phase of this step is already over: the callback waits for the next
            // one.
            BattleTimer.OnProjectileUpdate += last;
        }
    }

    [Fact]
    public void A_stopped_or_paused_battle_stands_still_and_goes_on_at_its_speed()
    {
        BattleTimer.Stop = true;
        BattleTimer.TimeScale = 2;
        Step(10);
        Assert.Equal(0, BattleTimer.Frame);
        // The pause is set before the stop is lifted, so the battle has no moment to run in
        // between.
        BattleTimer.PauseCount = 1;
        BattleTimer.Stop = false;
        Assert.Equal(0, Clock.TimeScale);
        BattleTimer.PauseCount = -1;
        Assert.Equal(2, Clock.TimeScale);
        Step(10);
        // Ten steps at the doubled speed, which was set while the battle stood still.
        Assert.Equal(20, BattleTimer.Frame);
    }

    [Fact]
    public void Alarms_ring_once_in_game_time_and_a_holder_has_one_callback()
    {
        BattleTimer.AddTimer(0, () => calls.Add("now"));
        BattleTimer.AddTimer(.5f, () => calls.Add("half"));
        var holder = new BattleTimer.Updator();
        holder.Start(() => calls.Add("old"));
        // Replaces the first callback, so "old" is never heard.
        holder.Start(() => calls.Add("new"));
        Step();
        holder.Stop();
        Assert.False(holder.IsActive);
        // 29 steps in all, still short of half a second; the 10 after them go past it.
        Step(28);
        Assert.Equal(["now", "new"], calls);
        Step(10);
        Assert.Equal(["now", "new", "half"], calls);
    }

    private static void Step(int count = 1)
    {
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }
}
