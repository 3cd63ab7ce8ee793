namespace Engine.Tests.Scene;

public class RoutineTests : SceneTest
{
    private readonly List<string> _story = [];
    private readonly Recorder _owner;

    public RoutineTests() => _owner = new SceneObject("owner").Add<Recorder>();

    private sealed class Load : ILoad
    {
        public bool Done { get; set; }
    }

    private IEnumerator<Wait?> Steps(string name, params Wait?[] waits)
    {
        try
        {
            for (int i = 0; i < waits.Length; i++)
            {
                _story.Add($"{name}{i}");
                yield return waits[i];
            }
            _story.Add($"{name} done");
        }
        finally
        {
            _story.Add($"{name} put away");
        }
    }

    private void Told(string expected)
    {
        Assert.Equal(expected, string.Join(", ", _story));
        _story.Clear();
    }

    [Fact]
    public void First_stretch_runs_inside_the_call_and_the_next_one_frame_later()
    {
        Frame();
        Routine routine = _owner.Run(Steps("a", null, Wait.Frame));
        Told("a0");
        Frame();
        Told("a1");
        Frame();
        Told("a done, a put away");
        Assert.True(routine.Done);
        _owner.Stop(routine);
        _owner.Stop((Routine?)null);
    }

    [Fact]
    public void Seconds_follow_the_time_scale_and_real_seconds_do_not()
    {
        _owner.Run(Steps("game", new Wait.Seconds(.2)));
        _owner.Run(Steps("real", new Wait.RealSeconds(.2)));
        Clock.TimeScale = 0;
        Frame(.15f);
        Told("game0, real0");
        Frame(.15f);
        Told("real done, real put away");
        Clock.TimeScale = 2;
        Frame(.11f);
        Told("game done, game put away");
    }

    [Fact]
    public void Step_and_end_of_frame_wake_at_their_moments()
    {
        _owner.Run(Steps("step", Wait.Step, Wait.Step, Wait.Step));
        _owner.Run(Steps("end", Wait.EndOfFrame, Wait.EndOfFrame));
        SceneLoop.Current.FrameHook += _ => _story.Add("frame");
        SceneLoop.Current.EndOfFrame += () => _story.Add("picture");
        Told("step0, end0");
        Frame(2 * FrameTime);
        Told("step1, step2, frame, picture, end1");
        Frame();
        Told("step done, step put away, frame, picture, end done, end put away");
    }

    [Fact]
    public void Waits_for_loads_and_for_other_routines_end_with_them()
    {
        Load load = new();
        Routine inner = _owner.Run(Steps("inner", new Wait.Until(load)));
        _owner.Run(Steps("one", new Wait.For(inner), new Wait.For(inner), new Wait.For(null)));
        _owner.Run(Steps("two", new Wait.For(inner)));
        Frames(2);
        Told("inner0, one0, two0");
        load.Done = true;
        Frame();
        Told("inner done, inner put away, one1, one2, one done, one put away, two done, two put away");

        Routine stopped = _owner.Run(Steps("stopped", Wait.Frame));
        _owner.Run(Steps("three", new Wait.For(stopped)));
        _owner.Stop(stopped);
        Told("stopped0, three0, stopped put away");
        Frames(2);
        Told("three done, three put away");
    }

    [Fact]
    public void Routines_end_with_their_object_and_not_with_the_component()
    {
        Frame();
        _owner.Run(Steps("a", null, null));
        _owner.Enabled = false;
        Frame();
        Told("a0, a1");
        _owner.Object.Active = false;
        Told("a put away");
        _owner.Object.Active = true;
        Frames(2);
        Told("");

        _owner.Run(Steps("left", Wait.Frame), "count");
        _owner.Run(Steps("kept", Wait.Frame), "other");
        _owner.Stop("count");
        Told("left0, kept0, left put away");
        _owner.DestroyNow();
        Told("kept put away");
    }

    [Fact]
    public void A_routine_may_stop_itself_and_a_failing_one_is_logged()
    {
        Routine? self = null;
        IEnumerator<Wait?> Suicide()
        {
            using IEnumerator<Wait?> resource = Steps("resource", Wait.Frame);
            resource.MoveNext();
            yield return null;
            _owner.Stop(self);
            _story.Add("rest of the stretch");
            yield return null;
            _story.Add("never");
        }
        IEnumerator<Wait?> Failing()
        {
            yield return null;
            throw new InvalidDataException("boom");
        }
        self = _owner.Run(Suicide());
        _owner.Run(Failing());
        Frames(4);
        Told("resource0, rest of the stretch, resource put away");
        Assert.Equal(["/owner: InvalidDataException: boom"], TakeLog());
    }
}
