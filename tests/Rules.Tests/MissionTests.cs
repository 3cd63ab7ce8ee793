/*
 * Covers time away, the guide missions that are done one after another, and the daily missions
 * with their point boxes. Tests move the player's clock or write mission records directly, then
 * call the rules and read the documents back. Daily records are pairs of state and time, and that
 * time decides whether a claim belongs to today. Several tests claim twice, because the second
 * claim is where the rules differ.
 */
namespace Brix.Server.Tests;

public class MissionTests
{
    [Fact]
    public void Time_away_counts_once_after_a_pause_and_adds_to_what_was_not_claimed()
    {
        var player = new Player();
        // The argument false means coming back. Here no pause came before it, and the value is
        // kept to prove that the 500 below stems from the pause.
        player.Call("GamePause", false);
        string before = player["User/오프라인/시간"];
        player.Call("GamePause", true);
        player.Now += 500;
        player.Call("GamePause", false);
        // These 500 seconds follow a return without a new pause, so they don't count.
        player.Now += 500;
        player.Call("GamePause", false);
        Assert.NotEqual("500", before);
        Assert.Equal("500", player["User/오프라인/시간"]);

        player.Call("GamePause", true);
        // The same 300 seconds are reported as a pause and as a network failure. They count once,
        // which makes 800 and not 1100.
        player.UserDocument["NetworkError"] = player.Now;
        player.Now += 300;
        player.Call("GamePause", false);
        player.Call("NetworkRecovery");
        Assert.Equal("800", player["User/오프라인/시간"]);
    }

    [Fact]
    public void The_guide_is_confirmed_then_paid_then_moves_on()
    {
        var player = new Player();
        Assert.Equal("0 번째 미션 조건 미충족!!", player.Refusal("MissionComplete"));
        Assert.Equal("0 번째 미션 조건 미충족!!", player.Refusal("MissionProgress"));
        player = new Player("Tester");
        player.UserDocument["미션진행"] = 0L;
        player.UserDocument["보석"] = 0L;
        // Confirming comes before paying. The completion returns the step just paid, 0, and the
        // next refusal names step 1, which shows that the guide moved on.
        player.Call("MissionProgress");
        Assert.Equal(0L, player.Call("MissionComplete"));
        Assert.Equal(player["Missions/0/보석"], player["User/보석"]);
        Assert.Equal("1 번째 미션 조건 미충족!!", player.Refusal("MissionComplete"));
        Assert.Equal("계정미션이 아닙니다!!", player.Refusal("AccountMission"));
        // Step 47 is an account mission, which is confirmed by its own rule; step 1 above is
        // refused there.
        player.UserDocument["미션진행"] = 47L;
        player.Call("AccountMission");
        Assert.Equal(47L, player.Call("MissionComplete"));
    }

    /// <summary>
    /// With stage 00001400 open, step 434 is still near enough and stays, while 435 goes back to
    /// 431. Both cases use up the one correction, so a second call is refused even where nothing
    /// was changed.
    /// </summary>
    [Theory]
    [InlineData(434, 434)]
    [InlineData(435, 431)]
    public void A_guide_far_ahead_of_the_stage_is_brought_back_once(long step, long expected)
    {
        var player = new Player();
        player.UserDocument["MC"] = false;
        player.UserDocument["미션진행"] = step;
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00001400";
        player.Call("MissionChecker", true);
        Assert.Equal($"{expected}", player["User/미션진행"]);
        Assert.Equal("이미 미션 수정이 완료되었습니다.", player.Refusal("MissionChecker", true));
    }

    [Fact]
    public void A_daily_mission_pays_twice_the_second_time_for_an_advert()
    {
        const string mission = "스테이지_클리어";
        var player = new Player();
        player.UserDocument.Dictionary("미션", true)!.Dictionary("일일", true)![mission] =
            new ListObject { -1L, player.Now };
        player.Call("DayMissionReward", mission);
        string points = player["User/미션/일일/포인트"];
        Assert.StartsWith(" 광고 비정상 시청!!!", player.Refusal("DayMissionReward", mission));
        // The advert must carry the name of the mission. It pays the same points once more, and a
        // third claim is refused.
        player.UserDocument["광고"] = new DictionaryObject { ["ID"] = mission, ["시작"] = player.Now };
        player.Call("DayMissionReward", mission);
        Assert.Equal($"{2 * long.Parse(points)}", player["User/미션/일일/포인트"]);
        Assert.Equal(mission + " 보상 수령 불가!!", player.Refusal("DayMissionReward", mission));

        // Claimed on the next day, it can be fulfilled once more.
        player.UserDocument.Dictionary("미션", true).Dictionary("일일", true)[mission] =
            new ListObject { BlackboardNet.MissionState.Clear, player.Now - 86400 };
        player.Call("DayMissionReward", mission);
        // The reward is for yesterday, so the record returns to state 0 with today's time instead
        // of staying claimed.
        Assert.Equal($"[0,{player.Now}]", player["User/미션/일일/" + mission]);
    }

    [Fact]
    public void A_daily_mission_that_was_paid_in_the_evening_counts_anew_the_next_morning()
    {
        var player = new Player();
        player.UserDocument["LocalHours"] = 9L;
        player.UserDocument["소환석"] = 20L;
        // From 9 in the morning in Korea, these are 19:00 and 8:00 on the next day. Both fall on
        // one UTC day, so the second claim works only because LocalHours shifts midnight by nine
        // hours.
        foreach (int hours in (int[])[10, 23])
        {
            player.Now = Player.Start + hours * 3600;
            player.Call("SummonItem", new ListObject { "무기", 0L });
            player.Call("DayMissionReward", "장비_소환");
        }
        Assert.Equal("40", player["User/미션/일일/포인트"]);
    }

    [Fact]
    public void Points_above_the_last_box_stay_for_the_next_round()
    {
        var player = new Player();
        string[] boxes = [.. Data.Root.Dictionary("MissionsPoint", false)!.Keys];
        DictionaryObject daily = player.UserDocument.Dictionary("미션", true)!.Dictionary("일일", true)!;
        // Opening the last box takes its threshold off the points and sets the opened count back
        // to 0, so the 30 beyond it remain.
        daily["포인트"] = long.Parse(boxes[^1]) + 30;
        daily["박스오픈"] = 0L;
        foreach (string _ in boxes) player.Call("DayMissionBoxOpen");
        Assert.Equal(("30", "0"), (player["User/미션/일일/포인트"], player["User/미션/일일/박스오픈"]));
        daily["포인트"] = long.Parse(boxes[0]) - 1;
        Assert.Equal("박스 오픈 불가!!", player.Refusal("DayMissionBoxOpen"));
    }
}
