using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// The editor of the presets. It changes a copy of all five, and stores that when it closes or is left open.
/// </summary>
public sealed class SkillEquip : Component
{
    private static readonly Wait leftOpen = new Wait.RealSeconds(5);

    private SceneObject[]? slotItems;
    private SceneObject[] skills = [];
    private string[][] skillGroups = [];
    private int selectGroup = -1;
    private bool updateSlot;
    private Routine? storing;

    /// <summary>
    /// Holds the slots "0" to "4": each a button with its conditions and the children "아이콘" and "이름".
    /// </summary>
    public required SceneObject slots { get; init; }

    /// <summary>The first skill's cell, and the blueprint of the others. Its child "장착" is the check.</summary>
    public required SceneObject skill { get; init; }
    public required Label explanation { get; init; }

    /// <summary>The presets have been stored.</summary>
    public SceneEvent onUpdatedSlot { get; } = new();

    /// <summary>The preset of the stages is about to lose a skill.</summary>
    public SceneEvent onChangedCurrentSkills { get; } = new();

    /// <summary>With the slot into which a skill has been put.</summary>
    public SceneEvent<SceneObject> onFilled { get; } = new();

    /// <summary>A skill was chosen while no slot is open and empty.</summary>
    public SceneEvent onFull { get; } = new();

    /// <summary>Whether the preset that is being edited has the skill, stored or not.</summary>
    public bool Holds(string skill) => selectGroup >= 0 && skillGroups[selectGroup].Contains(skill);

    public void SelectedGroup(int group)
    {
        Object.Active = true;
        selectGroup = group;
        if (slotItems is null)
        {
            SceneLoop.Current.StartNow();
            return;
        }
        for (int slot = 0; slot < slotItems.Length; slot++) SetSkill(slot, skillGroups[group][slot]);
        UpdateSkillsCheck(group);
    }

    public void SelectSkill(SceneObject row)
    {
        string[] preset = skillGroups[selectGroup];
        if (preset.Contains(row.Name))
        {
            Toast.Refuse(Words.Of("설명/스킬_중복"));
            return;
        }
        int slot = FreeSlot();
        if (slot < 0)
        {
            onFull.Raise();
            return;
        }
        Change(slot, row.Name);
        onFilled.Raise(slotItems![slot]);
    }

    public void DeleteSlot(int slot) => Change(slot, "");

    public void SkillActives()
    {
        foreach (SceneObject row in skills) row.Active = HeroSkills.Owns(row.Name);
        Explain();
    }

    /// <summary>Says what a click on a skill would do by now.</summary>
    public void Explain()
    {
        if (slotItems is null || selectGroup < 0) return;
        SceneObject[] owned = [.. skills.Where(row => row.Active)];
        explanation.Text = Words.Of(owned.Length == 0 ? "설명/스킬_없음"
            : owned.All(row => Holds(row.Name)) ? SkillList.Learnable is null ? "설명/스킬_모두" : "설명/스킬_새로"
            : FreeSlot() < 0 ? "설명/스킬_가득" : "설명/스킬_장착");
    }

    public void InitializeSkills()
    {
        string[] names = HeroSkills.Upgradable;
        skill.Active = true;
        skills = skill.InstantiateSceneObjects(names.Length, names);
        Read();
    }

    public void SetSkill(int slot, string skill)
    {
        SceneObject item = slotItems![slot];
        item.Get<Button>()!.Interactable = skill.Length > 0;
        if (skill.Length == 0) return;
        item.Find("아이콘")!.Get<Image>()!.Sprite = SpriteAtlasLoader.GetSprite(skill);
        item.Find("이름")!.Get<Label>()!.Text = HeroSkills.DisplayName(skill);
    }

    public void UpdateSkillsCheck(int preset)
    {
        foreach (SceneObject row in skills) row.Find("장착")!.Active = skillGroups[preset].Contains(row.Name);
        Explain();
    }

    protected override void OnStarted()
    {
        slotItems = [.. Enumerable.Range(0, HeroSkills.Slots).Select(slot => slots.Find($"{slot}")!)];
        InitializeSkills();
        SkillActives();
        SelectedGroup(Math.Max(0, selectGroup));
    }

    protected override void OnEnabled()
    {
        skill.Active = false;
        if (slotItems is not null)
        {
            // A skill that was learnt meanwhile may have taken a slot.
            Read();
            SkillActives();
        }
        ApiGateway.Instance?.onGoodbye.Add(Store);
    }

    protected override void OnDisabled()
    {
        ApiGateway.Instance?.onGoodbye.Remove(Store);
        Store();
    }

    /// <summary>The first empty slot of the preset, or -1 when that is locked or there is none.</summary>
    private int FreeSlot()
    {
        int slot = Array.IndexOf(skillGroups[selectGroup], "");
        return slot >= 0 && slotItems![slot].Get<ConditionsBehaviour>()!.Conditions.Result ? slot : -1;
    }

    private void Change(int slot, string skill)
    {
        updateSlot = true;
        SetSkill(slot, skillGroups[selectGroup][slot] = skill);
        UpdateSkillsCheck(selectGroup);
        Stop(storing);
        storing = Run(StoreLater());
    }

    private IEnumerator<Wait?> StoreLater()
    {
        yield return leftOpen;
        Store();
    }

    private void Store()
    {
        if (!updateSlot || ApiGateway.Instance is null) return;
        updateSlot = false;
        string[] edited = skillGroups[Options.스킬프리셋];
        if (HeroSkills.SlotsOf(Options.스킬프리셋).Any(name => name.Length > 0 && !edited.Contains(name)))
            onChangedCurrentSkills.Raise();
        Press.Send("SkillSlot", new ListObject(skillGroups.Select(preset => new ListObject(preset))));
        onUpdatedSlot.Raise();
    }

    private void Read() => skillGroups = [.. Enumerable.Range(0, HeroSkills.Presets).Select(HeroSkills.SlotsOf)];
}
