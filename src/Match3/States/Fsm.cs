namespace Brix.Match3;

/// <summary>
/// What a board object does: one current state out of six slots. Whoever wants something of an object requests a state;
/// the current one decides whether that leads anywhere. While locked, nothing does.
/// </summary>
public sealed partial class Fsm
{
    public enum State { Stay, Fall, Swap, Destroy, Appear, FallDestroy, Max }

    /// <summary>The machine of an empty cell: it refuses everything.</summary>
    public static Fsm None { get; } = new();

    public readonly IState?[] states = new IState?[(int)State.Max];

    public IState? current { get; private set; }

    public bool lockState { get; set; }

    public bool IsStay => current is { state: State.Stay };

    /// <summary>
    /// Takes over the six states of a new object and lets it rest. Later slots may look at earlier ones.
    /// </summary>
    public void Start(Object _object, IState?[] states)
    {
        for (int i = 0; i < states.Length; i++) this.states[i] = states[i]?.Initialize((State)i, _object);
        IState? rest = this.states[0];
        if (Field.GetSafeCell(_object.TilePosition) is not null) Transition(rest);
        else
        {
            // Made beside the board: it rests without a cell to tell.
            current = rest;
            Object.StayObject++;
        }
    }

    /// <summary>Changes state without asking, locked or not.</summary>
    public void Transition(IState? state)
    {
        current?.Exit();
        current = state;
        state?.Enter();
    }

    /// <summary>
    /// Asks for a state; the one entered, or none when the request is refused. That state may already have left for
    /// another.
    /// </summary>
    public IState? Transition(State request)
    {
        IState? next = GetTransition(request);
        if (next is not null) Transition(next);
        return next;
    }

    /// <summary>The state that a request would enter now.</summary>
    public IState? GetTransition(State request) => lockState ? null : current?.transtions[(int)request];

    public bool CheckTransition(State request) => GetTransition(request) is not null;

    public void Release()
    {
        lockState = false;
        current?.Exit();
        current = null;
        for (int i = 0; i < states.Length; i++)
        {
            states[i]?.Release();
            states[i] = null;
        }
    }

    /// <summary>
    /// One thing that an object can be doing. Comes from a pool and returns there when its object is released.
    /// </summary>
    public abstract class IState : BrixPool<IState>.IEntity
    {
        /// <summary>The slot that the state was started in.</summary>
        public State state;

        public Object _object = null!;

        /// <summary>Where each request leads; none refuses it.</summary>
        public readonly IState?[] transtions = new IState?[(int)State.Max];

        public Action<IState>? onReleased { get; set; }

        public virtual void Enter() { }
        public virtual void Exit() { }

        public virtual IState Initialize(State state, Object _object)
        {
            this.state = state;
            this._object = _object;
            return this;
        }

        public virtual void Release()
        {
            _object = null!;
            Array.Clear(transtions);
            onReleased?.Invoke(this);
        }

        internal IState Lead(State request, IState? next)
        {
            transtions[(int)request] = next;
            return this;
        }
    }
}
