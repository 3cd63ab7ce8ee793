namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. Life cycle: created once when its object is first active,
/// enabled, started once before its first frame, frame hooks, disabled, destroyed.
/// </summary>
public abstract partial class Component
{
    private bool enabled = true;
    private Stage stage;
    private bool on;

    private enum Stage : byte { Loose, New, Creating, Created, Started, Dying, Destroyed }

    public SceneObject Object { get; private set; } = null!;
    public Transform Transform => Object.Transform;
    public bool Alive => stage != Stage.Destroyed && Object is not null;

    /// <summary>The component's own switch. Setting it runs the enabled and disabled hooks inside the call.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            if (!Alive) throw Object is null ? NotAdded() : Destroyed("switched");
            enabled = value;
            Settle();
        }
    }

    /// <summary>True between the enabled and the disabled hook: switched on, on an object that is active.</summary>
    public bool EnabledInHierarchy => on;

    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnStarted() { }
    protected virtual void OnFrame(float delta) { }
    protected virtual void OnLateFrame(float delta) { }
    protected virtual void OnStep(float step) { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }
    protected virtual void OnPause(bool paused) { }
    protected virtual void OnQuit() { }

    /// <summary>One of the hooks above has failed and was logged.</summary>
    protected virtual void OnHookFailed() { }

    /// <summary>Removes the component at the end of the frame; its object stays.</summary>
    public void Destroy() => Graveyard.Add(this);

    public void DestroyNow()
    {
        if (!Alive) return;
        Release();
        Object.Forget(this);
    }

    public override string ToString() => Object is null ? GetType().Name : $"{Object.Path} ({GetType().Name})";

    /// <summary>Gives the component its object; hooks wait until it has joined.</summary>
    internal void Attach(SceneObject target) => Object = target;

    internal void Join()
    {
        stage = Stage.New;
        Settle();
    }

    /// <summary>
    /// Brings the component to the stage that its own switch and its object ask for.
    /// Safe to call again from inside its hooks.
    /// </summary>
    internal void Settle()
    {
        if (stage is Stage.Loose or Stage.Creating or Stage.Dying or Stage.Destroyed) return;
        if (stage == Stage.New)
        {
            if (!Object.ActiveInHierarchy) return;
            stage = Stage.Creating;
            Guard(Hook.Created);
            if (stage != Stage.Creating) return;
            stage = Stage.Created;
        }

        bool on = enabled && Object.ActiveInHierarchy;
        if (on == this.on) return;
        this.on = on;
        if (on)
        {
            Ticks.Join(this);
            Guard(Hook.Enabled);
        }
        else Guard(Hook.Disabled);
    }

    /// <summary>Runs the last hooks. The object takes the component out of its list.</summary>
    internal void Release()
    {
        if (stage >= Stage.Dying) return;
        enabled = false;
        if (on)
        {
            on = false;
            Guard(Hook.Disabled);
        }
        EndRoutines();
        bool lived = stage is Stage.Creating or Stage.Created or Stage.Started;
        if (stage < Stage.Dying) stage = Stage.Dying;
        if (lived) Guard(Hook.Destroyed);
        stage = Stage.Destroyed;
    }

    private InvalidOperationException NotAdded() =>
        new($"{GetType().Name} is on no object yet. Make it with SceneObject.Add.");

    private InvalidOperationException Destroyed(string verb) =>
        new($"{this} is destroyed and cannot be {verb}. Test Alive() first.");
}
