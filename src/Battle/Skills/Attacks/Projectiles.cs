/*
 * SpawnProjectile aims and readies a pooled projectile, and Impact then fires it at goal.
 * OnEnabled restarts the cycle through the list, while Attacked may swing again without enabling
 * anew, so index runs on through a chain of swings.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

public sealed class ProjectilesData : SkillData
{
    public override Type BehaviourType => typeof(ProjectilesBehaviour);
}

/// <summary>A ranged attack with a list of projectiles: each impact of a play fires the next one.</summary>
public sealed class ProjectilesBehaviour : SkillBehaviour, IControllerOwner
{
    private Vector3 goal;
    private int index = -1;

    public ObjectSpawn[] projectiles { get; set; } = [];
    public IController Controller { get; set; } = null!;

    public override List<ObjectSpawn> Objects => field ??= [.. objects, .. projectiles];

    public override void OnUpdateParentTrasnform(IReadOnlyDictionary<string, SceneObject> parents)
    {
        base.OnUpdateParentTrasnform(parents);
        // Objects holds the base entries first: with two of those, projectiles[0] takes its parent
        // from Objects[2].
        for (int i = 0; i < projectiles.Length; i++) projectiles[i].parent = Objects[objects.Count + i].parent;
    }

    public override void Attack()
    {
        base.Attack();
        Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        if (projectiles.Length == 0) return;
        // The first impact turns -1 into 0; three entries then run 0, 1, 2, 0.
        index = (index + 1) % projectiles.Length;
        // The call refreshes goal before Fire reads it, so the shot follows a target that has
        // moved.
        SpawnProjectile(projectiles[index]).Fire(goal);
    }

    public override void Attacked()
    {
        Raise(eSkillEvent.Attacked);
        Controller.SwingAgainOrEnd(this, paced: false);
    }

    public IProjectile SpawnProjectile(ObjectSpawn entry)
    {
        Aim();
        IProjectile projectile = BrixPoolManager.Spawn(this, entry).Object.Get<IProjectile>()!;
        projectile.LayerMask = Owner.Team.opponentLayerMask;
        projectile.TargetCreature = Target;
        projectile.OwnerCreature = Owner;
        projectile.SetInteraction(SkillInteraction);
        return projectile;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Controller = Object.Get<IController>()!;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        index = -1;
        Aim();
    }

    /// <summary>
    /// With no target the last goal stays, so the remaining shots still have a point to fly to.
    /// </summary>
    private void Aim() => goal = Target?.Centre() ?? goal;
}
