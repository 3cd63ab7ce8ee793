using System.Text.RegularExpressions;
using Brix.Kit;
using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class SkillInfo
{
    private void Show(object? update)
    {
        int level = HeroSkills.Level(Skill);
        bool owned = HeroSkills.Owns(Skill);
        prices!.ReleaseAll();
        if (conditions.Result != condition) onCondition.Raise(condition = !condition);
        onReadyGrade.Raise(endLV > 0 && endLV == (level - 1) % endLV + 1);

        int next = condition ? level + 1 : 0;
        Write(currentSetp, condition
            ? Description(level, Look.Color.Gold)
            : $"{Words.Of("설명/스킬_미획득")}\n\n{conditions}");
        Write(nextSetp, next <= maxLV ? Description(next, Look.Color.Good) : Words.Of("설명/스킬_최대레벨"));

        enhancement.Active = next <= maxLV && condition;
        if (enhancement.Active) onEnableLevelUp.Raise(ShowPrices(level) && owned);
        onUnacquired.Raise(condition && !owned);
        onShown.Raise(Skill, level);
    }

    /// <summary>True when the player has all of them.</summary>
    private bool ShowPrices(int level)
    {
        ListReader goods = BlackboardNet.SkillUpPrice(levelTable, level);
        bool pays = true;
        for (int i = 0; i + 1 < goods.Count; i += 2)
        {
            string name = goods.String(i, "")!;
            long have = BlackboardNet.GetGoodsCount(Player.User, name);
            long need = goods.Long(i + 1);
            var price = (Item)prices!.New();
            price.Object.ToFront();
            price.Initialize(name, NumberUnit.FromNumeric(need != 0 ? have : 0), NumberUnit.FromNumeric(need));
            price.text?.Color = have >= need ? Look.Color.TextMain : Look.Color.Bad;
            pays &= have >= need;
        }
        return pays;
    }

    private string Description(int level, Color values) => Words.Fill(
        Placeholder().Replace(format, place => place.Value.Colored(values)),
        [.. arguments.Select(argument => argument.Value(level))]);

    private static void Write(SceneObject step, string text) => step.Find("설명")!.Get<Label>()!.Text = text;

    [GeneratedRegex(@"\{\d[^}]*\}")]
    private static partial Regex Placeholder();
}
