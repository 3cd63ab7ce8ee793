namespace Brix.IdleGame;

/// <summary>The state to which an event leads.</summary>
public readonly record struct FSMTransition(string eventName, FSMState state);

/// <summary>Whatever came with an event.</summary>
public interface FSMArgument
{
    void Forget();
}

/// <summary>A state that takes an argument with its event.</summary>
public interface FSMArgument<in T> : FSMArgument
{
    T? Argument { set; }

    void FSMArgument.Forget() => Argument = default;
}

/// <summary>
/// One state of a graph: what it does on entry, at every battle step and on exit, and where events lead.
/// </summary>
public abstract class FSMState(string state = "")
{
    private Action? runningUpdate, step;
    private int changes;

    public event Action? onEnter, onUpdate, onExit;

    public string State => state;
    public List<FSMTransition> Transitions { get; private set; } = [];

    /// <summary>Events that this state refuses, also those that lead away from every state.</summary>
    public List<string> blockEvents { get; init; } = [];

    /// <summary>Hooks the state's behaviour in, for one creature.</summary>
    public abstract void Initialize(CreatureBehaviour creature);

    /// <summary>What it was given with its event, until it is left.</summary>
    internal FSMArgument? Taken { get; set; }

    public virtual void Release()
    {
        onEnter = onUpdate = onExit = null;
        Taken = null;
    }

    public FSMState? GetTransition(string eventName) => blockEvents.Contains(eventName) ? null : Target(eventName);

    public void Enter()
    {
        int entry = ++changes;
        onEnter?.Invoke();
        if (entry != changes) return; // an enter action has already moved the graph on
        runningUpdate = onUpdate;
        if (runningUpdate is not null) Timer.OnFixedUpdate += step ??= Step;
    }

    public void Exit()
    {
        changes++;
        if (runningUpdate is not null) Timer.OnFixedUpdate -= step;
        runningUpdate = null;
        onExit?.Invoke();
        Taken?.Forget();
        Taken = null;
    }

    /// <summary>Copies a state and all that can be reached from it, each once.</summary>
    public static FSMState Instantiate(FSMState origin, IDictionary<FSMState, FSMState> origin2clone)
    {
        if (origin2clone.TryGetValue(origin, out FSMState? known)) return known;
        var clone = (FSMState)origin.MemberwiseClone();
        origin2clone.Add(origin, clone);
        clone.Transitions = [.. origin.Transitions.Select(t => t with { state = Instantiate(t.state, origin2clone) })];
        return clone;
    }

    /// <summary>
    /// Takes over the transitions that neither lead to this state nor answer an event it has its own for.
    /// </summary>
    public void AddTranstions(IEnumerable<FSMTransition> transitions) =>
        Transitions.AddRange([.. transitions.Where(t => t.state != this && Target(t.eventName) is null)]);

    private FSMState? Target(string eventName)
    {
        foreach (FSMTransition transition in Transitions)
            if (transition.eventName == eventName) return transition.state;
        return null;
    }

    // The clock still calls a state that was left earlier in the same phase.
    private void Step() => runningUpdate?.Invoke();
}
