namespace Engine.Tests.Motions;

public class MotionPlayerTests : SceneTest
{
    private readonly List<string> story = [];
    private readonly MotionPlayer player;

    public MotionPlayerTests()
    {
        player = new SceneObject("player").Add<MotionPlayer>();
        foreach ((string name, float length, bool loop, ClipEvent[] moments) in ((string, float, bool, ClipEvent[])[])
            [
                ("idle", 1, true, [new(0, "Begin"), new(.5f, "Step")]),
                ("attack", .5f, false, [new(.2f, "Impact"), new(.5f, "Attacked")]),
                ("glow", 1, true, []),
            ])
        {
            player.Include(new(name, length, (time, weight) => story.Add($"{name} {time:0.0#}*{weight:0.##}"), loop)
            {
                Moments = moments,
            });
        }
        player.Get("glow").Layer = 1;
        player.Moment.Add(story.Add);
    }

    private void Advance(float seconds, string expected)
    {
        Frame(seconds);
        Assert.Equal(expected, string.Join(", ", story));
        story.Clear();
    }

    [Fact]
    public void Moments_are_raised_when_their_time_is_passed()
    {
        player.Play("attack");
        Advance(.1f, "attack 0.1*1");
        Advance(.2f, "attack 0.3*1, Impact");
        Advance(.25f, "attack 0.5*1, Attacked");
        Assert.False(player.IsPlaying);
        Assert.Equal(1, player.Get("attack").NormalizedTime);
        Advance(.1f, "");

        MotionState idle = player.Play("idle");
        idle.Speed = 5;
        Advance(.2f, "idle 1.0*1, Begin, Step, idle 0.0*1, Begin");
        idle.NormalizedSpeed = 0;
        idle.Time += .6f;
        Advance(.1f, "idle 0.6*1, Step");
        idle.Time = 0;
        Advance(.1f, "idle 0.0*1, Begin");
    }

    [Fact]
    public void A_motion_ends_those_of_its_layer_and_may_grow_out_of_their_pose()
    {
        player.Play("glow");
        player.Play("idle").Time = .6f;
        player.Play("attack");
        Advance(.1f, "attack 0.1*1, glow 0.1*1");
        player.Get("glow").Weight = .5f;
        player.CrossFade("idle", .4f);     // each time a share of what is left of the old pose
        Advance(.1f, "idle 0.1*0.25, Begin, glow 0.2*0.5");
        Advance(.1f, "idle 0.2*0.33, glow 0.3*0.5");
        Advance(.1f, "idle 0.3*0.5, glow 0.4*0.5");
        Advance(.1f, "idle 0.4*1, glow 0.5*0.5");
        player.Stop();
        Advance(.1f, "");
    }

    [Fact]
    public void A_moment_may_start_another_motion()
    {
        player.Moment.Add(moment => { if (moment == "Impact") player.Play("idle"); });
        player.Moment.Add(moment => { if (moment == "Step") throw new InvalidDataException("boom"); });
        player.Play("attack");
        Advance(.25f, "attack 0.25*1, Impact");
        Advance(.25f, "idle 0.25*1, Begin");
        Advance(.25f, "idle 0.5*1, Step");
        Assert.Equal(["/player: InvalidDataException: boom"], TakeLog());
    }

    [Fact]
    public void The_default_starts_with_the_player_and_steps_can_drive_it()
    {
        player.Enabled = false;
        player.Default = "attack";
        player.InSteps = true;
        player.Enabled = true;
        Clock.FixedStep = .125f;
        Advance(.25f, "attack 0.13*1, attack 0.25*1, Impact");
        Assert.Equal("/player (MotionPlayer) has no motion \"jump\", only: idle, attack, glow. (Parameter 'name')",
            Assert.Throws<ArgumentException>(() => player.Play("jump")).Message);
    }
}
