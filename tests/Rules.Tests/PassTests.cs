/*
 * Checks the passes, whose rewards lie in a free column, 일반패스, and a bought one, 골든패스. What was
 * taken is stored as a bit mask for each pass or calendar, where bit n stands for position n.
 * Calendar passes also keep an ID, the day reached and the calendars bought, and they advance with
 * the clock. The tests claim single rewards or all that are due, then compare the masks, the goods
 * received and the refusals.
 */
namespace Brix.Server.Tests;

public class PassTests
{
    [Fact]
    public void A_reward_is_taken_once_and_only_when_its_own_threshold_is_reached()
    {
        var player = new Player();
        player.UserDocument["LV"] = 12L;
        Assert.Equal("""["일반패스","레벨","1"]""", Json.Serialize(player.Call("SetPassReward", Claim("레벨", 1, "일반패스"))));
        // Position 1 sets bit 1, hence the mask 2.
        Assert.Equal(("50", "[\"$0x:00000002\"]"), (player["User/보석"], player["User/일반패스/레벨"]));
        Assert.Equal("일반패스/1/0 패스 보상 중복", player.Refusal("SetPassReward", Claim("레벨", 1, "일반패스")));
        // Level 12 doesn't reach position 2. The "5" sent as its threshold would be reached, but
        // the rule goes by the table and refuses.
        Assert.Equal("일반패스/0/2 패스 보상 중복", player.Refusal("SetPassReward", Claim("레벨", 2, "일반패스", "5")));
        Assert.Equal("레벨패스 미구입", player.Refusal("SetPassReward", Claim("레벨", 1, "골든패스")));
        // 인벤토리 is a real key of the account document, so the column name has to be checked before
        // anything is read or written under it.
        Assert.Equal("인벤토리 없는 패스입니다.", player.Refusal("SetPassReward", Claim("레벨", 1, "인벤토리")));
    }

    [Fact]
    public void All_that_is_due_is_taken_at_once_in_the_columns_that_are_open()
    {
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000203";
        // A purchase of the level pass doesn't open the golden column of the chapter pass, so that
        // entry of the answer is null.
        player.UserDocument["결제기록"] = new DictionaryObject { ["pass_level"] = new ListObject { 1L } };
        Assert.Equal("""["챕터","1",null]""",
            Json.Serialize(player.Call("SetPassAllReward", new ListObject { "챕터", "pass_level" })));
        player.UserDocument["결제기록"] = new DictionaryObject { ["pass_chapter"] = new ListObject { 1L } };
        // The free column was emptied by the call before and now gives null. The golden one pays
        // positions 0 and 1, which is mask 3, and the answer names the last of them.
        Assert.Equal("""["챕터",null,"1"]""",
            Json.Serialize(player.Call("SetPassAllReward", new ListObject { "챕터", "pass_chapter" })));
        Assert.Equal(("500", "65", "[\"$0x:00000003\"]"),
            (player["User/보석"], player["User/소환석"], player["User/골든패스/챕터"]));
    }

    /// <summary>
    /// 5400 stored seconds and 1800 of the running session make two hours, which reaches position
    /// 1. One second less leaves it at position 0.
    /// </summary>
    [Theory]
    [InlineData(5400, 1800, "1")]
    [InlineData(5400, 1799, "0")]
    public void Hours_played_count_the_running_session(long earlier, long now, string last)
    {
        var player = new Player();
        player.UserDocument.Dictionary("기록", true)!["접속시간"] = earlier;
        player.Now += now;
        Assert.Equal($"""["접속시간","{last}",null]""",
            Json.Serialize(player.Call("SetPassAllReward", new ListObject { "접속시간", "" })));
    }

    [Fact]
    public void The_calendar_pass_pays_each_day_reached()
    {
        var player = new Player();
        Assert.Equal("일반패스/0/0 패스 보상 중복", player.Refusal("SetDayPassReward", new ListObject { 0L, "일반패스" }));
        // No day can be claimed before a calendar is started; starting sets day 0 of calendar 0.
        player.Call("SetDayPassAdd");
        Assert.Equal("""{"진행단계":0,"ID":0}""", player["User/일일패스"]);
        player.Call("SetDayPassReward", new ListObject { 0L, "일반패스" });
        Assert.Equal("일반패스/0/0 패스 보상 중복", player.Refusal("SetDayPassReward", new ListObject { 0L, "일반패스" }));
        Assert.Equal("일반패스/0/1 패스 보상 중복", player.Refusal("SetDayPassReward", new ListObject { 1L, "일반패스" }));
        Assert.Equal("일일패스 0 미구입", player.Refusal("SetDayPassReward", new ListObject { 0L, "골든패스" }));
        string before = player.Text;
        // With day 0 taken and the golden column closed nothing is due, and the call must leave
        // the documents untouched instead of refusing.
        player.Call("SetAllDayPassReward");
        Assert.Equal(before, player.Text);

        player.UserDocument["일일패스"] =
            new DictionaryObject { ["ID"] = 0L, ["진행단계"] = 2L, ["구입"] = new ListObject { 0L } };
        // The golden day 1 is taken alone first, so the call for all has to skip it as well as the
        // free day 0 from above. The totals would be higher if either were paid twice.
        player.Call("SetDayPassReward", new ListObject { 1L, "골든패스" });
        player.Call("SetAllDayPassReward");
        Assert.Equal(("150", "750", "18"), (player["User/보석"], player["User/장비_강화석"], player["User/소환석"]));
    }

    /// <summary>
    /// The last second of a calendar still belongs to it and keeps day 9. One second later calendar
    /// 1 starts at day 0, and after 1000 days no calendar is open, which gives -1.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(1000 * 86400, -1)]
    public void A_new_calendar_starts_only_after_the_end_of_the_last(long after, long expected)
    {
        var player = new Player();
        player.UserDocument["일일패스"] = new DictionaryObject { ["ID"] = 0L, ["진행단계"] = 9L };
        player.Now = Data.Root.Dictionary("DayPass", false)!.Dictionary("0", false)!.List("오픈", false)!.Long(1, 0)
            + after;
        player.Call("SetDayPassAdd");
        Assert.Equal(($"{expected}", expected == 0 ? "9" : "0"), (player["User/일일패스/ID"], player["User/일일패스/진행단계"]));
    }

    /// <summary>A clock that ran ahead leaves claims of days, and of whole calendars, to come.</summary>
    [Theory]
    [InlineData("""{"ID": 0, "진행단계": 4, "구입": [0]}""", "CheckAutorecharge", 0, 5)]
    [InlineData("""{"ID": -1, "진행단계": 0, "구입": [0]}""", "SetDayPassAdd", 0, 0)]
    [InlineData("""{"ID": 0, "진행단계": 13, "구입": [1]}""", "CheckAutorecharge", 14, 0)]
    public void A_day_that_comes_pays_also_who_has_claims_of_days_to_come(string pass, string rule, int days, long step)
    {
        var player = new Player();
        player.UserDocument["일일패스"] = Json.ToJsonObject(pass);
        // The masks mark days 0 to 8 of calendar 0 and days 0 to 13 of calendar 1 as taken,
        // further than the account has come. Reaching a day must clear its mark, or its reward
        // would be lost.
        foreach (string column in (string[])["일반패스", "골든패스"])
            player.UserDocument[column] = Json.ToJsonObject("""{"일일": ["$0x:000001FF", "$0x:00003FFF"]}""");
        player.Now += days * 86400;
        player.Call(rule);
        foreach (string column in (string[])["일반패스", "골든패스"])
            player.Call("SetDayPassReward", new ListObject { step, column });
        // The marks of days already reached must survive that clearing: after the claim, each day
        // up to this one is refused.
        for (long day = 0; day <= step; day++)
            Assert.EndsWith("패스 보상 중복", player.Refusal("SetDayPassReward", new ListObject { day, "일반패스" }));
    }

    /// <summary>Each calendar opens at a midnight of Korea.</summary>
    [Theory]
    [InlineData("0")]
    [InlineData("1")]
    public void A_golden_calendar_is_full_for_one_who_comes_on_every_day_of_it(string id)
    {
        DictionaryObject calendar = Data.Root.Dictionary("DayPass", false)!.Dictionary(id, false)!;
        // One hour after opening, so that each step of 86400 seconds lands on a new day of the
        // calendar.
        var player = new Player { Now = calendar.List("오픈", false)!.Long(0, 0) + 3600 };
        player.Call("CheckAutorecharge");
        player.Call("SetDayPassAdd");
        // The golden column is opened by a letter here and not by a purchase record; the claim of
        // day 0 right after proves that it worked.
        player.LetterboxDocument["gold"] = new DictionaryObject { ["보상"] = new ListObject { "패스_일일", 1u } };
        player.Call("LetterboxOpen", new ListObject { "gold" });
        player.Call("SetDayPassReward", new ListObject { 0L, "골든패스" });
        while ((player.Now += 86400) < calendar.List("오픈", false)!.Long(1, 0)) player.Call("CheckAutorecharge");
        // Days count from 0, so the last reward is at the number of rewards less one.
        Assert.Equal($"{calendar.List("보상", false)!.Count - 1}", player["User/일일패스/진행단계"]);
        // The loop has left the clock at or past the end, so this call must leave the old
        // calendar.
        player.Call("CheckAutorecharge");
        Assert.NotEqual(id, player["User/일일패스/ID"]);
    }

    /// <summary>
    /// The product is fixed to pass_level, so claims on the golden column are checked against that
    /// purchase.
    /// </summary>
    private static ListObject Claim(string pass, long position, string column, string threshold = "") =>
        [pass, position, column, threshold, "pass_level"];
}
