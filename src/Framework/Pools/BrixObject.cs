using Engine;

namespace Brix;

/// <summary>
/// Gives objects that come and go one life cycle: initialised, released, and then handed back to their owner instead of
/// destroyed. Without a pool it is live exactly while its object is switched on.
/// </summary>
public class BrixObject : Component, BrixPool<BrixObject>.IEntity
{
    [Flags]
    public enum Flag
    {
        Initialized = 1,
        /// <summary>A release is under way.</summary>
        Released = 2,
        Started = 4,
        /// <summary>The first of the bits that derived classes may use. A release clears them.</summary>
        Custom = 65536,
    }

    private BrixPool<BrixObject>? pool;
    private SpawnTie? tie;
    private bool switchingOn;

    protected Flag flag;

    /// <summary>Raised whenever the object becomes live.</summary>
    public SceneEvent onInitialized { get; } = new();

    /// <summary>Raised at each release. Added listeners last one life, bound ones stay.</summary>
    public SceneEvent onRelease { get; } = new();

    /// <summary>Called when the release is complete, first of all by the pool that owns the object.</summary>
    public virtual Action<BrixObject>? onReleased { get; set; }

    /// <summary>
    /// Raised last of all at each release. PERF: for what comes and goes in a fight, since listening to
    /// <see cref="onReleased"/> allocates.
    /// </summary>
    public SceneEvent<BrixObject> onGone { get; } = new();

    public bool Initialized => (flag & Flag.Initialized) != 0;
    public bool Started => (flag & Flag.Started) != 0;
    public bool ExistsPool => pool is not null;

    /// <summary>Holds it to whoever spawned it.</summary>
    internal SpawnTie Tie => tie ??= new(this);

    public SceneObject? cacheGo => Alive ? Object : null;
    public Transform? cacheTm => cacheGo?.Transform;

    public void SetPool(BrixPool<BrixObject>? pool) => this.pool = pool;

    public virtual void SetParent(SceneObject? parent, bool worldPositionStays) =>
        cacheGo?.SetParent(parent, worldPositionStays);

    public virtual void Initialize()
    {
        switchingOn = true;
        Object.Active = true;
        switchingOn = false;
        flag |= Flag.Initialized;
        onInitialized.Raise();
    }

    public virtual void Release()
    {
        if (BehaviourManager.ApplicationQuit || !Alive || (flag & Flag.Released) != 0) return;
        if (!Initialized && !Object.Active) return;
        flag = flag & ~Flag.Initialized | Flag.Released;
        try
        {
            onRelease.Raise();
        }
        finally
        {
            // A failing listener must not keep the object from its owner for ever.
            onRelease.ClearAdded();
            if (Alive) Object.Active = false;
            flag &= Flag.Started;
            tie?.Forget();
            onReleased?.Invoke(this);
            onGone.Raise(this);
        }
    }

    /// <summary>Calls back once the object is released; at once when it is not live.</summary>
    public void BindReleased(Action<BrixObject> callback)
    {
        if (Initialized) onReleased += callback;
        else callback(this);
    }

    protected override void OnStarted()
    {
        if (!ExistsPool && !Initialized) Initialize();
        flag |= Flag.Started;
    }

    protected override void OnEnabled()
    {
        if (!ExistsPool && Started && !Initialized && !switchingOn) Initialize();
    }

    protected override void OnDisabled()
    {
        if (ExistsPool || !Initialized) return;
        // Switched off together with its parent, it comes back with it too.
        bool byParent = Object is { Active: true, ActiveInHierarchy: false };
        ReleaseNow();
        if (byParent && Alive) Object.Active = true;
    }

    /// <summary>Releases without waiting for anything that would still be shown.</summary>
    private protected virtual void ReleaseNow() => Release();
}
