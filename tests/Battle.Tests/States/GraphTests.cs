/*
 * Checks the state graph apart from any creature: states are cloned from a template with New,
 * transitions pick the next state, and Step updates the current one. The states are Told objects,
 * which write what happens to them into one shared list, so a test can compare the whole order of
 * calls.
 */
using Brix.IdleGame;

namespace Battle.Tests;

public sealed class GraphTests : CreatureTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void A_clone_has_each_state_once_and_own_transitions_win_over_those_from_anywhere()
    {
        Told a = new("a", calls), b = new("b", calls), end = new("end", calls);
        a.Transitions.AddRange(new("next", b), new("quit", b));
        b.Transitions.Add(new("next", a));
        b.blockEvents.Add("rest");
        FSM graph = new FSM(a, new("quit", end), new("rest", a)).New(null!);

        Assert.Equal(["a", "b", "end"], graph.States.Select(state => state.State));
        Assert.DoesNotContain(a, graph.States);
        // From a, "rest" is refused, as it leads to a itself. Then a's own "quit" goes to b and
        // not to end, b blocks "rest", "next" goes to a and back to b, and b, having no "quit" of
        // its own, takes the general one to end.
        string[] events = ["rest", "quit", "rest", "next", "next", "quit", "quit", "unknown", "rest"];
        Assert.Equal(
            ["-", "b", "-", "a", "b", "end", "-", "-", "a"],
            events.Select(e => graph.Transition(e) ? graph.Current!.State : "-"));
        Assert.Null(graph.FindState("c"));
    }

    [Fact]
    public void An_argument_lasts_until_its_state_is_left_and_a_state_entered_again_updates_once()
    {
        Told a = new("a", calls), b = new("b", calls);
        a.Transitions.Add(new("go", b));
        b.Transitions.AddRange(new("again", b), new("back", a));
        FSM graph = new FSM(a).New(null!);

        graph.Transition("go", 2.5f);
        // Leaving b clears its argument, so b is entered again with 0 and not with 7. The refused
        // "back" and the step after Release add no calls.
        graph.Transition("again", 7f);
        Step();
        var wrong = Assert.Throws<InvalidOperationException>(() => graph.Transition("back", "text"));
        graph.Release();
        Step();

        Assert.Equal(["enter a 0", "exit a", "enter b 2.5", "exit b", "enter b 0", "update b"], calls);
        Assert.Equal("\"back\" leads to the state \"a\", which takes no String.", wrong.Message);
    }

    [Fact]
    public void A_released_clone_serves_again_from_the_next_step_on()
    {
        FSM template = new(new Told("a", calls)), first = template.New(null!);
        first.Release();
        Assert.NotSame(first, template.New(null!));
        // A released graph may be handed out again only after a step; before it, New must give
        // another.
        Step();
        Assert.Same(first, template.New(null!));
    }

    private sealed class Told(string name, List<string> calls) : FSMState(name), FSMArgument<float>
    {
        public float Argument { get; set; }

        public override void Initialize(CreatureBehaviour creature)
        {
            // Invariant formatting keeps 2.5 written with a point under any culture.
            onEnter += () => calls.Add(FormattableString.Invariant($"enter {State} {Argument}"));
            onUpdate += () => calls.Add($"update {State}");
            onExit += () => calls.Add($"exit {State}");
        }
    }
}
