using Engine;

namespace Brix;

/// <summary>Opens the page at a skill that can be learnt, for its dot has led the player there.</summary>
internal sealed class NewSkillFirst : Component
{
    public required SkillList List { get; init; }

    protected override void OnEnabled()
    {
        string? learnable = Array.Find(SkillList.SkillNames, skill => Notifications.IsOn($"Char/Skill/{skill}/Get"));
        if (learnable is not null) List.OpenSkillInfo(learnable);
    }
}
