namespace Engine.Tests.Scene;

public class RoutineTests : SceneTest
{
    private readonly List<string> story = [];
    private readonly Recorder owner;

    public RoutineTests() => owner = new SceneObject("owner").Add<Recorder>();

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
                story.Add($"{name}{i}");
                yield return waits[i];
            }
            story.Add($"{name} done");
        }
        finally
        {
            story.Add($"{name} put away");
        }
    }

    private void Told(string expected)
    {
        Assert.Equal(expected, string.Join(", ", story));
        story.Clear();
    }

    [Fact]
    public void First_stretch_runs_inside_the_call_and_the_next_one_frame_later()
    {
        Frame();
        Routine routine = owner.Run(Steps("a", null, Wait.Frame));
        Told("a0");
        Frame();
        Told("a1");
        Frame();
        Told("a done, a put away");
        Assert.True(routine.Done);
        owner.Stop(routine);
        owner.Stop((Routine?)null);
    }

    [Fact]
    public void Seconds_follow_the_time_scale_and_real_seconds_do_not()
    {
        owner.Run(Steps("game", new Wait.Seconds(.2)));
        owner.Run(Steps("real", new Wait.RealSeconds(.2)));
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
        owner.Run(Steps("step", Wait.Step, Wait.Step, Wait.Step));
        owner.Run(Steps("end", Wait.EndOfFrame, Wait.EndOfFrame));
        SceneLoop.Current.FrameHook += _ => story.Add("frame");
        SceneLoop.Current.EndOfFrame += () => story.Add("picture");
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
        Routine inner = owner.Run(Steps("inner", new Wait.Until(load)));
        owner.Run(Steps("one", new Wait.For(inner), new Wait.For(inner), new Wait.For(null)));
        owner.Run(Steps("two", new Wait.For(inner)));
        Frames(2);
        Told("inner0, one0, two0");
        load.Done = true;
        Frame();
        Told("inner done, inner put away, one1, one2, one done, one put away, two done, two put away");

        Routine stopped = owner.Run(Steps("stopped", Wait.Frame));
        owner.Run(Steps("three", new Wait.For(stopped)));
        owner.Stop(stopped);
        Told("stopped0, three0, stopped put away");
        Frames(2);
        Told("three done, three put away");
    }

    [Fact]
    public void A_nested_one_runs_as_if_its_lines_stood_there()
    {
        IEnumerator<Wait?> Outer(params IEnumerator<Wait?>[] inner)
        {
            using IEnumerator<Wait?> resource = Steps("resource", Wait.Frame);
            resource.MoveNext();
            foreach (IEnumerator<Wait?> steps in inner) yield return new Wait.Nested(steps);
            story.Add("end");
        }
        IEnumerator<Wait?> Failing()
        {
            yield return null;
            throw new InvalidDataException("boom");
        }

        owner.Run(Outer(Steps("empty"), Outer(Steps("a", Wait.Frame)), Steps("b", Wait.Frame)));
        Told("resource0, empty done, empty put away, resource0, a0");
        Frame();
        Told("a done, a put away, end, resource put away, b0");
        Frame();
        Told("b done, b put away, end, resource put away");

        Routine stopped = owner.Run(Outer(Steps("c", Wait.Frame)));
        owner.Stop(stopped);
        Told("resource0, c0, c put away, resource put away");

        Routine failed = owner.Run(Outer(Failing()));
        Frame();
        Told("resource0, resource put away");
        Assert.True(failed.Done);
        Assert.Equal(["/owner: InvalidDataException: boom"], TakeLog());
    }

    [Fact]
    public void Routines_end_with_their_object_and_not_with_the_component()
    {
        Frame();
        owner.Run(Steps("a", null, null));
        owner.Enabled = false;
        Frame();
        Told("a0, a1");
        owner.Object.Active = false;
        Told("a put away");
        owner.Object.Active = true;
        Frames(2);
        Told("");

        owner.Run(Steps("left", Wait.Frame), "count");
        owner.Run(Steps("kept", Wait.Frame), "other");
        owner.Stop("count");
        Told("left0, kept0, left put away");
        owner.DestroyNow();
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
            owner.Stop(self);
            story.Add("rest of the stretch");
            yield return null;
            story.Add("never");
        }
        IEnumerator<Wait?> Failing()
        {
            yield return null;
            throw new InvalidDataException("boom");
        }
        self = owner.Run(Suicide());
        owner.Run(Failing());
        Frames(4);
        Told("resource0, rest of the stretch, resource put away");
        Assert.Equal(["/owner: InvalidDataException: boom"], TakeLog());
    }
}
