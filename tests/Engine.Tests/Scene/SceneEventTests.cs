namespace Engine.Tests.Scene;

public class SceneEventTests
{
    private readonly List<string> _story = [];
    private readonly SceneEvent<int> _event = new();

    private void Raised(int value, string expected)
    {
        _story.Clear();
        _event.Raise(value);
        Assert.Equal(expected, string.Join(", ", _story));
    }

    private void A(int value) => _story.Add($"a{value}");
    private void B(int value) => _story.Add($"b{value}");

    [Fact]
    public void Bound_listeners_run_first_and_outlive_the_added_ones()
    {
        Assert.False(_event.HasBound);
        _event.Add(A);
        _event.Add(B);
        _event.Add(A);
        Assert.False(_event.HasBound);
        _event.Bind(value => _story.Add($"bound{value}"));
        Assert.True(_event.HasBound);
        Raised(1, "bound1, a1, b1, a1");
        _event.Remove(A);
        Raised(2, "bound2, a2, b2");
        _event.ClearAdded();
        _event.Remove(A);
        Raised(3, "bound3");
    }

    [Fact]
    public void A_running_event_works_on_its_list_as_it_stood()
    {
        _event.Add(_ => { _event.Remove(A); _event.Add(B); });
        _event.Add(A);
        Raised(1, "a1");
        Raised(2, "b2");
    }

    [Fact]
    public void A_one_shot_listener_runs_once_even_when_the_event_is_raised_again_inside()
    {
        _event.Bind(value => { if (value == 1) _event.Raise(2); });
        _event.AddOnce(A);
        _event.AddOnce(B);
        _event.Remove(B);
        Raised(1, "a2");
        Raised(3, "");
    }
}
