/*
 * Checks the tweens: how position moves and ends, which moments are told and in what order, and
 * how each kind applies its value. Timer builds a TweenTimer that records the requested moments in
 * calls, and Half puts a tween of any kind on an object and evaluates it halfway. TweenFactor is
 * tested on its own for the rules beyond either end. Time comes from Frame, whose default step is
 * a sixtieth of a second.
 */
using System.Numerics;
using Brix;
using Engine;

namespace Framework.Tests.Tweens;

public class TweenTests : FrameworkTest
{
    private readonly List<string> calls = [];

    public TweenTests() => MakePump();

    [Fact]
    public void A_tween_ends_at_its_end_and_tells_so_after_it_is_switched_off()
    {
        TweenTimer tween = Timer(
            .25f, ITween.When.Enabled, ITween.When.Disabled, ITween.When.FirstLastPosition,
            ITween.When.LastPosition, ITween.When.FirstPosition);
        float value = 0;
        tween.onUpdated.Bind(v => value = v);
        for (int i = 0; i < 8; i++) Frame();
        // Eight frames are 8/60 of a second, and divided by the duration of .25 that is 8/15.
        // Sixteen would give 16/15, which is held at 1.
        Assert.Equal(8 / 15f, value, 4);
        for (int i = 0; i < 8; i++) Frame();
        Assert.Equal(1, value);
        // The order is that of the tween and not of the binding above. Disabled comes before the
        // end events, so their handlers find the tween already off, and FirstPosition stays silent
        // on the way forward.
        Assert.Equal(["Enabled", "Disabled", "FirstLastPosition", "LastPosition"], calls);
        Assert.False(tween.Enabled);

        calls.Clear();
        // Played backwards from 1, it ends at 0 and tells FirstPosition in place of LastPosition.
        tween.Play(false);
        for (int i = 0; i < 16; i++) Frame();
        Assert.Equal(0, value);
        Assert.Equal(["Enabled", "Disabled", "FirstLastPosition", "FirstPosition"], calls);
    }

    [Theory]
    [InlineData(default(ITween.Flag), .9f, true, 1, true, true)]
    [InlineData(ITween.Flag.Loop, .9f, true, .2f, true, false)]
    [InlineData(ITween.Flag.Loop, .1f, false, .8f, false, false)]
    [InlineData(ITween.Flag.PingPong, .9f, true, .8f, false, false)]
    [InlineData(ITween.Flag.PingPong, .1f, false, 0, false, true)]
    [InlineData(ITween.Flag.PingPong | ITween.Flag.Loop, .1f, false, .2f, true, false)]
    public void Beyond_an_end_the_flags_decide(
        ITween.Flag flags, float from, bool forward, float to, bool thenForward, bool finish)
    {
        var factor = new TweenFactor { position = from, forward = forward };
        // From .9 the step leads to 1.2: without flags it stops at 1 and finishes, Loop wraps it
        // to .2, and PingPong reflects it to .8 and turns back. From .1 it leads to -.2: Loop
        // gives .8, PingPong alone finishes at 0, and both flags together reflect it to .2 and go
        // forward again.
        factor.SetPosition(from + (forward ? .3f : -.3f), flags);
        Assert.Equal((to, thenForward, finish), (MathF.Round(factor.position, 4), factor.forward, factor.finish));
    }

    [Fact]
    public void A_bouncing_tween_tells_each_end_once()
    {
        TweenTimer tween = Timer(.1f, ITween.When.LastPosition, ITween.When.FirstPosition);
        tween.flags = ITween.Flag.Loop | ITween.Flag.PingPong;
        // Twenty frames are a third of a second, so with a duration of .1 the ends are reached
        // three times, at about .1, .2 and .3.
        for (int i = 0; i < 20; i++) Frame();
        Assert.Equal(["LastPosition", "FirstPosition", "LastPosition"], calls);
    }

    [Fact]
    public void Without_a_duration_it_only_tells_that_it_was_switched_off()
    {
        // With a duration of 0 neither enabling nor an end is told, so Disabled is the only entry.
        Timer(0, ITween.When.Enabled, ITween.When.LastPosition, ITween.When.Disabled).Enabled = false;
        Assert.Equal(["Disabled"], calls);
    }

    [Fact]
    public void A_delay_lets_the_step_in_which_it_ends_count_whole()
    {
        TweenTimer tween = Timer(1);
        // The tween is switched off first so that mode and delay are set before the enabling that
        // counts.
        tween.Enabled = false;
        tween.update = BehaviourManager.Mode.Frame;
        tween.delay = .2f;
        foreach (float from in (float[])[0, .12f])
        {
            tween.Enabled = true;
            Frame(.12f);
            Assert.Equal(from, tween.NormalizedPosition, 5);
            // After the first .12 the delay of .2 still holds. The second step reaches .24 and
            // counts in full, adding .12 and not just the .04 beyond the delay. On the second
            // round the delay applies again, but the position goes on from .12.
            Frame(.12f);
            Assert.Equal(from + .12f, tween.NormalizedPosition, 5);
            tween.Enabled = false;
        }
    }

    [Fact]
    public void Against_the_direction_only_the_value_follows()
    {
        TweenTimer tween = Timer(1, ITween.When.FirstPosition, ITween.When.FirstLastPosition);
        tween.PlayForward(.5f);
        // The tween runs forward, so being put at 0 is no arrival: the position changes, but it
        // stays enabled and tells nothing.
        tween.NormalizedPosition = 0;
        Assert.Equal((0f, true, 0), (tween.NormalizedPosition, tween.Enabled, calls.Count));
        // No LastPosition event was requested from Timer, so the first call has to make one that
        // the second finds again.
        Assert.Same(tween.GetEvent(ITween.When.LastPosition), tween.GetEvent(ITween.When.LastPosition));
    }

    [Fact]
    public void Each_kind_moves_its_own_value()
    {
        SceneObject parent = new("Parent"), target = new("Target", parent, rect: true);
        parent.Transform.LocalPosition = new(1, 0, 0);
        parent.Transform.LocalScale = new(2, 0, 1);
        RawImage image = target.Add<RawImage>(i => i.Color = new(1, 0, 0, .5f));
        CanvasGroup group = target.Add<CanvasGroup>();

        // Halfway the world scale is (2, 2, 2). Divided by the parent's (2, 0, 1) it gives 1 and 2
        // for X and Z, and the axis with a parent scale of 0 gets 0 instead of a division by zero.
        Half<TweenScale, Vector3>(target, Vector3.Zero, new(4, 4, 4), t => t.space = TweenScale.Space.World);
        Assert.Equal(new(1, 0, 2), target.Transform.LocalScale);
        // With applyAlpha off, the image keeps its own alpha of .5 while the colour is mixed.
        Half<TweenColor, Color>(target, new(1, 0, 0), new(0, 0, 1), t => t.applyAlpha = false);
        Assert.Equal(new(.5f, 0, .5f, .5f), image.Color);
        Half<TweenAlpha, float>(target, 0, 1);
        Assert.Equal((.5f, .5f), (group.Alpha, image.Color.A));
        Half<TweenRTSize, Vector2>(target, Vector2.Zero, new(10, 20));
        Assert.Equal(new(5, 10), target.Rect!.SizeDelta);
        // An object without a rect must be passed over without an exception; that is all this call
        // checks.
        Half<TweenRTPosition, Vector2>(new("No rect"), Vector2.Zero, new(10, 20));
        // The angles are mixed as plain numbers, (350 + 10) / 2 = 180, and not along the short way
        // through 0.
        Half<TweenRotation, Vector3>(target, new(0, 350, 0), new(0, 10, 0));
        Assert.Equal(180, target.Transform.LocalEulerAngles.Y, 2);
    }

    [Fact]
    public void A_group_starts_its_members_and_skips_the_destroyed()
    {
        TweenTimer alive = Timer(1), gone = Timer(1);
        gone.Object.DestroyNow();
        SceneObject owner = new("Group");
        // The destroyed tween stands first, so the group must get past it to reach the living one.
        TweenGroup group = owner.Add<TweenGroup>(g => g.tweens = [gone, alive]);
        alive.NormalizedPosition = .7f;
        owner.Active = false;
        // Enabling the group starts its members from the beginning, which takes alive from .7 back
        // to 0.
        owner.Active = true;
        Assert.Equal(0, alive.NormalizedPosition);
        group.Stop();
        Assert.False(alive.Enabled);
    }

    private static void Half<T, V>(SceneObject target, V from, V to, Action<T>? set = null) where T : ITween<V>, new()
    {
        T tween = target.Add<T>(t =>
        {
            t.SeValues(from, to);
            set?.Invoke(t);
        });
        tween.Evaluate(.5f);
        // Switched off, the tween cannot move the target again while the next kind is tested on
        // it.
        tween.Enabled = false;
    }

    private TweenTimer Timer(float duration, params ITween.When[] moments) =>
        new SceneObject("Timer").Add<TweenTimer>(t =>
        {
            t.duration = duration;
            foreach (ITween.When moment in moments) t.GetEvent(moment).Bind(() => calls.Add(moment.ToString()));
        });
}
