/*
 * Strikes a circle whose centre lies ahead of the owner. Attack turns the owner to the target, and
 * Impact reads position and heading when it runs, so a move or turn in between shifts the blow.
 */
using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class ShockwaveData : SkillData
{
    public override Type BehaviourType => typeof(ShockwaveBehaviour);

    public float impactStop { get; set; } = .2f;

    /// <summary>How far in front of the owner the blow lands.</summary>
    public float forward { get; set; } = 1.5f;

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        // A key missing from the record keeps the value set above.
        impactStop = record.Float("impactStop", impactStop);
        forward = record.Float("forward", forward);
    }
}

/// <summary>A blow on the ground in front of its owner.</summary>
public sealed class ShockwaveBehaviour : SkillInterval
{
    public override bool IsImmediate => (Data.flag & SkillData.Flag.Passive) != 0;

    public override void Attack()
    {
        base.Attack();
        Owner.Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        // With forward 1.5 and a hit radius of 2, the circle runs from .5 behind the owner to 3.5
        // ahead.
        Vector3 centre = Owner.Position + Owner.Forward * ((ShockwaveData)Data).forward;
        Collision.Range(centre, Properties.Float(히트범위), Owner.Team.opponentLayerMask, Interact);
    }
}
