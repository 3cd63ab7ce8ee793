using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Screens.Progression.Adventure;

public sealed class FormerResultTests : AdventureTest
{
    private const string Crystals = "Dungeons Dungeons/0 Dungeons/Enter", Doll = "Dungeons Dungeons/1 Dungeons/Enter",
        Trial = "Promotion Promotion/Challenge PromotionInfo/Enter", Duel = "Arena Arena/도전",
        Stage = "Stages 00000607/Revisit", Quest = "Quests List/2 Quests/Enter";

    private static bool IsOnStage => Brix.Q5.Field.Instance!.FieldMap == BlackboardNet.Map.Stage;

    [Theory]
    [InlineData(1440, 810, Crystals, "수정 동굴 보상: 재료 +30", Doll, "02010000")]
    [InlineData(1440, 810, Duel, "대결 결과: 승점 +25   보석 +10", Doll, "02010000")]
    [InlineData(720, 1280, Duel, "대결 결과: 승점 +25   보석 +10", Stage, "00000607")]
    [InlineData(720, 1280, Crystals, "수정 동굴 보상: 재료 +30", Trial, "03000100")]
    [InlineData(720, 1280, Trial, "승급 보상: 보석 +100   모자 +1   공격력 +10%", Stage, "00000607")]
    [InlineData(720, 1280, Crystals, "수정 동굴 보상: 재료 +30", Quest, "01000207")]
    public void What_a_fight_has_brought_is_told_in_a_line_once_the_player_asks_for_another(
        int width, int height, string former, string told, string next, string field)
    {
        Screen.Resize(width, height);
        Play.Set("승급진행", 1L);
        Play.Set("Helmet", 1u);
        Go(former);
        SteppedGame.Until(() => !IsOnStage && WorldScene.Flow!.Now == StageFlow.Phase.Fight, "the first fight");
        Play.Open("Partners");
        Brix.Game.Instance!.onSuccess.Raise();
        SteppedGame.Until(() => IsOnStage && WorldScene.Flow!.Now == StageFlow.Phase.Fight, "the stage");

        Go(next);
        Assert.StartsWith(told, TextsOf(Toast.Instance!.Object).Single());
        SteppedGame.Until(() => Brix.Q5.Field.Instance!.FieldID == field, "the next fight", frames: 60);
        for (int i = 0; i < 300; i++)
        {
            SteppedGame.Pass(1);
            Assert.False(MainScreen.Instance!.HasPopup || MainScreen.HidesFight);
        }
        if (IsOnStage || next == Quest) return;

        // Its own result is the only one that comes after it.
        Brix.Game.Instance.onSuccess.Raise();
        SteppedGame.Until(() => Doors.IsOpen(nameof(Reward)), "its result");
        Assert.Contains(next == Doll ? "졸음 인형 보상" : "승급 보상", TextsOf(Doors.ScreenOf(nameof(Reward))!));
    }

    private void Go(string way)
    {
        string[] steps = way.Split(' ');
        Play.Open(steps[0]);
        foreach (string control in steps[1..]) Play.Tap(control);
    }
}
