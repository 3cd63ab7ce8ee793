/*
 * Checks the parts that play, pause and hold clips by number on an object with a MotionPlayer.
 * Make builds such an object with three clips and events that write into calls, so a test reads
 * the order of events from that list. Time passes through Run, in frames of .05 seconds, after the
 * constructor has called MakePump. Expected positions follow from the clip lengths in Clips: 1
 * second for idle and glow, .5 for attack.
 */
using Brix;
using Engine;

namespace Framework.Tests.Animation;

public class PlayAnimationTests : FrameworkTest
{
    private readonly List<string> calls = [];

    public PlayAnimationTests() => MakePump();

    [Fact]
    public void Finished_clips_are_told_once_and_replaced_ones_never()
    {
        PlayAnimation player = Make(p => p.onAnyFinishEvent.Bind(clip => calls.Add("any " + clip)));
        player.Play(1);
        Run(.1f);
        // The attack is replaced after .1 seconds, before its moment at .2 and its end at .5, so
        // neither may appear in calls.
        player.Play(0);
        Run(1.5f);
        // Idle loops and is well into its second round after 1.5 seconds, yet its finish is told
        // once.
        Assert.Equal(["idle", "any idle"], calls);
        player.Play(1);
        Run(.6f);
        // Attack has no finish event of its own name, so its end reaches just the general one.
        Assert.Equal(["idle", "any idle", "Impact", "any attack"], calls);
        Assert.Equal((1, 1f), (player.LastPlay, player.GetCurrent().normalizeTime));
    }

    [Fact]
    public void A_clip_of_its_own_layer_leaves_the_base_layer_alone()
    {
        PlayAnimation player = Make(p => p.layers = [new("glow", 2, .5f)]);
        player.Play(0);
        Run(.25f);
        player.Play(2);
        // LastPlay takes the number of the layered clip, while LastAnimation and Position stay
        // with the base clip.
        Assert.Equal(("idle", 2), (player.LastAnimation.name, player.LastPlay));
        Assert.Equal((.25f, 2, .5f),
            (MathF.Round(player.Position, 3), player.GetState(2).Layer, player.GetState(2).Weight));
        Run(.25f);
        Assert.True(player.GetState(0).Playing && player.GetState(2).Playing);
    }

    /// <summary>
    /// At time scale 0 half a real second moves Unscaled alone. At scale 2 the next .2 seconds
    /// count as .4 for Current and as .2 for the other two, so UnscaledOrPause follows real time
    /// except while the game stands.
    /// </summary>
    [Theory]
    [InlineData(PlayAnimation.TimeMode.Current, 0)]
    [InlineData(PlayAnimation.TimeMode.Unscaled, .5f)]
    [InlineData(PlayAnimation.TimeMode.UnscaledOrPause, 0)]
    public void Real_time_moves_clips_on_while_the_game_stands(PlayAnimation.TimeMode mode, float position)
    {
        PlayAnimation player = Make(p => p.update = mode);
        player.Play(0);
        Clock.TimeScale = 0;
        Run(.5f);
        Assert.Equal(position, player.Position, 3);
        Clock.TimeScale = 2;
        Run(.2f);
        Assert.Equal(position + (mode == PlayAnimation.TimeMode.Current ? .4f : .2f), player.Position, 3);
    }

    [Fact]
    public void A_mask_selects_among_the_clips()
    {
        PlayAnimation player = Make();
        // Each bit stands for a clip: 5 is binary 101 and picks clips 0 and 2. Mask 2 leaves the
        // attack alone, and 8 points past the three clips and throws.
        Assert.Equal([0, 2], player.Randoms(5));
        player.RandomPlayAndStart(2);
        // A random choice does not count as a numbered play, so LastPlay is still -1.
        Assert.Equal(("attack", -1), (player.LastAnimation.name, player.LastPlay));
        Assert.InRange(player.GetState(1).Time, 0, .5f);
        Assert.Contains("selects none", Assert.Throws<ArgumentException>(() => player.RandomPlay(8)).Message);

        PlayAnimation many =
            Make(clips: [.. Enumerable.Range(0, 40).Select(i => new Motion($"m{i}", 1, (_, _) => { }))]);
        // A mask has 32 bits and bit numbers wrap around, so clip 32 shares bit 0 with clip 0.
        Assert.Equal([0, 32], many.Randoms(1));
    }

    [Fact]
    public void Actions_join_the_events_of_their_names_and_leave_them_again()
    {
        PlayAnimation player = Make();
        AnimationAction[] actions =
            [new("Impact", () => calls.Add("hit")), new("Dead", () => calls.Add("dead")), new("None", null)];
        player.AddEventAction(actions);
        // Impact joins the event that Make set up, Dead gets a new one, and None has no action and
        // adds nothing.
        Assert.Equal(["Impact", "Dead"], player.Events.Select(e => e.name));
        player.Play(1);
        Run(.3f);
        player.SendEvent("Dead");
        player.SendEvent("Nobody");
        // The event's own listener runs before the added action, and a name without an event is
        // ignored.
        Assert.Equal(["Impact", "hit", "dead"], calls);
        player.RemoveEventAction(actions);
        player.SendEvent("Dead");
        Assert.Equal(3, calls.Count);
    }

    [Fact]
    public void A_paused_player_goes_on_as_fast_as_before()
    {
        PlayAnimation player = Make();
        AnimationPause pause = default;
        pause.Pause(player);
        // Nothing was playing, so there was nothing to pause and nothing to resume.
        Assert.False(pause.Resume());
        player.Play(0);
        player.Speed(0, 2);
        // Pausing must remember the speed of 2, not assume 1: after resuming, .2 seconds move the
        // clip by .4, and the remaining .6 will take .3 seconds. A second Resume finds nothing
        // left to do.
        pause.Pause(player);
        Run(.2f);
        Assert.Equal((true, 0f), (pause.IsPause, player.Position));
        Assert.Equal((true, false), (pause.Resume(), pause.Resume()));
        Run(.2f);
        Assert.Equal(.4f, player.Position, 3);
        Assert.Equal(.3f, player.GetCurrent().Remaining, 3);
    }

    [Fact]
    public void A_held_pose_lets_the_one_before_go()
    {
        HoldAnimation hold = Body(Clips()).Add<HoldAnimation>(h => h.states = [new("idle", .3f), new("attack", .1f)]);
        MotionPlayer player = hold.Object.Get<MotionPlayer>()!;
        hold.Hold(0);
        Run(.5f);
        // The clip stands at its chosen time with speed 0, although half a second has passed.
        Assert.Equal((.3f, 0f), (player.Get("idle").Time, player.Get("idle").Speed));
        hold.Hold(1);
        // Taking up a new pose gives the old clip its speed back; otherwise idle would stay frozen
        // when played later. Disabling the part releases the current one likewise.
        Assert.Equal((1f, 0f), (player.Get("idle").Speed, player.Get("attack").Speed));
        hold.Enabled = false;
        Assert.Equal(1, player.Get("attack").Speed);
    }

    private static void Run(float seconds)
    {
        // Rounding comes before the cast, which would cut a product just below a whole number and
        // lose a frame.
        for (int i = (int)MathF.Round(seconds * 20); i > 0; i--) Frame(.05f);
    }

    private Motion[] Clips() =>
    [
        new("idle", 1, (_, _) => { }, Loop: true),
        new("attack", .5f, (_, _) => { }) { Moments = [new(.2f, "Impact")] },
        new("glow", 1, (_, _) => { }, Loop: true),
    ];

    private static SceneObject Body(Motion[] clips)
    {
        SceneObject body = new("Body");
        body.Add<MotionPlayer>(p =>
        {
            // No clip may start by itself, or positions and events would not begin with the test's
            // own Play.
            p.PlayAutomatically = false;
            foreach (Motion clip in clips) p.Include(clip);
        });
        return body;
    }

    private PlayAnimation Make(Action<PlayAnimation>? set = null, Motion[]? clips = null) =>
        Body(clips ?? Clips()).Add<PlayAnimation>(p =>
        {
            SceneEvent finished = new(), impact = new();
            finished.Bind(() => calls.Add("idle"));
            impact.Bind(() => calls.Add("Impact"));
            p.finishEvents = [new("idle", finished)];
            p.Events = [new("Impact", impact)];
            // The caller's changes come last, so they can replace the defaults above or add to
            // them.
            set?.Invoke(p);
        });
}
