using System.Collections;
using Engine;

namespace Brix;

/// <summary>
/// One row of a partner's growth: attack or healing, life, trust. Its object is named after the stat.
/// </summary>
public sealed class PartnerProperty : Component
{
    public required Image icon { get; init; }
    public required Label property { get; init; }
    public required Label level { get; init; }
    public SceneEvent<bool> onEnableGrowth { get; } = new();
    public SceneEvent<bool> onEnableReset { get; } = new();

    /// <summary>With the stat's place in the partner's list, and the number of presses.</summary>
    public SceneEvent<int, int> onPropertyUp { get; } = new();

    /// <summary>The stat's values by level.</summary>
    public IList? levelTable { get; private set; }

    /// <summary>Why it can't be raised, as the key of a text.</summary>
    public string Obstacle { get; private set; } = "";

    /// <summary>What the row calls its stat.</summary>
    public string Title => Object.Name == BlackboardQ5.Property.신뢰
        ? Words.Of("키워드/보유효과")
        : BlackboardQ5.Property.ToDisplayName(Object.Name)!;

    public int PropertyIndex => BlackboardQ5.PartnerPropertyIndex(Object.Name);

    /// <param name="attackSpeed">Multiplies the value that is shown.</param>
    public void Initialize(string name, ListReader info, IList? levelTable, int grade, float attackSpeed)
    {
        Object.Name = name;
        this.levelTable = levelTable;
        int reached = info.Int(PropertyIndex), max = Q5.Partner.MaxPropertyLv * (grade + 1);
        level.Text = $"Lv.{reached} / {max}";
        icon.Sprite = SpriteAtlasLoader.GetSprite(name);
        property.Text = name == BlackboardQ5.Property.신뢰
            ? $"<color=#FFAA66>{Title}</color>"
            : $"{Title} {MiniMath.ToPercentString(ValueAt(reached) * attackSpeed, 2)}";
        Obstacle = !info.IsValid ? "동료/만나기전"
            : reached < max ? IsFinished(info) ? "동료/포인트다씀" : "동료/포인트없음"
            : grade < Q5.Partner.MaxGrade ? "동료/능력치최고"
            : "장비/최고레벨";
        onEnableGrowth.Raise(reached < max && info.Long((int)BlackboardQ5.PartnerInfo.Point) > 0);
        onEnableReset.Raise(reached > 0);
    }

    public void PropertyUp(int pressed) => onPropertyUp.Raise(PropertyIndex, pressed);

    /// <summary>Neither level nor awakening is left to bring points.</summary>
    private static bool IsFinished(ListReader info) =>
        Q5.Partner.TotalLv2GradeLv(info.Int((int)BlackboardQ5.PartnerInfo.LV))
            is var (grade, level) && grade >= Q5.Partner.MaxGrade && level >= Q5.Partner.MaxLv;

    private float ValueAt(int level) => INumerics.ToFloat(levelTable?[level], 0);
}
