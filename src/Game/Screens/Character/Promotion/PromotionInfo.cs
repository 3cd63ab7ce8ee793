using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The detail of one promotion: it names the opponent, picks the preset for the fight, and enters it.
/// </summary>
public sealed class PromotionInfo : Component
{
    private string opponent = "";

    public required Image RewardIcon { get; init; }
    public required Label NumberText { get; init; }
    public required Label StageNameText { get; init; }
    public required Label GainsText { get; init; }
    public required SkillPlay Skillinfo { get; init; }

    /// <summary>The field has been asked for.</summary>
    public SceneEvent onEntered { get; } = new();

    public int ID { get; private set; }

    public static Sprite? Hat(string reward) => SpriteAtlasLoader.GetSprite("Icon/Helmet" + reward);

    /// <summary>
    /// What a step gives the hero, one text for each stat. It takes the place of what the last one gave, so one that he
    /// has yet to win names that first.
    /// </summary>
    public static IEnumerable<string> Gains(string step, bool won = false)
    {
        DictionaryReader table = Tables.Of("Promotion");
        // The first two rows are one step, each for another hero.
        bool adds = !won && int.Parse(step) > 1;
        DictionaryReader last = table.Dictionary(adds ? $"{int.Parse(step) - 1}" : "").Dictionary("능력치");
        return table.Dictionary(step).Dictionary("능력치").Select(stat => Words.Of("승급결과/" + stat.Key,
            adds ? $"{Percent(last.Value(stat.Key, 0))} → {Percent(stat.Value)}" : Percent(stat.Value)));

        static string Percent(object? ratio) => MiniMath.ToPercentString(INumerics.ToDouble(ratio, 0), 0);
    }

    public void SetData(string RewardStr, string StageName, int id)
    {
        ID = id;
        RewardIcon.Sprite = Hat(RewardStr);
        NumberText.Text = $"{Math.Max(1, id)}";
        StageNameText.Text = StageName;
        GainsText.Text = string.Join('\n', Gains($"{id}"));
        opponent = $"Assets/Data/Table/Enemy/Promotion{RewardStr}.json";
        Skillinfo.Chapter = id;
    }

    public void OnBtn()
    {
        if (Q5.Field.Instance!.FieldMap != BlackboardNet.Map.Stage)
        {
            Toast.Refuse(Words.Of("설명/진행중_맵_오픈불가"));
            return;
        }
        UI.VS versus = UI.VS.Instance!;
        versus.Enemy = opponent;
        versus.Title = StageNameText.Text;
        Game.Instance!.EntryField(BlackboardNet.IDToHex(BlackboardNet.FieldID(BlackboardNet.Map.Promotion, ID, 0)));
        onEntered.Raise();
    }

    protected override void OnEnabled() => DataUpdateEvent.Add(OnProgress, "User", "승급진행");

    protected override void OnDisabled() => DataUpdateEvent.Remove(OnProgress, "User", "승급진행");

    /// <summary>Opened during the step's own fight, the detail has nothing to offer once that is won.</summary>
    private void OnProgress(object? _)
    {
        if (Player.User.Long("승급진행") > ID) Doors.Close(PromotionInfoDoor.Key);
    }
}
