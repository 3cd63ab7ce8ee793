using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Screens.Character;

public sealed class PromotionPageTests : HeroPageTest
{
    /// <summary>Each row's number, and whether its button is live (!), off (-) or gone.</summary>
    private static string Ladder => string.Join(' ', Doors.Get<CharacterPromote>("Promotion").Items.Select(row =>
        row.level.Text + (!row.ChallengesBtn.Object.Active ? "" : row.ChallengesBtn.Interactable ? "!" : "-")));

    [Theory]
    [InlineData("A", "1")]
    [InlineData("B", "0")]
    public void Only_the_step_that_is_due_can_be_challenged_and_only_under_its_conditions(string hero, string first)
    {
        Begin($$"""{"LV": 19, "CreatureID": "{{hero}}"}""");
        OpenPage("Promotion");
        Assert.Equal("1- 2 3 4 5 6", Ladder);
        Assert.Distinct(Doors.Get<CharacterPromote>("Promotion").Items.Select(row => row.hat.Sprite));
        Assert.Contains("레벨 20", Row<PromoteItem>("Promotion", first));
        Assert.Equal("열리는 조건: 레벨 20 달성", Excuse($"{first}/Challenge"));
        Play.Set("LV", 65L);
        Assert.Equal("1! 2 3 4 5 6", Ladder);
        Play.Set("승급진행", 2L);
        Assert.Equal("1- 2- 3 4 5 6", Ladder);
        Assert.Equal("이미 통과한 시험이에요.", Excuse($"{first}/Challenge"));
        Assert.Contains("공격력 +10% · 생명력", Row<PromoteItem>("Promotion", first));
        Play.Set("승급진행", 3L);
        Assert.Equal("1- 2- 3! 4 5 6", Ladder);
        Assert.Contains("공격력 +20% → 32% · 생명력", Row<PromoteItem>("Promotion", "3"));
    }

    [Fact]
    public void The_detail_enters_the_fight_with_its_own_preset_and_a_win_opens_the_next_step()
    {
        Begin("""
            {"LV": 200, "강화레벨": {"공격력": 200, "생명력": 200}, "스테이지": {"현재": "00000005", "오픈": "00000200"},
             "스킬": {"화염구": {"LV": 0}, "돌진": {"LV": 0}}, "스킬슬롯": [["화염구"], ["돌진"]]}
            """, fights: true);
        OpenPage("Promotion");
        Tap("Challenge");
        Assert.False(Brix.UI.VS.Instance!.HasEnemy);
        Tap("PromotionInfo/Presets/1", "Enter");
        GamePlay.Until(() => Brix.UI.VS.Instance!.OnField, "the opponent");
        Assert.Equal(("03000100", "첫 깨달음"), (Brix.Q5.Field.Instance!.FieldID, Brix.UI.VS.Instance!.Title));
        Assert.Equal(("돌진", 0), (Bar.skills[0].Skill, Options.스킬프리셋));

        Doors.Open("PromotionInfo");
        Tap("PromotionInfo/Presets/0");
        Assert.Equal("화염구", Bar.skills[0].Skill);
        Assert.True(Player.Creature!.GetSkill("화염구").behaviour!.Select);
        Doors.Get<PromotionInfo>("PromotionInfo").OnBtn();
        Assert.Equal(Words.Of("설명/진행중_맵_오픈불가"), Toasted);

        GamePlay.Until(
            () => Brix.Q5.Field.Instance.FieldMap == BlackboardNet.Map.Stage && Bar.Chapter < 0, "the way back");
        Assert.Equal(("화염구", false), (Bar.skills[0].Skill, Doors.IsOpen("PromotionInfo")));

        GamePlay.Until(() => Doors.IsOpen("Reward"), "the result");
        Assert.StartsWith("승급 보상 | 승급 단계 | 1 | 공격력 +10%", Read(Doors.ScreenOf("Reward")!));
        Tap("Reward/Confirm");
        Play.Open("Promotion");
        Assert.Equal("1- 2! 3 4 5 6", Ladder);
    }
}
