namespace Brix.IdleGame;

public sealed class BlackspearData : SkillData
{
    public override Type BehaviourType => typeof(BlackspearBehaviour);
}

/// <summary>
/// A group of projectiles that rises where the target stands. The cooldown counts from the group's end.
/// </summary>
public sealed class BlackspearBehaviour : SkillSingleShot
{
    public override IProjectile? SpawnProjectile()
    {
        if (base.SpawnProjectile() is not { } projectile) return null;
        var group = (ProjectileGroup)projectile;
        group.Transform.Position = Target?.Position ?? goal;
        group.LayerMask = Owner.Team.opponentLayerMask;
        projectile.BrixObject.onRelease.Add(UpdateSkillTime);
        return group;
    }
}
