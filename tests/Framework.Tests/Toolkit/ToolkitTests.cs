/*
 * Checks the toolkit's behaviours that raise events over time: switching events, timed actions,
 * thrown bodies, particle effects and skipping in a timeline. The constructor calls MakePump, and
 * the tests then advance time with Frame, by a given step where the sums matter. Events made by
 * Says and other bound callbacks write into calls. Take returns what has gathered and empties the
 * list, so each assertion covers only what happened since the one before.
 */
using System.Numerics;
using Brix;
using Engine;
using static Brix.BehaviourEvent.Behaviour;

namespace Framework.Tests.Toolkit;

public class ToolkitTests : FrameworkTest
{
    private readonly List<string> calls = [];

    public ToolkitTests() => MakePump();

    [Fact]
    public void Switching_an_object_raises_the_first_event_of_each_kind()
    {
        SceneObject target = new("Target");
        target.Add<BehaviourEvent>(b => b.events.AddRange(
            [
                new(Start, Says("start")),
                new(StartAfterEnable, Says("again")),
                new(Disable, Says("off")),
                new(Disable, Says("never")),
            ]));
        Frame();
        // The event for enabling comes before the one for the start, though it was added later.
        // Switching on again repeats only the former.
        Assert.Equal(["again", "start"], Take());
        target.Active = false;
        target.Active = true;
        Assert.Equal(["off", "again"], Take());
    }

    [Fact]
    public void Steps_that_are_a_hair_short_still_make_their_time()
    {
        TimeAction action = Timed(.5f);
        action.update = BehaviourManager.Mode.Frame;
        action.Play();
        Assert.Empty(Take());
        // Twenty-five steps of .02 should make .5, but a sum of floats can fall just short. The
        // event must still come within these steps.
        for (int i = 0; i < 25; i++) Frame(.02f);
        Assert.Equal(["0.5"], Take());
    }

    [Fact]
    public void Timed_events_come_in_their_order()
    {
        TimeAction action = Timed(0, .5f, .5f, 1);
        action.Play();
        Assert.Equal(["0"], Take());
        Frame(.25f);
        // Playing while it runs does not begin anew: .25 before and .25 after reach .5, and both
        // events of that time come in the same step.
        action.Play();
        Frame(.25f);
        Assert.Equal(["0.5", "0.5"], Take());
        Frame(.25f);
        Frame(.25f);
        Assert.Equal(["1"], Take());
        Assert.False(action.Running);

        action.Play();
        // The new run has told its first event at once; disabling ends it, so two more steps do
        // not bring .5.
        action.Enabled = false;
        Frame(.25f);
        Frame(.25f);
        Assert.Equal(["0"], Take());
    }

    /// <summary>
    /// In the first case both times are 0, so no later time exists and the second event is left
    /// out. In the other, frames do not advance an action in this mode, so .1 is never reached.
    /// </summary>
    [Theory]
    [InlineData(BehaviourManager.Mode.PhysicsStep, 0)]
    [InlineData(BehaviourManager.Mode.Menual, .1f)]
    public void Without_a_later_time_or_seconds_only_the_first_event_comes(BehaviourManager.Mode mode, float second)
    {
        TimeAction action = Timed(0, second);
        action.update = mode;
        action.Play();
        Frame(.25f);
        Assert.Equal(["0"], Take());
    }

    [Fact]
    public void A_thrown_body_tells_once_that_it_rests()
    {
        // A fixed seed makes the random throw the same in each run.
        SharedRandom.Seed(1);
        new SceneObject("Ground").Add<Ground>();
        SceneObject pivot = new("Pivot"), bag = new("Bag");
        // A quarter turn about Y takes the pivot's forward throw (0, 0, 2) to (2, 0, 0), the
        // velocity expected below.
        pivot.Transform.LocalEulerAngles = new(0, 90, 0);
        ThrownBody body = bag.Add<ThrownBody>();
        RigidbodyBehaviour thrower = bag.Add<RigidbodyBehaviour>(r =>
        {
            r.items.AddRange(
                [
                    new(0, new(0, 0, 2), new(0, 0, 2), pivot),
                    new(RigidbodyBehaviour.Option.RandomFixed, new(0, 1, 0), new(1, 2, 1)),
                ]);
            r.onSleepRigidbody.Bind(() => calls.Add("rests"));
        });

        thrower.SetVelocity(0);
        Assert.True(Vector3.Distance(new(2, 0, 0), body.Velocity) < 1e-5);
        thrower.SetVelocity(1);
        // One random share serves all three axes. With the range from (0, 1, 0) to (1, 2, 1), a
        // share r gives (r, 1 + r, r), so Y is X plus 1 and Z equals X.
        Assert.Equal(body.Velocity.X + 1, body.Velocity.Y, 1e-5);
        Assert.Equal(body.Velocity.X, body.Velocity.Z);
        Assert.InRange(body.Velocity.X, 0, 1);
        for (int i = 0; i < 600; i++) Frame();
        Assert.Equal(["rests"], Take());

        thrower.SetVelocity(0);
        // Switched off before it comes to rest, the body must tell nothing, however many frames
        // follow.
        bag.Active = false;
        for (int i = 0; i < 600; i++) Frame();
        Assert.Empty(Take());
    }

    [Fact]
    public void A_repeating_effect_runs_out_after_its_delay()
    {
        EffectRenderer effect = new SceneObject("Effect").Add<EffectRenderer>(e => e.Effect = "coin");
        effect.Object.Add<ParticleBehaviour>(p =>
        {
            p.particles.Add(effect);
            p.postStop = 3;
            p.onParticleStopped.Bind(() => calls.Add("stopped"));
            p.onAllStop.Bind(() => calls.Add("all stopped"));
        });
        // These steps make 2.9 seconds, still short of the delay of 3. The next 29 reach 5.8,
        // enough for the effect to run out as well.
        for (int i = 0; i < 29; i++) Frame(.1f);
        Assert.Empty(Take());
        for (int i = 0; i < 29; i++) Frame(.1f);
        Assert.Equal(["stopped", "all stopped"], Take());
    }

    [Theory]
    [InlineData(.5, .5)]
    [InlineData(1.5, 3)]
    [InlineData(3.5, 3.5)]
    public void Skipping_goes_to_the_end_of_what_is_shown_but_not_past_the_opening(double from, double to)
    {
        SceneObject stage = new("Stage");
        Timeline timeline = stage.Add<Timeline>(t => t.Manual = true);
        timeline.Add(0, 4, share => calls.Add($"{share}"));
        TimelineBehaviour skipper = stage.Add<TimelineBehaviour>();
        // A clip is a start and a length, so this one covers 1 to 3 and the next 0 to 1; they are
        // added out of order on purpose of the lookup. From 1.5 the skip lands on 3, and the track
        // of length 4 then tells 3 / 4 = 0.75. At .5, in the opening clip, and at 3.5, beyond
        // both, nothing moves.
        skipper.AddClip(new(1, 2));
        skipper.AddClip(new(0, 1));
        timeline.Time = from;
        skipper.NextPosition();
        Assert.Equal(to, timeline.Time);
        Assert.Equal(from == to ? [] : ["0.75"], Take());
    }

    private TimeAction Timed(params float[] times) => new SceneObject("Timed").Add<TimeAction>(a =>
        a.times.AddRange(times.Select(t => new TimeAction.Event(t, Says($"{t}")))));

    private SceneEvent Says(string text)
    {
        SceneEvent said = new();
        said.Bind(() => calls.Add(text));
        return said;
    }

    private string[] Take()
    {
        // The copy must be made before the list is cleared.
        string[] taken = [.. calls];
        calls.Clear();
        return taken;
    }
}
