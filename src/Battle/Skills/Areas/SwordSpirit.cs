using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class SwordSpiritData : SkillData
{
    public override Type BehaviourType => typeof(SwordSpiritBehaviour);

    /// <summary>How high the spirits fly.</summary>
    public float height { get; set; } = 1;

    /// <summary>Degrees that a spirit turns in a second.</summary>
    public float rotate { get; set; } = 90;

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        height = record.Float("height", height);
        rotate = record.Float("rotate", rotate);
    }
}

/// <summary>Sends out swords that find their targets by themselves.</summary>
public sealed class SwordSpiritBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    /// <summary>None: the spirits are fired here already.</summary>
    public override IProjectile? SpawnProjectile()
    {
        var group = (ProjectileGroup)base.SpawnProjectile()!;
        group.LayerMask = Owner.Team.opponentLayerMask;
        var spirits = new ProjectileSwordSpirit?[Properties.Int(갯수)];
        for (int i = 0; i < spirits.Length; i++)
        {
            var spirit = (ProjectileSwordSpirit)group.SpawnProjectile(i);
            spirit.neighbors = spirits;
            spirit.duration = Properties.Float(지속시간);
            spirit.Fire(Vector3.Zero);
            spirits[i] = spirit;
        }
        // No last member will ever take an empty group with it.
        if (group.IsEmpty) group.BrixObject!.Release();
        return null;
    }
}
