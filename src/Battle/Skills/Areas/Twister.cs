/*
 * Spawns a ProjectileTwister through the base class and initializes it from the skill's Properties
 * before returning it; another projectile type fails the cast.
 */
namespace Brix.IdleGame;

public sealed class TwisterData : SkillData
{
    public override Type BehaviourType => typeof(TwisterBehaviour);
}

/// <summary>Sets a twister loose.</summary>
public sealed class TwisterBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    public override IProjectile? SpawnProjectile()
    {
        var twister = (ProjectileTwister)base.SpawnProjectile()!;
        twister.Initialize(Properties);
        return twister;
    }
}
