/*
 * Spawns a ProjectileMeteor through the base class and gives it the opponents' layers, its
 * duration and its step before it is returned.
 */
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class MeteorData : SkillData
{
    public override Type BehaviourType => typeof(MeteorBehaviour);
}

/// <summary>Lets it rain on the place of the target.</summary>
public sealed class MeteorBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    public override IProjectile? SpawnProjectile()
    {
        // A projectile of another type fails the cast.
        var rain = (ProjectileMeteor)base.SpawnProjectile()!;
        rain.LayerMask = Owner.Team.opponentLayerMask;
        rain.duration = Properties.Float(지속시간);
        rain.step = Properties.Float(히트간격);
        return rain;
    }
}
