using System.Globalization;
using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// The skill page: a cell for each skill that has levels, and the toggles that open a preset's editor.
/// </summary>
public sealed class SkillList : Component
{
    private SkillLevel[] skills = [];
    private bool opensByItself;

    /// <summary>The skills that have levels, in the hero's order; there once a list has shown.</summary>
    public static string[] SkillNames { get; private set; } = [];

    /// <summary>The first skill that the hero could learn now.</summary>
    public static string? Learnable =>
        Array.Find(SkillNames, skill => Notifications.IsOn($"Char/Skill/Get/{skill}"));

    /// <summary>The name of a preset's toggle begins with its number.</summary>
    public required ToggleGroup skillGroup { get; init; }

    /// <summary>The first cell, and the blueprint of the others.</summary>
    public required SkillLevel skill { get; init; }
    public SceneEvent onAllOffPreset { get; } = new();

    private Toggle? CurrentPreset => ToggleOf(Options.스킬프리셋);

    public void OpenSkillInfo(string skillName) => Row(skillName)?.Get<Button>()!.Clicked.Raise();

    /// <summary>Edits a preset, or that of the stages.</summary>
    public void OpenSkillEquip(int? preset = null) => ToggleOf(preset ?? Options.스킬프리셋)?.IsOn = true;

    public void SetOnCurrentPreset() => OpenSkillEquip();

    /// <summary>Also keeps the editor from opening by itself, if it was about to.</summary>
    public void AllOff()
    {
        opensByItself = false;
        skillGroup.AllOff();
    }

    public void CheckAllOffPreset()
    {
        if (!skillGroup.Toggles.Any(toggle => toggle.IsOn && char.IsAsciiDigit(toggle.Object.Name[0])))
            onAllOffPreset.Raise();
    }

    /// <summary>Puts the guide's cursor on a skill's cell.</summary>
    public void ShowCursor(string skill) =>
        NotifyMissions.Instance?.ShowCursorToParentParent(Row(skill)?.Rect);

    /// <summary>Gives the cream rim to the cell of that skill alone.</summary>
    public void Mark(string skill)
    {
        foreach (SkillLevel row in skills) row.onChosen.Raise(row.Object.Name == skill);
    }

    internal static void Reset() => SkillNames = [];

    protected override void OnCreated()
    {
        SkillNames = HeroSkills.Upgradable;
        skills = skill.InstantiateSceneObjects(SkillNames.Length, SkillNames);
    }

    protected override void OnEnabled()
    {
        if (skillGroup.On is { } preset) preset.Changed.Raise(true);
        else if (opensByItself = CurrentPreset is not null && HeroSkills.OwnsAny)
            BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, OpenByItself, once: true);
    }

    private Toggle? ToggleOf(int preset) => skillGroup.Toggles.FirstOrDefault(toggle => toggle.Object.Name
        .StartsWith(preset.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal));

    private SceneObject? Row(string name) => Array.Find(skills, row => row.Object.Name == name)?.Object;

    private void OpenByItself(float delta)
    {
        if (opensByItself && Alive && EnabledInHierarchy && skillGroup.On is null) SetOnCurrentPreset();
    }
}
