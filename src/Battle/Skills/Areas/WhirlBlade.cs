/*
 * Ties the play to one blade: enabling calls Impact at once, SpawnProjectile gives the blade its
 * duration, and the blade's release sets Enabled back to false.
 */
using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class WhirlBladeData : SkillData
{
    public override Type BehaviourType => typeof(WhirlBladeBehaviour);
}

/// <summary>A blade that circles its owner, once in each hit interval. The play lasts as long as the blade.</summary>
public sealed class WhirlBladeBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    /// <summary>
    /// The attackRange is not looked at; a dead target is the one reason to refuse.
    /// </summary>
    public override bool Immediate(CreatureBehaviour target, float attackRange)
    {
        if (target.IsDead) return false;
        Target = target;
        Enabled = true;
        return true;
    }

    public override IProjectile? SpawnProjectile()
    {
        var blade = (ProjectileTime)base.SpawnProjectile()!;
        blade.SetDuration(Properties.Float(지속시간));
        blade.BrixObject.onRelease.Add(() => Enabled = false);
        TweenRotation circling = blade.Object.GetBelow<TweenRotation>()!;
        Vector3 facing = Owner.Angles;
        // An owner facing 90 gives a turn from 90 to 450, one full circle.
        circling.SeValues(facing, new(0, facing.Y + 360, 0));
        circling.Duration = Properties.Float(히트간격);
        circling.PlayForward(0);
        // Puts the blade at its starting angle before it is returned.
        circling.Evaluate(0);
        return blade;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Impact();
    }
}
