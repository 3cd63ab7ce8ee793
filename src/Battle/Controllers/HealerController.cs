using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>
/// The brain of a healer: it tends the most injured companion, and keeps near its hero while all are well.
/// </summary>
public sealed class HealerController : CreatureController
{
    private SacrificeBehaviour? sacrifice;

    /// <summary>The hero of its own side.</summary>
    public CreatureBehaviour? LookTarget => Creatures.Hero(Creature.Team.team);

    public static bool IsCheckDamage(CreatureBehaviour creature) =>
        creature.Properties is { } stats && INumerics.CompareTo(stats.Numeric(생명력), stats.Numeric(생명력_최대)) < 0;

    /// <summary>The share of its life that a creature has left.</summary>
    public static double DamageRatio(CreatureBehaviour creature) =>
        creature.Properties is { } stats ? stats.Double(생명력) / stats.Double(생명력_최대) : 1;

    public override bool Move(ref CreatureBehaviour? target) =>
        (Creature.FocusSkill.behaviour is not { } skill || !base.CheckAttackRange(skill, target))
        && base.Move(ref target);

    public override bool CheckAttackRange(SkillBehaviour skill, CreatureBehaviour? target)
    {
        if (IsReadyRevival(skill)) return target.Alive();
        if (!IsBuff(skill)) return base.CheckAttackRange(skill, target);
        return target is { Alive: true, IsDead: false } && IsCheckDamage(target) && CheckFallowRange(skill, target);
    }

    /// <summary>
    /// Whether a companion is near enough. A healer at rest lets a healthy one stray a little further.
    /// </summary>
    public bool CheckFallowRange(SkillBehaviour skill, CreatureBehaviour? target)
    {
        bool lenient = target.Alive() && Creature.State == BlackboardQ5.State.정지 && !IsCheckDamage(target);
        return Collision.Range(Creature.Position, skill.AttackRange + (lenient ? 1 : 0), target);
    }

    public override CreatureBehaviour? GetNearTarget(SkillBehaviour skill) =>
        IsReadyRevival(skill) ? sacrifice!.SacrificeTarget : base.GetNearTarget(skill);

    public override Transform? FindLookTarget() => sacrifice?.SacrificeTarget?.Transform;

    public override CreatureBehaviour? TargetRange(SkillBehaviour skill, float range, CreatureBehaviour? ignore) =>
        IsBuff(skill) ? TargetCompanions(skill, range) : base.TargetRange(skill, range, ignore);

    protected override void OnCreated()
    {
        base.OnCreated();
        sacrifice = Object.Get<SacrificeBehaviour>();
    }

    private static bool IsBuff(SkillBehaviour skill) => (skill.Data.flag & SkillData.Flag.Buff) != 0;

    private bool IsReadyRevival(SkillBehaviour skill) => skill == sacrifice && skill.IsReady;

    private CreatureBehaviour? TargetCompanions(SkillBehaviour skill, float range)
    {
        CreatureWalk companions = Blackboard.Field.GetCreatures(Creature.Position, range, skill.TargetLayerMask);
        if (MostInjured(companions) is { } injured) return injured;
        if (LookTarget is { } hero && !CheckFallowRange(skill, hero)) return hero;

        CreatureBehaviour? stray = null;
        double nearest = double.MaxValue;
        foreach (CreatureBehaviour companion in companions)
        {
            if (companion == Creature || BlackboardQ5.IsHelper(companion.Data.name)
                || CheckFallowRange(skill, companion)) continue;
            float distance = Vector3.DistanceSquared(companion.Position, Creature.Position);
            if (distance < nearest)
            {
                stray = companion;
                nearest = distance;
            }
        }
        return stray;
    }

    private static CreatureBehaviour? MostInjured(CreatureWalk companions)
    {
        CreatureBehaviour? found = null;
        double lowest = 1;
        foreach (CreatureBehaviour companion in companions)
        {
            double ratio = DamageRatio(companion);
            if (ratio > 0 && ratio < lowest && !BlackboardQ5.IsHelper(companion.Data.name))
            {
                found = companion;
                lowest = ratio;
            }
        }
        return found;
    }
}
