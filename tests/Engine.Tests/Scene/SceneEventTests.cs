namespace Engine.Tests.Scene;

public class SceneEventTests
{
    private readonly List<string> story = [];
    private readonly SceneEvent<int> @event = new();

    private void Raised(int value, string expected)
    {
        story.Clear();
        @event.Raise(value);
        Assert.Equal(expected, string.Join(", ", story));
    }

    private void A(int value) => story.Add($"a{value}");
    private void B(int value) => story.Add($"b{value}");

    [Fact]
    public void Bound_listeners_run_first_and_outlive_the_added_ones()
    {
        Assert.False(@event.HasBound);
        @event.Add(A);
        @event.Add(B);
        @event.Add(A);
        Assert.False(@event.HasBound);
        @event.Bind(value => story.Add($"bound{value}"));
        Assert.True(@event.HasBound);
        Raised(1, "bound1, a1, b1, a1");
        @event.Remove(A);
        Raised(2, "bound2, a2, b2");
        @event.ClearAdded();
        @event.Remove(A);
        Raised(3, "bound3");
    }

    [Fact]
    public void A_running_event_works_on_its_list_as_it_stood()
    {
        @event.Add(_ => { @event.Remove(A); @event.Add(B); });
        @event.Add(A);
        Raised(1, "a1");
        Raised(2, "b2");
    }

    [Fact]
    public void Listeners_come_and_go_without_garbage()
    {
        Action<int> listener = _ => { };
        long bytes = 0;
        for (int round = 0; round < 3; round++)
        {
            bytes = GC.GetAllocatedBytesForCurrentThread();
            @event.Add(listener);
            @event.AddOnce(listener);
            @event.Raise(round);
            @event.Remove(listener);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
        Assert.Equal(0, bytes);
    }

    [Fact]
    public void A_one_shot_listener_runs_once_even_when_the_event_is_raised_again_inside()
    {
        @event.Bind(value => { if (value == 1) @event.Raise(2); });
        @event.AddOnce(A);
        @event.AddOnce(B);
        @event.Remove(B);
        Raised(1, "a2");
        Raised(3, "");
    }
}
