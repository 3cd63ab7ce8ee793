using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>One slot of a skill bar: a skill of the hero with its cooldown, or an empty or locked place.</summary>
public sealed class SkillActive : Component
{
    private SkillBehaviour? _skillBehaviour;
    private Action<float>? updateCooltime;
    private bool _lock;

    public required Image icon { get; init; }

    /// <summary>Lies over the icon, and is filled as far as there is still to wait.</summary>
    public Image? cooltime { get; set; }

    /// <summary>Whether the slot shows as an empty one that could be filled.</summary>
    public SceneEvent<bool> onEmptySkill { get; } = new();

    /// <summary>Empty for an empty slot. A name that the hero doesn't know leaves the slot empty.</summary>
    public string Skill
    {
        get => _skillBehaviour?.Data.Name ?? "";
        set
        {
            if (Player.Creature?.GetSkill(value).behaviour is { } skill)
            {
                if (skill != _skillBehaviour) Show(skill);
                return;
            }
            cooltime?.Enabled = false;
            SkillBehaviour = null;
            ShowVacant();
        }
    }

    public SkillBehaviour? SkillBehaviour
    {
        get => _skillBehaviour;
        set
        {
            if (value == _skillBehaviour) return;
            (_skillBehaviour as IInterval)?.onUpdatedSkillTime -= EnableCoolTime;
            UpdateCoolTime = null;
            _skillBehaviour = value;
            (value as IInterval)?.onUpdatedSkillTime += EnableCoolTime;
        }
    }

    public bool Lock
    {
        get => _lock;
        set
        {
            if (value == _lock) return;
            _lock = value;
            if (_lock || _skillBehaviour is null) ShowVacant();
        }
    }

    /// <summary>What draws the cooldown in each frame. The cooldown shows while there is one.</summary>
    public Action<float>? UpdateCoolTime
    {
        get => updateCooltime;
        set
        {
            if (cooltime is null) return;
            if (updateCooltime is not null) BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, updateCooltime);
            updateCooltime = value;
            if (value is not null) BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, value);
            if (cooltime.Alive) cooltime.Enabled = value is not null;
        }
    }

    public void EnableCoolTime()
    {
        if (BehaviourManager.ApplicationQuit || _skillBehaviour is not IInterval interval) return;
        cooltime?.FillAmount = interval.IntervalLerp;
        UpdateCoolTime = DrawCoolTime;
    }

    protected override void OnDestroyed() => SkillBehaviour = null;

    private void Show(SkillBehaviour skill)
    {
        onEmptySkill.Raise(false);
        icon.Sprite = SpriteAtlasLoader.GetSprite(skill.Data.Name);
        cooltime?.Sprite = icon.Sprite;
        SkillBehaviour = skill;
        if (skill is IInterval interval && !IsOver(interval) || skill.Owner.IsDead) EnableCoolTime();
    }

    private void ShowVacant()
    {
        icon.Sprite = SpriteAtlasLoader.GetSprite(_lock ? "잠금스킬" : "빈스킬");
        onEmptySkill.Raise(!_lock);
    }

    private static bool IsOver(IInterval interval) => interval is { IntervalLerp: <= 0, IsReadyInterval: true };

    private void DrawCoolTime(float delta)
    {
        var interval = (IInterval)_skillBehaviour!;
        cooltime!.FillAmount = interval.IntervalLerp;
        if (_skillBehaviour!.Owner.IsDead)
        {
            UpdateCoolTime = null;
            cooltime.Enabled = true;
            cooltime.FillAmount = 1;
        }
        else if (IsOver(interval)) UpdateCoolTime = null;
    }
}
