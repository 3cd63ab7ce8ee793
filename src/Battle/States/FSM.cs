namespace Brix.IdleGame;

/// <summary>
/// A graph of states that named events move through. A template never runs: each creature takes a pooled clone of it.
/// </summary>
public sealed class FSM(FSMState start, params FSMTransition[] aniTransitions) : BrixPool<FSM>.IEntity
{
    private readonly List<FSMState> runtimeStates = [];
    private FSMState start = start;
    private FSMState? current;
    private BrixPool<FSM>? pool;

    public Action<FSM>? onReleased { get; set; }

    public IReadOnlyList<FSMState> States => runtimeStates;

    /// <summary>Setting it leaves the state that runs and enters the new one, also when they are the same.</summary>
    public FSMState? Current
    {
        get => current;
        set
        {
            current?.Exit();
            current = value;
            current?.Enter();
        }
    }

    /// <summary>A clone of this template that runs for the creature, in its start state.</summary>
    public FSM New(CreatureBehaviour creature) =>
        (pool ??= new(0, () => new FSM(start).Create(aniTransitions))).New().Initialize(creature);

    public FSM Initialize(CreatureBehaviour creature)
    {
        foreach (FSMState state in runtimeStates) state.Initialize(creature);
        Current = start;
        return this;
    }

    public FSMState? FindState(string name)
    {
        foreach (FSMState state in runtimeStates)
            if (state.State == name) return state;
        return null;
    }

    /// <summary>False when the current state doesn't answer the event.</summary>
    public bool Transition(string eventName)
    {
        if (Next(eventName) is not { } target) return false;
        Current = target;
        return true;
    }

    /// <summary>The state that is entered keeps the argument until it is left.</summary>
    public bool Transition<T>(string eventName, T argument)
    {
        if (Next(eventName) is not { } target) return false;
        if (target is not FSMArgument<T> receiver)
        {
            throw new InvalidOperationException(
                $"\"{eventName}\" leads to the state \"{target.State}\", which takes no {typeof(T).Name}.");
        }
        receiver.Argument = argument;
        target.Taken = receiver;
        Current = target;
        return true;
    }

    /// <summary>Hands the clone back. The current state is dropped without its exit actions.</summary>
    public void Release()
    {
        foreach (FSMState state in runtimeStates) state.Release();
        Current = null;
        onReleased?.Invoke(this);
    }

    private FSMState? Next(string eventName) =>
        BehaviourManager.ApplicationQuit ? null : current?.GetTransition(eventName);

    private FSM Create(FSMTransition[] fromAny)
    {
        OrderedDictionary<FSMState, FSMState> clones = [];
        start = FSMState.Instantiate(start, clones);
        FSMTransition[] shared = [.. fromAny.Select(t => t with { state = FSMState.Instantiate(t.state, clones) })];
        runtimeStates.AddRange(clones.Values);
        foreach (FSMState state in runtimeStates) state.AddTranstions(shared);
        return this;
    }
}
