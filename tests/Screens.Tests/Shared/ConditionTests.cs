using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;

namespace Game.Tests.Screens.Shared;

public class ConditionTests : WidgetTest
{
    [Fact]
    public void Conditions_read_in_the_players_words_and_tell_how_far_he_is()
    {
        Play.Set("LV", 5L);
        (string Condition, string Text, string Count, float Share)[] cases =
        [
            ("User/LV >= 20", "레벨 20 달성", "5/20", .25f),
            ("User/LV >= 2", "레벨 2 달성", "5/2", 1),
            ("User/LV == 5", "", "1/1", 1),
            ("User/스테이지/오픈 > '00000203'", "스테이지 3-4 클리어", "0/1", 0),
            ("User/스테이지/오픈 >= '00000000'", "스테이지 1-1 도달", "1/1", 1),
            ("User/미션/일일/스테이지_클리어 >= 50", "스테이지 50회 클리어", "0/50", 0),
            ("User/퀘스트레벨/0/1 >= 5", "<color=#FFAA00>버섯 광산</color> Lv.5 도달", "0/5", 0),
            ("User/동료정보 ∋ 'A'", "동료 도담 맞이하기", "0/1", 0),
            ("User/없음 True", "", "0/1", 0),
        ];
        Assert.Equal(cases, cases.Select(c =>
        {
            DataCondition condition = DataCondition.Parse(c.Condition);
            return (c.Condition, condition.ToDisplay(), condition.ProgressString(), condition.Progress());
        }));
    }

    [Fact]
    public void A_watch_fires_once_when_the_last_condition_comes_true()
    {
        var both = new Conditions([DataCondition.Parse("User/LV >= 1"), DataCondition.Parse("User/보석 >= 900")]);
        List<bool> heard = [];
        both.AddOnResult(true, _ => Assert.Fail("The next watch took its place."));
        both.AddOnResult(true, heard.Add);
        foreach (long jewels in (long[])[899, 900, 0, 901]) Play.Set("보석", jewels);
        Assert.Equal([true], heard);
    }

    [Fact]
    public void A_lock_follows_data_and_language_while_it_is_shown()
    {
        List<bool> locked = [];
        SceneObject row =
            Parts.Body("").Named("1").Get(out Label text).Requiring("Promotion/{Name}/조건", locked.Add, text);
        Show(row.With<ConditionsBehaviour>(c => c.flag |= ConditionsBehaviour.Flag.결과_부정));
        Play.Set("LV", 19L);
        Setup.Instance!.CurrentISO = "en";
        GamePlay.Until(() => !text.Text.Contains("레벨"), "the English text");
        Assert.Contains("20", text.Text);
        Play.Set("LV", 20L);
        Assert.Equal([true, false], locked);

        // Of two conditions only the one that is missing is named.
        row.Get<ConditionsBehaviour>()!.Restart("2");
        Assert.Equal("Reach level 40\nClear stage 2-20", text.Text);
        Play.Set("LV", 40L);
        Assert.Equal("Clear stage 2-20", text.Text);
        row.Active = false;
        Play.Set("스테이지/오픈", "00000700");
        Play.Set("LV", 99L);
        Assert.Equal([true, false, true], locked);
    }

    [Theory]
    [InlineData("Dungeons", "00000105")]
    [InlineData("Quests", "0000010A")]
    public void The_alarm_leads_to_just_what_has_opened(string door, string reached)
    {
        Play.Set("스테이지/오픈", door == "Quests" ? "00000109" : "00000100");
        while (GamePlay.Live("Alarm/Close") is not null) Play.Tap("Alarm/Close");
        Play.Set("스테이지/오픈", reached);
        Play.Tap("Alarm/Go");
        GamePlay.Pass(2);
        Assert.Equal("1", Doors.ScreenOf(door)!.GetAllBelow<Toggle>().First(row => row.IsOn).Object.Name);
    }

    [Fact]
    public void The_alarm_tells_of_what_has_opened_one_after_the_other()
    {
        SceneObject banner = MainScreen.Instance!.Alarm.GetBelow<AlramPopup>()!.Object;
        Play.Set("영지/농장/LV", 0L);
        Assert.Equal("", Read(banner));
        Play.Set("스테이지/오픈", "00000100");
        Play.Set("영지/왕궁/LV", 11L);
        Play.Set("영지/왕궁/LV", 12L);

        List<string> told = [];
        while (banner.GetBelow<Label>() is { } text)
        {
            told.Add(text.Text);
            Play.Tap("Alarm/Close");
            GamePlay.Pass(30);
        }
        Assert.Equal(["새 던전: 수정 동굴 Lv.0", "새 퀘스트: 버섯 광산"], told[..2].Order());
        Assert.Equal(["벽돌 성 <color=#FFFFFF>2단계</color> 완성!", "벽돌 성 <color=#FFFFFF>Lv.12</color> 완성!"], told[2..]);

        int led = 0;
        AlramPopup.Show(() => "어서 와요", SpriteAtlasLoader.GetSprite("골드"), () => led++);
        AlramPopup.Show(() => "Next", null, () => led++);
        Play.DoubleClick("Alarm/Go");
        GamePlay.Pass(2);
        Assert.Equal((1, "Next"), (led, banner.GetBelow<Label>()?.Text));
        Play.Tap("Alarm/Close");

        Play.Set("영지/왕궁/LV", 13L);
        Setup.Instance!.CurrentISO = "en";
        SteppedGame.Until(() => Read(banner).Contains("Brick Castle"), "the banner in English", frames: 60);

        // Its button takes it away once, though the door would too, and with it all other news of that door.
        GamePlay.Pass(30);
        Play.Set("영지/왕궁/LV", 14L);
        AlramPopup.Show(() => "Next", null, null);
        Play.Tap("Alarm/Go");
        GamePlay.Pass(2);
        Assert.Equal((true, "Next"), (Doors.IsOpen("Fiefdom"), banner.GetBelow<Label>()?.Text));

        // Who stands in his fiefdom sees it grow. Other news is old after eight seconds in sight, with no scene
        // between, but never goes from under the hand.
        Play.Set("영지/왕궁/LV", 15L);
        GamePlay.Pass(10 * 60);
        Doors.Close("Fiefdom");
        Doors.Open("Mailbox");
        GamePlay.Pass(10 * 60);
        Doors.Close("Mailbox");
        MoveTo(default);
        ReadOn();
        HideCanvas.Instance!.Hide();
        GamePlay.Pass(60);
        HideCanvas.Instance.Show();
        ReadOn();
        MoveTo(HitTest.MiddleOf(banner.Find("Frame")!));
        GamePlay.Pass(3 * 60);
        Assert.Equal("Next", banner.GetBelow<Label>()?.Text);
        MoveTo(default);
        GamePlay.Pass(2 * 60);
        Assert.Equal("", Read(banner));

        // Nor does it come back to whoever has read it and turned to something else.
        AlramPopup.Show(() => "Next", null, null);
        GamePlay.Glance();
        GamePlay.Pass(5 * 60);
        Play.Tap("Menu");
        GamePlay.Pass(2);
        Assert.Equal("", Read(banner));

        static void MoveTo(Vector2 place)
        {
            Input.Feed(new(InputKind.PointerMove, Position: place));
            GamePlay.Pass(1);
        }

        void ReadOn()
        {
            GamePlay.Glance();
            GamePlay.Pass(7 * 60);
            Assert.Equal("Next", banner.GetBelow<Label>()?.Text);
        }
    }
}
