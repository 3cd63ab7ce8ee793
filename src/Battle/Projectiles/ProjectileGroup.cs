using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// A set of projectiles that is armed and fired like one. It hands owner, target, layers and hit on to those that it
/// holds or spawns; what is fired is up to the listeners of <see cref="onFire"/>.
/// </summary>
public class ProjectileGroup : BrixObjectPool, IProjectile
{
    private readonly CreatureReference target = new(true), owner = new(true);
    private readonly List<BrixObject> spawned = [];
    private readonly List<int> fixedIndexs = [];
    private SkillInteraction interaction;
    private Action<BrixObject>? released;
    private Action<CreatureBehaviour>? hit;

    protected Vector3 goal = new(float.PositiveInfinity, 0, 0);

    /// <summary>Those that are part of the group's own object.</summary>
    public List<Projectile> fixedProjectiles { get; } = [];

    public SceneEvent<Vector3> onFire { get; } = new();
    public SceneEvent<CreatureBehaviour> onHit { get; } = new();

    /// <summary>Raised when the last of the spawned projectiles was released.</summary>
    public SceneEvent onReleasedProjectiles { get; } = new();

    /// <summary>With 0 the layers follow from the owner, or from the target.</summary>
    public int LayerMask { get; set; }
    public CreatureBehaviour? TargetCreature { get => target.Creature; set => target.Creature = value; }
    public CreatureBehaviour? OwnerCreature { get => owner.Creature; set => owner.Creature = value; }
    public SceneEvent<CreatureBehaviour> OnHit => onHit;

    /// <summary>None of the projectiles that it spawned is left.</summary>
    public bool IsEmpty => spawned.Count == 0;

    BrixObject IProjectile.BrixObject => BrixObject!;

    public void SetInteraction(SkillInteraction interaction)
    {
        this.interaction.Dispose();
        this.interaction = interaction;
    }

    public virtual void Fire(Vector3 goal)
    {
        this.goal = goal;
        foreach (Projectile projectile in fixedProjectiles) SetProjectile(projectile);
        onFire.Raise(goal);
    }

    public virtual void FireProjectile(int index) => SpawnProjectile(index).Fire(goal);

    /// <summary>Fires one of the orders up to that one; none comes again before all had their turn.</summary>
    public virtual void FireFixedRandom(int endIndex)
    {
        if (fixedIndexs.Count == 0) fixedIndexs.AddRange(Enumerable.Range(0, endIndex + 1));
        int place = SharedRandom.Index(endIndex + 1) % fixedIndexs.Count, index = fixedIndexs[place];
        fixedIndexs.RemoveAt(place);
        SpawnProjectile(index).Fire(goal);
    }

    public IProjectile SpawnProjectile(int index)
    {
        BrixObject member = SpawnBrixObject(index)
            ?? throw new ArgumentOutOfRangeException(nameof(index),
                $"{this} has {Objects.Count} members and no number {index}.");
        IProjectile projectile = member.Object.Get<IProjectile>()!;
        SetProjectile(projectile);
        spawned.Add(member);
        member.onGone.AddOnce(released ??= OnReleased);
        return projectile;
    }

    public void SetProjectile(IProjectile projectile)
    {
        projectile.LayerMask = LayerMask != 0
            ? LayerMask
            : OwnerCreature?.Team.opponentLayerMask ?? TargetCreature!.Team.layerMask;
        projectile.OwnerCreature = OwnerCreature;
        projectile.TargetCreature = TargetCreature;
        projectile.OnHit.Add(hit ??= onHit.Raise);
        projectile.SetInteraction(interaction);
    }

    public void OnReleased(BrixObject member)
    {
        if (spawned.Remove(member) && IsEmpty) onReleasedProjectiles.Raise();
    }

    public override void Release()
    {
        base.Release();
        interaction.Dispose();
        IProjectile.Projectiles.Remove(BrixObject!);
        OwnerCreature = null;
        TargetCreature = null;
        onHit.ClearAdded();
    }

    protected override void OnInitializedObject()
    {
        base.OnInitializedObject();
        IProjectile.Projectiles.Add(BrixObject!);
    }

    protected override void OnDestroyed()
    {
        if (BrixObject is { Initialized: true }) Release();
    }
}
