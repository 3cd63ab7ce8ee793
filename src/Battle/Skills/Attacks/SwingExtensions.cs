using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>
/// What the plain attacks share: they face their target, and swing again for as long as nothing else is due.
/// </summary>
internal static class SwingExtensions
{
    public static void Face(this IController controller, CreatureBehaviour? target)
    {
        if (target is not null) controller.Look(target.Position);
    }

    /// <summary>Lets the swings follow the attack speed of the skill's owner.</summary>
    public static void Pace(this IController controller, SkillBehaviour skill) =>
        controller.AttackAnimationSpeed = skill.Owner.Properties?.Float(공격속도, 1) ?? 1;

    /// <summary>After a swing: begins the next one, or ends the play.</summary>
    /// <param name="paced">Whether the next one follows the attack speed as it is now.</param>
    public static void SwingAgainOrEnd(this IController controller, SkillBehaviour skill, bool paced)
    {
        if (!controller.SwingsAgain(skill))
        {
            skill.Enabled = false;
            return;
        }
        if (paced) controller.Pace(skill);
        skill.Attack();
    }

    /// <summary>An event that waits for the end of the skill ends the chain too, or a stun would never land.</summary>
    private static bool SwingsAgain(this IController controller, SkillBehaviour skill) =>
        skill.Enabled && !skill.Owner.Controller.HasReservedEvent
        && controller.SelectSkill().behaviour == skill && controller.CheckAttackRange(skill, skill.Target);
}
