namespace Brix.IdleGame;

public sealed class HealingData : RangeAttackData
{
    public override Type BehaviourType => typeof(HealingBehaviour);
}

/// <summary>The ranged attack, aimed at the own team.</summary>
public sealed class HealingBehaviour : RangeAttackBehaviour
{
    public override int TargetLayerMask => Owner.Team.layerMask;
}
