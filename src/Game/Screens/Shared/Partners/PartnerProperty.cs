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

    /// <summary>The stat is as high as the partner's awakening allows.</summary>
    public bool IsTopped { get; private set; }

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
            ? $"<color=#FFAA66>{Words.Of("키워드/보유효과")}</color>"
            : $"{BlackboardQ5.Property.ToDisplayName(name)} "
                + MiniMath.ToPercentString(ValueAt(reached) * attackSpeed, 2);
        IsTopped = reached >= max;
        onEnableGrowth.Raise(!IsTopped && info.Long((int)BlackboardQ5.PartnerInfo.Point) > 0);
        onEnableReset.Raise(reached > 0);
    }

    public void PropertyUp(int pressed) => onPropertyUp.Raise(PropertyIndex, pressed);

    private float ValueAt(int level) => INumerics.ToFloat(levelTable?[level], 0);
}
