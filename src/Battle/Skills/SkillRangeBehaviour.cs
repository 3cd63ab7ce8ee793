using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>A skill that fires a projectile at its impact.</summary>
public abstract class SkillRangeBehaviour : SkillBehaviour
{
    public ObjectSpawn projectile;

    /// <summary>Where the projectile is fired to: the middle of the target, as it was last seen.</summary>
    protected Vector3 goal;

    /// <summary>The configured orders, and after them the projectile.</summary>
    public override List<ObjectSpawn> Objects => field ??= [.. objects, projectile];

    public override void OnUpdateParentTrasnform(IReadOnlyDictionary<string, SceneObject> parents)
    {
        base.OnUpdateParentTrasnform(parents);
        projectile.parent = Objects[^1].parent;
    }

    public override void Impact()
    {
        base.Impact();
        SpawnProjectile()?.Fire(goal);
    }

    public virtual CreatureBehaviour? UpdateTargetAndGoal(BrixObject spawned, IProjectile projectile)
    {
        Aim();
        return Target;
    }

    /// <summary>Spawns the projectile and arms it with a hit of this skill.</summary>
    public virtual IProjectile? SpawnProjectile()
    {
        BrixObject spawned = BrixPoolManager.Spawn(this, projectile);
        IProjectile armed = spawned.Object.Get<IProjectile>()!;
        CreatureBehaviour? target = UpdateTargetAndGoal(spawned, armed);
        armed.LayerMask = Owner.Team.opponentLayerMask;
        armed.TargetCreature = target;
        armed.OwnerCreature = Owner;
        armed.SetInteraction(SkillInteraction);
        return armed;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Aim();
    }

    private void Aim() => goal = Target?.Centre() ?? goal;
}
