/*
 * Buffs its owner for the duration in its properties. Immediate enables the skill, OnEnabled
 * starts the timer and the buff, and the timer only disables the skill, so OnDisabled is where the
 * buff is removed however the play ends.
 */
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class BerserkerData : SkillData
{
    public override Type BehaviourType => typeof(BerserkerBehaviour);
}

/// <summary>Strengthens its owner for a while.</summary>
public sealed class BerserkerBehaviour : SkillInterval
{
    private readonly SkillSteps updator = new();
    private BuffInteract? buffInteract;

    public override bool IsImmediate => true;

    public override bool Immediate(CreatureBehaviour target, float attackRange)
    {
        if (target.IsDead) return false;
        Enabled = true;
        return true;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        updator.After(Object, Properties.Float(지속시간), () => Enabled = false);
        buffInteract = new(this, Owner.Controller);
    }

    protected override void OnDisabled()
    {
        buffInteract?.Dispose();
        buffInteract = null;
        // Matters when the skill is disabled early, as the timer would otherwise run on.
        updator.Stop();
        base.OnDisabled();
    }
}
