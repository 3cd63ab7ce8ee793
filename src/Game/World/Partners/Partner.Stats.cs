using Brix.IdleGame;
using static Brix.BlackboardQ5;

namespace Brix.Q5;

// What a partner's formulas start from, and the retention effects: what a partner gives by being owned.
public sealed partial class Partner
{
    private const string Everybody = "전체";
    private const int EffectsAtFirst = 2;

    /// <param name="info">The partner's list in "동료정보".</param>
    /// <param name="properties">A dictionary to use again.</param>
    /// <param name="playerProperties">The hero's stats, which are referred to and not copied.</param>
    public static DictionaryObject MakeBaseProperties(
        string name, ListReader info, DictionaryObject? properties, DictionaryObject? playerProperties)
    {
        properties = Manager.ClearProperties(properties);
        DictionaryObject growth = properties.Dictionary("성장레벨", true);
        growth.Clear();
        growth[Property.공격력] = info.Int((int)PartnerInfo.공격력_회복력);
        growth[Property.생명력] = info.Int((int)PartnerInfo.생명력);
        growth[Property.신뢰] = info.Int((int)PartnerInfo.신뢰);
        properties["LV"] = info.Int((int)PartnerInfo.LV);
        properties["포인트"] = info.Int((int)PartnerInfo.Point);
        properties["경험치"] = info.Int((int)PartnerInfo.Exp);
        properties["Table"] = Row(name);
        properties["Player"] = playerProperties;
        return properties;
    }

    /// <summary>The retention effects of all partners that a user owns, summed.</summary>
    /// <param name="partnersProperties">Their base stats by name.</param>
    public static DictionaryObject MakeRetentionBuffs(DictionaryReader user, DictionaryObject partnersProperties)
    {
        DictionaryObject sums = [];
        DictionaryReader owned = user.Dictionary("동료정보");
        foreach (string name in owned.Keys.Where(name => name.Length > 0))
        {
            DictionaryObject stats = partnersProperties.Dictionary(name, true);
            DictionaryObject effects = MakeBuff(name, owned.List(name).Int(0), stats.ToParameters());
            foreach ((string key, IComparable? value) in effects.Numerics) sums.Raise(key, value);
        }
        return sums;
    }

    /// <summary>The retention effects of one partner: two at first, and one more with every grade.</summary>
    public static DictionaryObject MakeBuff(string character, int lv, Func<string, object?, object?> parameters)
    {
        DictionaryObject effects = [];
        IEnumerable<DataOperation> formulas = (Row(character)?.List("보유효과", false) ?? []).OfType<DataOperation>();
        foreach (DataOperation formula in formulas.Take(TotalLv2GradeLv(lv).Grade + EffectsAtFirst))
            effects[formula.Name!] = formula.Func(parameters);
        return effects;
    }

    /// <summary>Partners get only the effects that are for everybody.</summary>
    public static DictionaryObject RetentionBuffToPartnerBuff(DictionaryObject retentions)
    {
        DictionaryObject buffs = [];
        foreach ((string key, object? value) in retentions)
            if (SharedBuff(key) is { } buff) buffs[buff] = value;
        return buffs;
    }

    /// <summary>The buff that an effect for everybody becomes; none for an effect that is the hero's alone.</summary>
    internal static string? SharedBuff(string key) =>
        key.StartsWith(Everybody + "_", StringComparison.Ordinal) ? key.Replace(Everybody, "버프") : null;
}
