/*
 * Checks the parts that steer an Animator by number or take it over for a single clip. The
 * constructor gives each test a fresh animator with four clips of half a second, of which jump
 * alone does not loop, and with parameters and rules to move between them. A test sets parameters
 * or plays a number, lets frames pass so that the rules are applied, and then reads the state.
 */
using Brix;
using Engine;

namespace Framework.Tests.Animation;

public class PlayAnimatorTests : FrameworkTest
{
    private readonly Animator animator;

    public PlayAnimatorTests()
    {
        animator = new SceneObject("Body").Add<Animator>(a =>
        {
            foreach (string clip in (string[])["idle", "run", "jump", "wave"])
                a.Player.Include(new(clip, .5f, (_, _) => { }, Loop: clip != "jump"));
            a.Parameters.AddRange(
                [
                    new("Speed", ParameterKind.Float),
                    new("Step", ParameterKind.Int),
                    new("Tired", ParameterKind.Bool),
                    new("Jump", ParameterKind.Trigger),
                ]);
            // A rule without a source state applies from any state, and one without a parameter is
            // taken when its clip ends. Idle and run share the limit of 1 on Speed, so exactly one
            // of their two rules holds at a time.
            a.Rules.AddRange(
                [
                    new(null, "jump", "Jump"),
                    new("idle", "run", "Speed", v => v > 1),
                    new("run", "idle", "Speed", v => v <= 1),
                    new("jump", "idle"),
                ]);
        });
    }

    [Fact]
    public void Each_number_sets_the_parameters_that_choose_the_motion()
    {
        PlayAnimator player = animator.Object.Add<PlayAnimator>(p =>
        {
            // Entries pair the position of an animator parameter with its value as text, read by
            // the parameter's kind: true becomes 1. The trigger needs no value.
            p.paramaters = [new(0, "2.5"), new(1, "3"), new(2, "true"), new(3)];
            p.animations = [new(), new()];
            // Playing a number changes the state by way of its event, which applies the parameter
            // that a rule waits for.
            p.animations[0].onPlay.Bind(() => p.ApplyParameter(0));
            p.animations[1].onPlay.Bind(() => p.ApplyParameter(3));
        });
        player.Play(0);
        player.ApplyParameter(1);
        player.ApplyParameter(2);
        Frame(.1f);
        Assert.Equal(("run", 3f, 1f),
            (animator.State!.Name, animator.Parameter("Step").Value, animator.Parameter("Tired").Value));

        player.Speed(1, 2);
        // The speed belongs to number 1, which is not playing yet, so the animator keeps its own
        // until Play(1).
        Assert.Equal(1, animator.Speed);
        player.Play(1);
        Frame(.1f);
        // At speed 2, a frame of .1 covers .2 of the .5 seconds, which is .4 of the clip.
        Assert.Equal(("jump", 2f, .4f),
            (animator.State.Name, player.GetCurrent().speed, MathF.Round(player.GetCurrent().normalizeTime, 3)));

        // At its end the jump goes over to idle, and from there on to run: the speed is still set, the trigger is not.
        for (int i = 0; i < 5; i++) Frame(.1f);
        Assert.Equal("run", animator.State.Name);
    }

    [Fact]
    public void A_clip_shown_by_itself_gives_the_animator_back()
    {
        PlayPlayableGraph graph = new SceneObject("Graph").Add<PlayPlayableGraph>(g =>
        {
            g.Animator = animator;
            g.clip = "wave";
            g.animations = ["jump"];
        });
        Frame();
        // By the rules this speed would lead from idle to run, but the clip shown by the graph
        // holds the animator. Once the graph is disabled, the next frame applies the value that
        // was kept.
        animator.Set("Speed", 5);
        Frame();
        Assert.Equal("wave", animator.State!.Name);
        graph.Play(0);
        Assert.Equal((true, false), (animator.Player.Get("jump").Playing, animator.Player.Get("wave").Playing));
        graph.Enabled = false;
        Frame();
        Assert.Equal("run", animator.State.Name);
    }
}
