using Brix.IdleGame;
using Brix.Server;

namespace Brix;

/// <summary>A dot for each skill that the hero may learn.</summary>
public sealed class NotifySkillAcquired : WatchingNotify
{
    public required CreatureData playerCreature { get; init; }

    protected override IEnumerable<string> Watched => ["User/LV", "User/스킬"];

    protected override void Evaluate()
    {
        foreach (SkillData skill in playerCreature.skills)
        {
            if (HeroSkills.Row(skill.Name).List("조건") is { IsValid: true } conditions)
                Broadcast(skill.Name, !HeroSkills.Owns(skill.Name) && BlackboardNet.Conditions(conditions));
        }
    }
}
