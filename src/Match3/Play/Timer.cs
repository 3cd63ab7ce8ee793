namespace Brix.Match3;

/// <summary>
/// The clock of one board: counts frames at 60 a second and runs, in a fixed order inside each, the queued board
/// actions, the scheduled callbacks, the moving tiles, the projectiles and the match check of the whole board.
/// </summary>
public sealed class Timer
{
    public const int FrameCount = 60;

    private readonly record struct InvokeMethod(int Frame, System.Action? Method);

    private readonly List<InvokeMethod> methods = [];
    private readonly FrameList tiles = new(), projectiles = new();
    private List<Action<int>> actions = [], running = [];
    private Action<float> updateAction;

    /// <summary>Whether a match check of the whole board is due once nothing falls any more.</summary>
    public bool checkMatckAll;

    private Timer(Action<float>? updateAction)
    {
        this.updateAction = updateAction ?? Update;
        BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, this.updateAction);
    }

    /// <summary>The clock of the board in play.</summary>
    public static Timer? Current { get; private set; }

    /// <summary>Frames of all boards so far.</summary>
    internal static long Steps { get; private set; }

    /// <summary>Frames completed since the board began.</summary>
    public int Frame { get; private set; }

    /// <summary>
    /// Runs once, at the start of the next frame (of this one while such handlers still run), with the frame's number.
    /// </summary>
    public event Action<int> onUpdateAction { add => actions.Add(value); remove => actions.Remove(value); }

    public event System.Action onUpdateTile { add => tiles.Add(value); remove => tiles.Remove(value); }

    public event System.Action onUpdateProjectile
    {
        add => projectiles.Add(value);
        remove => projectiles.Remove(value);
    }

    /// <summary>Replaces the running clock. The pump drives it through the given handler, or straight.</summary>
    public static Timer NewTimer(Action<float>? updateAction = null)
    {
        Current?.Release();
        Steps++;
        return Current = new Timer(updateAction);
    }

    public void Release()
    {
        actions.Clear();
        running.Clear();
        methods.Clear();
        tiles.Clear();
        projectiles.Clear();
        checkMatckAll = false;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, updateAction);
        if (Current == this) Current = null;
    }

    /// <summary>Gives the clock back to the pump after a playback has driven it.</summary>
    public void ResetUpdateAction()
    {
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, updateAction);
        updateAction = Update;
        BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, updateAction);
    }

    /// <summary>Calls back after so many frames, at once for 0.</summary>
    public void Invoke(System.Action method, int tick)
    {
        if (tick == 0) method();
        else methods.Add(new(Frame + tick, method));
    }

    /// <summary>Calls back after so many seconds, at once for less than a frame.</summary>
    public void Invoke(System.Action method, float time) => Invoke(method, (int)(time * FrameCount));

    /// <summary>Runs one board frame, however much time has passed.</summary>
    public void Update(float delta = 0)
    {
        Steps++;
        RunActions();
        UpdateInvoke();
        tiles.Run();
        projectiles.Run();
        if (checkMatckAll)
        {
            checkMatckAll = false;
            if (Object.FallingObject == 0) Field.Instance?.CheckMatchAll();
        }
        Frame++;
    }

    public void UpdateInvoke()
    {
        for (int i = 0, count = methods.Count; i < count && i < methods.Count; i++)
        {
            if (methods[i].Frame > Frame || methods[i].Method is not { } method) continue;
            methods[i] = default; // before the call: one that fails must not come again every frame
            method();
        }
        methods.RemoveAll(static m => m.Method is null);
    }

    private void RunActions()
    {
        while (actions.Count > 0)
        {
            (running, actions) = (actions, running);
            try
            {
                for (int i = 0; i < running.Count; i++) running[i](Frame); // one of them may release the clock
            }
            finally
            {
                running.Clear();
            }
        }
    }
}
