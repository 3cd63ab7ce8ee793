using Engine;

namespace Brix.IdleGame;

// Which skill to use, and on whom.
public partial class CreatureController
{
    public Func<CreatureSkill> SelectSkill { get; set; }

    /// <summary>Whether an event waits for the end of the skill that is being played.</summary>
    public bool HasReservedEvent => Creature.FSM?.Current is StateSkill { onRerserveEvent: not null };

    /// <summary>Off duty, or about to be when the skill that it plays has ended: it begins no other.</summary>
    public bool IsHeld => Creature.FSM?.Current is StateHold or StateSkill { LeadsToHold: true };

    /// <summary>
    /// A ready skill with a cooldown stays picked; otherwise the last ready one that isn't immediate wins.
    /// </summary>
    public CreatureSkill AutoSelect()
    {
        CreatureSkill focus = Creature.FocusSkill;
        if (focus.behaviour is IInterval && focus.behaviour.IsReady) return focus;
        for (int i = Creature.Skills.Count - 1; i >= 0; i--)
            if (Creature.Skills[i].behaviour is { IsImmediate: false, IsReady: true }) return Creature.Skills[i];
        return focus;
    }

    public virtual CreatureBehaviour? TargetRange(SkillBehaviour skill, float range, CreatureBehaviour? ignore) =>
        Blackboard.Field.FindNearCreature(Creature.Position, range, skill.TargetLayerMask, ignore);

    public CreatureBehaviour? FindTarget(SkillBehaviour skill, CreatureBehaviour? ignore = null) =>
        TargetRange(skill, skill.AttackRange, ignore);

    public virtual CreatureBehaviour? GetNearTarget(SkillBehaviour skill) =>
        TargetRange(skill, float.PositiveInfinity, null);

    public virtual bool CheckAttackRange(SkillBehaviour skill, CreatureBehaviour? target) =>
        target is { Alive: true, IsDead: false } && Collision.Range(Creature.Position, skill.AttackRange, target);

    public virtual Transform? FindLookTarget() => null;

    public virtual void ImmediateSkill(CreatureBehaviour target)
    {
        if (target.IsDead) return;
        foreach (CreatureSkill known in Creature.Skills)
        {
            // The one before may have won the fight.
            if (IsHeld) return;
            if (known.behaviour is not { IsImmediate: true, IsReady: true } skill) continue;
            // Who is about to heal has a friend for his target: lightning must not be aimed there.
            CreatureBehaviour? aim = (target.Team.layerMask & skill.TargetLayerMask) != 0
                ? target
                : Blackboard.Field.FindNearCreature(Creature.Position, float.PositiveInfinity, skill.TargetLayerMask);
            if (aim is not null) UseAtOnce(skill, aim, skill.AttackRange);
        }
    }

    public bool PlaySkill(CreatureSkill skill) => skill.behaviour is { } behaviour && PlaySkill(behaviour);

    /// <summary>Uses a skill at the player's wish. It cuts the basic attack short, but no other skill.</summary>
    public bool PlaySkill(SkillBehaviour skill)
    {
        if (!Creature.OnField || IsHeld || !skill.IsReady) return false;
        float range = skill.Data.NonTarget ? float.PositiveInfinity : skill.AttackRange;
        if (TargetRange(skill, range, null) is not { } target) return false;
        if (skill.IsImmediate) return UseAtOnce(skill, target, range);
        if (!skill.CheackPlay(range, target)) return false;

        SkillBehaviour? playing = (Creature.FSM?.Current as StateSkill)?.SelectSkill;
        if (playing is not null && playing != Creature.Skills[0].behaviour) return false;
        Creature.FocusSkill = new(skill);
        Transition(BlackboardQ5.Event.공격, target);
        playing?.Enabled = false;
        return true;
    }

    public void Impact() => Drive(static skill => skill.Impact());

    public void Impacted() => Drive(static skill => skill.Impacted());

    public void Attacked() => Drive(static skill => skill.Attacked());

    /// <summary>
    /// Hands a moment of the clip to the skill in play. A clip may outlast its skill, and then tells nobody.
    /// </summary>
    private void Drive(Action<SkillBehaviour> moment)
    {
        if (Creature.FocusSkill.behaviour is not { Enabled: true } skill) return;
        try
        {
            moment(skill);
        }
        catch (Exception fault)
        {
            skill.Fail(fault);
        }
    }

    private static bool UseAtOnce(SkillBehaviour skill, CreatureBehaviour target, float range)
    {
        try
        {
            return skill.Immediate(target, range);
        }
        catch (Exception fault)
        {
            skill.Fail(fault);
            return false;
        }
    }
}
