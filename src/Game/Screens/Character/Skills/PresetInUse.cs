using Engine;

namespace Brix;

/// <summary>Marks the preset with which the hero fights; none while he has no skill.</summary>
internal sealed class PresetInUse : Component
{
    /// <summary>One for each preset.</summary>
    public required SceneObject[] Marks { get; init; }

    /// <summary>One of them is on while its skills are edited.</summary>
    public required Toggle[] Presets { get; init; }

    private static SkillPlay? Bar => MainScreen.Instance?.SkillBar.GetBelow<SkillPlay>(inactive: true);

    /// <summary>Who is done with another preset hears with which he fights, and where to change that.</summary>
    public static void Tell(int edited)
    {
        if (Bar is { SkillPreset: var used } && used != edited) Toast.Show(Words.Of("설명/프리셋_사용중", used + 1));
    }

    protected override void OnEnabled()
    {
        if (Bar is not { } bar) return;
        bar.onLoaded.Add(Show);
        bar.onPicked.Add(Follow);
        Show(bar.SkillPreset);
    }

    protected override void OnDisabled()
    {
        Bar?.onLoaded.Remove(Show);
        Bar?.onPicked.Remove(Follow);
    }

    /// <summary>Whoever changes to another preset beside the editor wants to edit that.</summary>
    private void Follow(int picked)
    {
        if (Presets.Any(preset => preset.IsOn)) Presets[picked].IsOn = true;
    }

    private void Show(int used)
    {
        foreach ((int preset, SceneObject mark) in Marks.Index()) mark.Active = preset == used && HeroSkills.OwnsAny;
    }
}
