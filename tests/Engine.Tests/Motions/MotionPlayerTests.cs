namespace Engine.Tests.Motions;

public class MotionPlayerTests : SceneTest
{
    private readonly List<string> _story = [];
    private readonly MotionPlayer _player;

    public MotionPlayerTests()
    {
        _player = new SceneObject("player").Add<MotionPlayer>();
        foreach ((string name, float length, bool loop, ClipEvent[] moments) in ((string, float, bool, ClipEvent[])[])
            [("idle", 1, true, [new(0, "Begin"), new(.5f, "Step")]), ("attack", .5f, false, [new(.2f, "Impact"), new(.5f, "Attacked")]), ("glow", 1, true, [])])
        {
            _player.Include(new(name, length, (time, weight) => _story.Add($"{name} {time:0.0#}*{weight:0.##}"), loop) { Moments = moments });
        }
        _player.Get("glow").Layer = 1;
        _player.Moment.Add(_story.Add);
    }

    private void Advance(float seconds, string expected)
    {
        Frame(seconds);
        Assert.Equal(expected, string.Join(", ", _story));
        _story.Clear();
    }

    [Fact]
    public void Moments_are_raised_when_their_time_is_passed()
    {
        _player.Play("attack");
        Advance(.1f, "attack 0.1*1");
        Advance(.2f, "attack 0.3*1, Impact");
        Advance(.25f, "attack 0.5*1, Attacked");
        Assert.False(_player.IsPlaying);
        Assert.Equal(1, _player.Get("attack").NormalizedTime);
        Advance(.1f, "");

        MotionState idle = _player.Play("idle");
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
        _player.Play("glow");
        _player.Play("idle").Time = .6f;
        _player.Play("attack");
        Advance(.1f, "attack 0.1*1, glow 0.1*1");
        _player.Get("glow").Weight = .5f;
        _player.CrossFade("idle", .4f);     // each time a share of what is left of the old pose
        Advance(.1f, "idle 0.1*0.25, Begin, glow 0.2*0.5");
        Advance(.1f, "idle 0.2*0.33, glow 0.3*0.5");
        Advance(.1f, "idle 0.3*0.5, glow 0.4*0.5");
        Advance(.1f, "idle 0.4*1, glow 0.5*0.5");
        _player.Stop();
        Advance(.1f, "");
    }

    [Fact]
    public void A_moment_may_start_another_motion()
    {
        _player.Moment.Add(moment => { if (moment == "Impact") _player.Play("idle"); });
        _player.Moment.Add(moment => { if (moment == "Step") throw new InvalidDataException("boom"); });
        _player.Play("attack");
        Advance(.25f, "attack 0.25*1, Impact");
        Advance(.25f, "idle 0.25*1, Begin");
        Advance(.25f, "idle 0.5*1, Step");
        Assert.Equal(["/player: InvalidDataException: boom"], TakeLog());
    }

    [Fact]
    public void The_default_starts_with_the_player_and_steps_can_drive_it()
    {
        _player.Enabled = false;
        (_player.Default, _player.InSteps) = ("attack", true);
        _player.Enabled = true;
        Clock.FixedStep = .125f;
        Advance(.25f, "attack 0.13*1, attack 0.25*1, Impact");
        Assert.Equal("/player (MotionPlayer) has no motion \"jump\", only: idle, attack, glow. (Parameter 'name')",
            Assert.Throws<ArgumentException>(() => _player.Play("jump")).Message);
    }
}
