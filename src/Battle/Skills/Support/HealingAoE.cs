/*
 * Heals the whole team in two moments. SetTargeting, bound to the Attack event, collects the team
 * and marks each member; Impact later applies the hit to those collected. The skill is ready only
 * while somebody has less life than his maximum.
 */
using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class HealingAoEData : RangeAttackData
{
    public override Type BehaviourType => typeof(HealingAoEBehaviour);
}

/// <summary>Marks the whole team and then heals it. It waits until somebody is hurt.</summary>
public sealed class HealingAoEBehaviour : SkillInterval
{
    private readonly List<CreatureBehaviour> targets = new(4);

    /// <summary>Shown under each who is marked.</summary>
    public AssetReference effect { get; set; }

    public override int TargetLayerMask => Owner.Team.layerMask;
    public override bool IsReady => base.IsReady && IsAnybodyHurt();

    /// <summary>It could be used, but nobody needs it.</summary>
    public bool IsNeedless => base.IsReady && !IsAnybodyHurt();

    public void SetTargeting()
    {
        targets.Clear();
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(TargetLayerMask))
        {
            targets.Add(creature);
            if (effect.HasKey)
                BrixPoolManager.Spawn(this, effect, creature.Object, creature.Position, Quaternion.Identity);
        }
    }

    public override void Impact()
    {
        base.Impact();
        // Between the marking and the impact a creature may have died, left the field or changed
        // sides, so each is checked again. Who joined after the marking isn't healed.
        foreach (CreatureBehaviour creature in targets)
            if (creature is { OnField: true, IsDead: false } && creature.Team.layerMask == TargetLayerMask)
                Interact(creature);
    }

    private bool IsAnybodyHurt()
    {
        // A creature without stats doesn't count as hurt.
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(TargetLayerMask))
            if (creature.Properties is { } stats && stats.Long(생명력) < stats.Long(생명력_최대)) return true;
        return false;
    }
}
