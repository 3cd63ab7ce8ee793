using Brix.Q5;

namespace Brix;

public sealed partial class AnalyticsManager
{
    private static readonly string[] partnerLabels = ["LV", "포인트", "경험치", "공격력/회복력", "생명력", "신뢰"],
        partLabels = ["무기", "방패", "망토", "코스튬", "아이콘", "투구"],
        itemLabels = ["갯수", "레벨"];

    /// <summary>How far the player, his partners, gear and skills have grown.</summary>
    public void SetStageEvent(string title)
    {
        if (!isevent) return;
        DictionaryReader user = Player.User;
        LogEvent(title, "성장", $"플레이어_레벨_{Decimal(user.Long("LV"))}");
        foreach ((string stat, object? level) in user.Dictionary("성장레벨")) LogEvent(title, "성장", $"{stat}_레벨_{level}");
        foreach ((string stat, object? level) in user.Dictionary("강화레벨")) LogEvent(title, "강화", $"{stat}_레벨_{level}");

        ListReader partners = user.List("동료선택");
        for (int i = 0; i < partners.Count; i++)
        {
            if (partners.String(i, "") is not { Length: > 0 } partner) continue;
            LogEvent(title + "_동료", $"장착동료_{Decimal(i)}", partner);
            Tell(title + "_동료", partner, user.Dictionary("동료정보").List(partner), partnerLabels);
        }

        SetEquipEvent(title);
        ListReader skills = user.List("스킬슬롯").List(PresetOf(title));
        LogEvent(title, "장착스킬", string.Join(',', skills.ToArray()));
        foreach ((string skill, object? record) in user.Dictionary("스킬"))
            LogEvent(title, "보유스킬", $"{skill}_레벨_{Decimal((record as DictionaryObject)?.Long("LV") ?? 0)}");
    }

    public void SetEquipEvent(string title)
    {
        ListReader worn = Player.User.List("장착");
        for (int i = 0; i < Math.Min(worn.Count, partLabels.Length); i++)
            if (worn[i] is string item) LogEvent(title, "장착", $"{partLabels[i]}_{item}");
    }

    public void SetInvenEvent(string title)
    {
        foreach ((string part, object? items) in Player.User.Dictionary("인벤토리"))
        {
            ListReader list = items as ListObject;
            for (int i = 0; i < list.Count; i++) Tell($"{title}_{part}", Decimal(i), list.List(i), itemLabels);
        }
    }

    /// <summary>Quests have presets of their own.</summary>
    private static int PresetOf(string title) =>
        !title.Contains("STAGE", StringComparison.Ordinal) && Field.Instance is { QuestChapter: >= 0 and var chapter }
            ? Options.GetSideSkillPreset(SkillPresetType.Quest, chapter)
            : Player.User.Int("스테이지_스킬프리셋");

    /// <summary>One event for each value above 0 that has a label.</summary>
    private void Tell(string name, string parameter, ListReader values, string[] labels)
    {
        for (int i = 0; i < Math.Min(values.Count, labels.Length); i++)
            if (values.Long(i) is > 0 and var value) LogEvent(name, parameter, $"{labels[i]}_레벨_{Decimal(value)}");
    }
}
