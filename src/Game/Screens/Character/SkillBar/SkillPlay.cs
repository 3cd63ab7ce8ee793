using Brix.IdleGame;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// A bar with the skills of one preset. The one that starts in stage mode also chooses what the hero uses in battle;
/// any other picks the preset for a chapter of its kind of field.
/// </summary>
public sealed class SkillPlay : Component
{
    private const int None = -1;

    /// <summary>
    /// For so many seconds a pressed skill waits for an enemy once its turn has come: longer than the next wave takes.
    /// </summary>
    private const double Patience = 4;

    /// <summary>Pressed while the hero played another, in their order.</summary>
    private readonly List<SkillBehaviour> waiting = [];

    private int chapter = None;
    private bool started, isPlaying, wasPressed;
    private Routine? turns;

    public SkillPresetType presetType { get; set; } = SkillPresetType.Stage;
    public Toggle? auto { get; set; }
    public required SkillActive[] skills { get; init; }

    /// <summary>One toggle for each preset.</summary>
    public required ToggleEvents slots { get; init; }

    /// <summary>An empty or locked slot was pressed.</summary>
    public SceneEvent onClickDisable { get; } = new();

    /// <summary>With the new preset, when it lacks a skill of the one before.</summary>
    public SceneEvent<int> onChangeSkill { get; } = new();

    /// <summary>The player has pressed a preset.</summary>
    public SceneEvent<int> onPicked { get; } = new();

    /// <summary>With the preset whose skills the slots show now.</summary>
    public SceneEvent<int> onLoaded { get; } = new();

    public bool Auto
    {
        get => Options.스킬자동;
        set => Options.스킬자동 = value;
    }

    public int Chapter
    {
        get => chapter;
        set
        {
            if (value == chapter) return;
            chapter = value;
            if (chapter == None || OnStages) return;
            slots.SetIsOnWithoutNotify(SkillPreset, true);
            UpdateSkills();
        }
    }

    /// <summary>A bar that has no chapter yet shows the preset of the stages, and stores no other.</summary>
    public int SkillPreset
    {
        get => OnStages || chapter == None ? Options.스킬프리셋 : Options.GetSideSkillPreset(presetType, chapter);
        set
        {
            if (OnStages) Options.스킬프리셋 = value;
            else if (chapter != None) Options.SetSideSkillPreset(presetType, chapter, value);
        }
    }

    private bool OnStages => presetType == SkillPresetType.Stage;

    /// <summary>Auto is off, and the player has pressed none of the skills since the field was made.</summary>
    public bool IsIdle => !Auto && !wasPressed && skills.Any(slot => slot.Skill.Length > 0);

    public void SetField(string fieldID)
    {
        wasPressed = false;
        var type = (SkillPresetType)((int)BlackboardNet.FieldMap(fieldID) - 1);
        if (type != presetType)
        {
            presetType = type;
            chapter = None;
        }
        if (OnStages)
        {
            slots.ToggleOn(SkillPreset);
            UpdateSkills();
        }
        else Chapter = BlackboardNet.ChapterIndex(fieldID);
        // Slots that went dark when the hero fell follow his cooldowns again.
        ShowCooldowns();
    }

    public void OnSelectSlot(int slot)
    {
        ListReader next = HeroSkills.Preset(slot);
        bool drops = skills.Any(shown => shown.Skill.Length > 0 && !next.Contains(shown.Skill));
        SkillPreset = slot;
        UpdateSkills();
        if (drops) onChangeSkill.Raise(slot);
    }

    public void OnSelectSkill(int index)
    {
        wasPressed |= skills[index].Skill.Length > 0;
        if (skills[index].SkillBehaviour is not { } skill) OnClickDisable();
        else if (skill is HealingAoEBehaviour { IsNeedless: true }) Toast.Refuse(Words.Of("설명/스킬_멀쩡"));
        else if (!Player.Controller!.PlaySkill(skill) && skill.IsReady)
        {
            if (!waiting.Contains(skill)) waiting.Add(skill);
            Stop(turns);
            turns = Run(PlayInTurn());
        }
    }

    public void OnClickDisable() => onClickDisable.Raise();

    /// <summary>The hero's next skill.</summary>
    public CreatureSkill SkillSelect()
    {
        CreatureBehaviour hero = Player.Creature!;
        if (auto is not { IsOn: true })
            return hero.FocusSkill.behaviour is { IsReady: true } ? hero.FocusSkill : BasicSkill(hero);
        foreach (SkillActive slot in skills)
            if (slot.SkillBehaviour is { IsReady: true, IsImmediate: false } ready) return new(ready);
        return hero.Controller.AutoSelect();
    }

    public void UpdateSkills()
    {
        ListReader preset = HeroSkills.Preset(SkillPreset);
        for (int i = 0; i < skills.Length; i++) skills[i].Skill = preset.String(i, "")!;
        onLoaded.Raise(SkillPreset);
        if (!isPlaying || Player.Creature is not { } hero) return;
        foreach (CreatureSkill skill in hero.Skills.Skip(1))
            if (skill.behaviour is IInterval) skill.behaviour.Select = preset.Contains(skill.data!.Name);
    }

    protected override void OnStarted()
    {
        isPlaying = OnStages;
        auto?.SetQuietly(Auto);
        Load();
        if (isPlaying)
        {
            Player.Controller?.SelectSkill = SkillSelect;
            // Those that are ready go dark with the others.
            Player.Creature?.BindEvent(CreatureTrigger.DeadTrigger, _ => ShowCooldowns());
            DataUpdateEvent.Add(OnSidePreset, "User", "사이드_스킬프리셋");
        }
        else DataUpdateEvent.Add(OnStagePreset, "User", "스테이지_스킬프리셋");
        started = true;
    }

    protected override void OnDestroyed()
    {
        DataUpdateEvent.Remove(OnSidePreset, "User", "사이드_스킬프리셋");
        DataUpdateEvent.Remove(OnStagePreset, "User", "스테이지_스킬프리셋");
    }

    protected override void OnEnabled()
    {
        if (started) Load();
    }

    /// <summary>The detail of the field that is fought on chooses too.</summary>
    private void OnSidePreset(object? _)
    {
        if (!OnStages) Load();
    }

    /// <summary>A field without a choice of its own follows the stages'.</summary>
    private void OnStagePreset(object? _)
    {
        if (EnabledInHierarchy) Load();
    }

    private IEnumerator<Wait?> PlayInTurn()
    {
        double since = Clock.RealTime;
        while (waiting is [var next, ..])
        {
            yield return null;
            if (Player.Creature?.FSM?.Current is StateSkill { SelectSkill: IInterval }) since = Clock.RealTime;
            if (next.IsReady && !Player.Controller!.PlaySkill(next) && Clock.RealTime - since < Patience) continue;
            waiting.RemoveAt(0);
            since = Clock.RealTime;
        }
    }

    private static CreatureSkill BasicSkill(CreatureBehaviour hero) => hero.GetSkill(Player.Instance.basicSkill.Name);

    private void ShowCooldowns()
    {
        foreach (SkillActive slot in skills) slot.EnableCoolTime();
    }

    private void Load()
    {
        if (HeroSkills.OwnsAny) slots.SetIsOnWithoutNotify(SkillPreset, true);
        UpdateSkills();
    }
}
