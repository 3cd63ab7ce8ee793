using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class BlizzardData : SkillData
{
    public override Type BehaviourType => typeof(BlizzardBehaviour);

    /// <summary>The tint of those who are slowed.</summary>
    public Color debuffMatcap { get; set; } = Color.White;

    /// <summary>The tint is laid over their colours; else it multiplies them.</summary>
    public bool debuffMatcapAdd { get; set; } = true;

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        debuffMatcap = Color.FromHex(record.String("debuffMatcap", "#FFFFFF")!);
        debuffMatcapAdd = record.Bool("debuffMatcapAdd", debuffMatcapAdd);
    }
}

/// <summary>A storm at the feet of the target that slows and tints all whom it hits.</summary>
public sealed class BlizzardBehaviour : SkillRangeInterval
{
    public override bool IsImmediate => true;

    public override IProjectile? SpawnProjectile()
    {
        projectile.parent = Target!.Object;
        projectile.option |= ObjectSpawn.Option.독립 | ObjectSpawn.Option.수동제거;
        IProjectile storm = base.SpawnProjectile()!;
        storm.OnHit.Add(OnHit);
        return storm;
    }

    public void OnHit(CreatureBehaviour creature)
    {
        // Who died of the hit may be put away already. A caster who died has no values: his slow would be a standstill.
        if (!Owner.OnField || !creature.OnField || creature.Controller.MaterialEffect is not { } effects) return;
        float seconds = Properties.Float(지속시간);
        Slow.Of(creature).Begin(effects, (BlizzardData)Data, Properties.Double(감속), seconds);
        Blackboard.Field.OnBuff(Owner, Data, creature, seconds);
    }
}
