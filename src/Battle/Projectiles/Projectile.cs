using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Something that a skill sends on its way, and that hits each creature once at most. Life cycle: taken from its pool,
/// armed, fired, arrived, released. The kinds decide how it moves.
/// </summary>
public abstract partial class Projectile : Component, IProjectile
{
    [Flags]
    public enum Option
    {
        /// <summary>It pitches along its way.</summary>
        LookX = 16,
        /// <summary>It yaws along its way.</summary>
        LookY = 32,
        /// <summary>On arrival the target is hit wherever it stands.</summary>
        CollisionAlways = 64,
        /// <summary>The hitbox is tested on every step.</summary>
        CollisionContinue = 128,
        CollisionOne = 256,
        /// <summary>Arrival hits nothing.</summary>
        CollisionManual = 512,
    }

    private readonly CreatureReference target = new(true), owner = new(true);
    private readonly Action moveStep, collisionStep, release;
    private Vector3 lastLookPosition;
    private bool moving, live;

    protected Vector3 goal;

    protected Projectile()
    {
        moveStep = MoveStep;
        collisionStep = CollisionStep;
        release = OnRelease;
    }

    public Option option { get; set; }
    public Hitbox? hitbox { get; set; }

    /// <summary>What faces along the way: its own transform unless another is set.</summary>
    public Transform lookTm { get => field ?? Transform; set; }

    /// <summary>Raised with the time of the flight.</summary>
    public SceneEvent<float> onFired { get; } = new();
    public SceneEvent<CreatureBehaviour> onHit { get; } = new();
    public SceneEvent onArrived { get; } = new();

    public int LayerMask { get; set; }
    public BrixObject BrixObject { get; set; } = null!;
    public CreatureBehaviour? TargetCreature { get => target.Creature; set => target.Creature = value; }
    public CreatureBehaviour? OwnerCreature { get => owner.Creature; set => owner.Creature = value; }
    public SceneEvent<CreatureBehaviour> OnHit => onHit;
    public Vector3 Goal => goal;

    /// <summary>Seconds that the flight takes.</summary>
    public abstract float Duration { get; }

    public bool IsMoving
    {
        get => moving;
        set
        {
            if (moving == value) return;
            if (value) Timer.OnProjectileUpdate += moveStep;
            else Timer.OnProjectileUpdate -= moveStep;
            moving = value;
        }
    }

    public virtual void Fire(Vector3 goal)
    {
        this.goal = goal;
        lastLookPosition = lookTm.Position;
        if (lookTm != Transform) lookTm.Rotation = Transform.Rotation;
        IsMoving = true;
        OnLook();
        onFired.Raise(Duration);
    }

    public void OnLook()
    {
        if (!Has(Option.LookX | Option.LookY)) return;
        Vector3 position = lookTm.Position, way = position - lastLookPosition;
        if (way.LengthSquared() > float.Epsilon)
        {
            Vector2 angles = way.Direction().NormalToAngle() * (180 / MathF.PI);
            Vector3 now = lookTm.EulerAngles;
            lookTm.EulerAngles = new(Has(Option.LookX) ? angles.X : now.X, Has(Option.LookY) ? angles.Y : now.Y, 0);
        }
        lastLookPosition = position;
    }

    protected bool Has(Option wanted) => (option & wanted) != 0;

    protected virtual void OnMove() => OnLook();

    protected virtual void Arrived()
    {
        IsMoving = false;
        if (!Has(Option.CollisionManual)) HitOnArrival();
        onArrived.Raise();
    }

    protected override void OnCreated()
    {
        BrixObject ??= Object.Get<BrixObject>()!;
        BrixObject.onInitialized.Add(OnInitialized);
    }

    // A scene may go while something is still in the air.
    protected override void OnDestroyed()
    {
        if (live) OnRelease();
    }

    protected virtual void OnRelease()
    {
        live = false;
        interaction.Dispose();
        OwnerCreature = null;
        TargetCreature = null;
        IProjectile.Projectiles.Remove(BrixObject);
        if (Has(Option.CollisionContinue)) Timer.OnProjectileUpdate -= collisionStep;
        IsMoving = false;
        onHit.ClearAdded();
        onFired.ClearAdded();
        onArrived.ClearAdded();
        HitCreatures.Clear();
    }

    private void OnInitialized()
    {
        live = true;
        IProjectile.Projectiles.Add(BrixObject);
        BrixObject.onRelease.Add(release);
        if (Has(Option.CollisionContinue)) Timer.OnProjectileUpdate += collisionStep;
    }

    // The clock runs its list as it stood when the step began, so both steps may come once more after their end.
    private void MoveStep()
    {
        try
        {
            if (moving) OnMove();
        }
        catch (Exception fault)
        {
            GiveUp(fault);
        }
    }

    private void CollisionStep()
    {
        try
        {
            if (live) TryCollision();
        }
        catch (Exception fault)
        {
            GiveUp(fault);
        }
    }

    private void GiveUp(Exception fault)
    {
        Log.Error(fault, Object);
        BrixObject.Release();
    }
}
