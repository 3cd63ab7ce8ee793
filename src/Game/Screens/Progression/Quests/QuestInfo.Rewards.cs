using Brix.Server;
using Engine;
using static Brix.Server.SocketExtention;

namespace Brix;

public sealed partial class QuestInfo
{
    private const int MostRuns = 99;

    /// <summary>What one more run of a level pays: a share of its own goods and of the last cleared stage's.</summary>
    public static List<(string Name, object Value)> AddStageRewards(DictionaryObject field, DictionaryObject lastStage)
    {
        List<(string Name, object Value)> rewards =
            [("경험치", QuestItem.Share(lastStage.Long("경험치"))), ("골드", QuestItem.Share(lastStage.Long("골드")))];
        if (Stages.HasChests(lastStage.String("FieldID", "")))
            rewards.Add(("보물상자_경험치", Tables.Of("SideGames").Dictionary("보물상자").Long("보물상자_경험치")));
        rewards.AddRange(QuestItem.OwnRewards(field));
        return rewards;
    }

    /// <summary>Fills a fresh <see cref="Sweep"/> with an auto-run of the last level that was cleared.</summary>
    public void SetPerformObject(SceneObject go)
    {
        Sweep dialog = go.Get<Sweep>()!;
        QuestItem row = quest!;
        int level = row.QuestInfo.Int(QuestItem.Reached) - 1;
        dialog.Title = $"{Numbers.Level(level)} <color=#FF8000>{row.table!.String("이름", "")}</color>";
        DictionaryObject field = row.FieldAt(level), last = QuestItem.LastStage;
        dialog.Explane = Words.Of("설명/퀘스트수행");
        dialog.ButtonText = Words.Of("키워드/수행");
        dialog.ButtonIcon = scroll.Sprite;
        dialog.EndNumber = (int)Math.Min(MostRuns, Tickets);
        dialog.NumberSecounds = Tables.Of("Manager").Int("퀘스트수행시간");

        dialog.Items =
        [
            .. Promised(field, last).SelectMany(pair => (object[])[pair.Name, pair.Value]),
            "동료경험치", Stages.PartnerExp(field),
            "보물상자", ChestChance(last, out _),
            .. field.List("ItemID", false) ?? [],
        ];
        dialog.onCorfirm.Add(runs =>
            Press.Send("QuestPreformStart", new ListObject { row.chapter, runs }, refresh: UpdatedLevel));
    }

    /// <summary>
    /// What arrives: the hero's bargaining counts as it does in the rule, and so does his charm below.
    /// </summary>
    private static IEnumerable<(string Name, object Value)> Promised(DictionaryObject field, DictionaryObject last)
    {
        double share = last.Long("골드") * Tables.Of("Manager").Double("반복보상");
        long gold = Round(MulBargaining(Player.User, Tables.Of("Player")) * share);
        return AddStageRewards(field, last).Select(pair => pair.Name == "골드" ? (pair.Name, gold) : pair);
    }

    private static double ChestChance(DictionaryObject last, out long experience) =>
        Stages.ChestChance(last.String("FieldID", ""), out experience);

    private void ShowRewards(DictionaryObject field)
    {
        DictionaryObject last = QuestItem.LastStage;
        rewardItems = QuestItem.ShowRewards(rewardItem, rewardItems, [.. Promised(field, last)], field);
        partner.SetText($"{Stages.PartnerExp(field):N0}");
        double chance = ChestChance(last, out long experience);
        chestExp.Object.Active = chance > 0 && experience > 0;
        chestExp.SetText($"{chance:P0}");
    }
}
