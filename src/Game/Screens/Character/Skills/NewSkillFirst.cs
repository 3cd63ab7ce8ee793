using Engine;

namespace Brix;

/// <summary>Opens the page at a skill that can be learnt, for its dot has led the player there.</summary>
internal sealed class NewSkillFirst : Component
{
    public required SkillList List { get; init; }

    protected override void OnEnabled()
    {
        if (SkillList.Learnable is { } skill) List.OpenSkillInfo(skill);
    }
}
