namespace Brix.IdleGame;

/// <summary>
/// A skill of one creature: the component that plays it, and its data. The default pair is "no skill".
/// </summary>
public readonly record struct CreatureSkill(SkillBehaviour? behaviour)
{
    public SkillData? data => behaviour?.Data;
}
