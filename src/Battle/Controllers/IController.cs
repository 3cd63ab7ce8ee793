using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>The brain of a creature, as its states and skills drive it.</summary>
public interface IController
{
    bool Moveable { get; }
    float MoveAnimationSpeed { get; set; }
    float AttackAnimationSpeed { get; set; }

    /// <summary>Picks the skill to use next.</summary>
    Func<CreatureSkill> SelectSkill { get; set; }

    void Stop();

    /// <summary>
    /// Heads for the target, or for one that it finds and hands back. False when there is nothing to head for.
    /// </summary>
    bool Move(ref CreatureBehaviour? target);

    void Look(Vector3 point);

    bool CheckAttackRange(SkillBehaviour skill, CreatureBehaviour? target);

    /// <summary>The nearest target within the skill's range.</summary>
    CreatureBehaviour? FindTarget(SkillBehaviour skill, CreatureBehaviour? ignore = null);

    /// <summary>The nearest target at any distance.</summary>
    CreatureBehaviour? GetNearTarget(SkillBehaviour skill);

    /// <summary>What to look at when there is nothing to attack.</summary>
    Transform? FindLookTarget();

    /// <summary>Uses every immediate skill that is ready.</summary>
    void ImmediateSkill(CreatureBehaviour target);
}

/// <summary>A state or a skill that lets another brain take over.</summary>
public interface IControllerOwner
{
    IController Controller { get; set; }
}
