/*
 * Sets which preset toggles can be pressed, on enabling and whenever the watched data changes.
 * Each path is watched only until its data is there.
 */
using Engine;

namespace Brix;

/// <summary>
/// Opens the first preset's toggle with the first skill, and the others once presets have been stored.
/// </summary>
public sealed class SkillCondition : Component
{
    private static readonly string[] skills = ["User", "스킬"], slots = ["User", "스킬슬롯"];

    public required Toggle[] presets { get; init; }

    private static bool HasPreset => HeroSkills.Preset(0).Count > 0;

    public void ForceUpdate(object? value)
    {
        if (HeroSkills.OwnsAny) DataUpdateEvent.Remove(ForceUpdate, skills);
        if (HasPreset) DataUpdateEvent.Remove(ForceUpdate, slots);
        Show();
    }

    protected override void OnEnabled()
    {
        if (!HeroSkills.OwnsAny) DataUpdateEvent.Add(ForceUpdate, skills);
        if (!HasPreset) DataUpdateEvent.Add(ForceUpdate, slots);
        Show();
    }

    protected override void OnDisabled()
    {
        // Either may be gone already or never have been added; both are removed regardless.
        DataUpdateEvent.Remove(ForceUpdate, skills);
        DataUpdateEvent.Remove(ForceUpdate, slots);
    }

    private void Show()
    {
        // With a skill learnt but no preset stored, only toggle 0 can be pressed.
        for (int i = 0; i < presets.Length; i++) presets[i].Interactable = i == 0 ? HeroSkills.OwnsAny : HasPreset;
    }
}
