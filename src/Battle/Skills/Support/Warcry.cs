/*
 * Buffs teammates for a limited time. WarcryData supplies the glow, and WarcryBehaviour creates
 * one BuffInteract per chosen mate on enabling, plus a glow if its asset has a key. Both lists
 * hold what was handed out, so that disabling can take back exactly that. The timer ends the
 * effect by clearing Enabled.
 */
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class WarcryData : SkillData
{
    public override Type BehaviourType => typeof(WarcryBehaviour);

    /// <summary>Shown on each who is strengthened.</summary>
    public ObjectSpawn buffEffect { get; set; }

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        buffEffect = new(Look.Effect?.Asset ?? default);
    }
}

/// <summary>Strengthens the other characters of the team for a while.</summary>
public sealed class WarcryBehaviour : SkillInterval
{
    private readonly List<BuffInteract> interacts = new(3);
    private readonly List<BrixObjectReference> buffEffects = new(3);
    private readonly SkillSteps updator = new();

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
        DictionaryObject characters = Brix.Data.Root.Dictionary("Characters", true);
        float duration = Properties.Float(지속시간);
        updator.After(Object, duration, () => Enabled = false);
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(Owner.Team.layerMask))
        {
            // The owner is left out, and so is any creature of the team whose object name is no
            // key in "Characters".
            if (creature == Owner || !characters.ContainsKey(creature.Object.Name)) continue;
            CreatureController mate = creature.Controller;
            // The constructor itself runs the skill's Interact on the mate and records the
            // changes.
            interacts.Add(new(this, mate));
            ObjectSpawn glow = ((WarcryData)Data).buffEffect with { parent = mate.Model?.Object ?? creature.Object };
            if (glow.asset.HasKey) buffEffects.Add(((BrixObjectReference?)BrixPoolManager.Spawn(mate, glow))!);
            Blackboard.Field.OnBuff(Owner, Data, creature, duration);
        }
    }

    protected override void OnDisabled()
    {
        // Dispose does nothing for a buff that has already ended, as when the mate died, so no
        // change is taken back twice.
        foreach (BuffInteract buff in interacts) buff.Dispose();
        interacts.Clear();
        foreach (BrixObjectReference glow in buffEffects) glow.Object?.Release();
        buffEffects.Clear();
        updator.Stop();
        base.OnDisabled();
    }
}
