using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class SatelliteAttackData : SkillData
{
    public override Type BehaviourType => typeof(SatelliteAttackBehaviour);
}

/// <summary>A strike at the place where the target stood when the play began.</summary>
public sealed class SatelliteAttackBehaviour : SkillInterval
{
    private Vector3 targetPos;

    public override bool IsImmediate => (Data.flag & SkillData.Flag.Passive) != 0;

    public override void Impact()
    {
        base.Impact();
        Collision.Range(targetPos, Properties.Float(히트범위), Owner.Team.opponentLayerMask, Interact);
    }

    /// <summary>Spawns one of its orders where the strike falls.</summary>
    public void SpawnEffect(int index)
    {
        Objects[index] = Objects[index] with { position = targetPos };
        Spawn(index);
    }

    protected override void OnEnabled()
    {
        targetPos = Target?.Position ?? targetPos;
        Owner.Controller.Face(Target);
        base.OnEnabled();
    }
}
