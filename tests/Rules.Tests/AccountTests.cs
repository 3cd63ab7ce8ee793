namespace Brix.Server.Tests;

public class AccountTests
{
    private const string Timer = "User/영지/농장/강화완료";

    [Fact]
    public void Tutorial_and_invitation_pay_once()
    {
        var player = new Player();
        player.Call("TutorialComplete");
        player.LetterboxDocument.Remove("튜토리얼완료보상");
        player.Call("TutorialComplete");
        Assert.Equal("null", player["Letterbox/튜토리얼완료보상"]);
        player.Call("GameInivtes");
        Assert.Equal("이미 게임 초대 보상 받았습니다.", player.Refusal("GameInivtes"));
        Assert.Equal(("50", "\"$0x:000000C0\""), (player["User/보석"], player["User/기록/마스크"]));
        player.Call("Account", new ListObject { "Google", "me" });
        Assert.Equal(("\"me\"", 0), (player["User/계정/Google"], player.Call("Coupon", "MOON")));
    }

    [Theory]
    [InlineData("가속티켓", 2, 600, 8)]
    [InlineData("보석", 10, 600, 0)]
    [InlineData("광고가속", 99, 1800, 10)]
    [InlineData("가속티켓", 0, 0, 10)]
    public void A_job_ends_sooner_for_what_was_paid(string good, long amount, long seconds, long left)
    {
        Player player = Working(5000);
        player.UserDocument["광고"] = new DictionaryObject { ["ID"] = "시간빨리감기", ["시작"] = player.Now };
        player.Call("FastForward", Request(Timer, good, amount));
        Assert.Equal($"{player.Now + 5000 - seconds}", player[Timer]);
        Assert.Equal(good == "보석" ? "10" : $"{left}", player["User/가속티켓"]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(432001)]
    public void Nothing_is_paid_for_a_time_that_is_over_or_no_job(long seconds)
    {
        Player player = Working(seconds);
        player.Call("FastForward", Request(Timer, "가속티켓", 1));
        player.Call("FastForward", Request("User/없음/시간", "가속티켓", 1));
        Assert.Equal(("10", $"{player.Now + seconds}", "null"),
            (player["User/가속티켓"], player[Timer], player["User/없음"]));
    }

    [Theory]
    [InlineData("가속티켓", 11)]
    [InlineData("보석", -5)]
    [InlineData("동료_C", 1)]
    [InlineData("00000000", -1)]
    public void Time_is_bought_with_nothing_else(string good, long amount) =>
        Assert.Equal(good + " 부족!!", Working(5000).Refusal("FastForward", Request(Timer, good, amount)));

    [Fact]
    public void Skill_presets_are_kept_by_field_and_chapter()
    {
        var player = new Player();
        player.Call("SetStageSkillPreset", 2L);
        player.Call("SetSideSkillPreset", Preset(1, -1, 3, 4));
        player.Call("SetSideSkillPreset", Preset(1, 2));
        Assert.Equal(("2", "[null,[2,3,4]]"), (player["User/스테이지_스킬프리셋"], player["User/사이드_스킬프리셋"]));
        Assert.Equal("스킬 프리셋 에러!!", player.Refusal("SetSideSkillPreset", Preset(1_000_000_000, 1)));

        static DictionaryObject Preset(long type, params long[] presets) =>
            new() { ["Type"] = type, ["스킬프리셋"] = new ListObject(presets.Cast<object?>()) };
    }

    private static Player Working(long seconds)
    {
        var player = new Player();
        player.UserDocument["가속티켓"] = 10L;
        player.UserDocument["보석"] = 10L;
        player.UserDocument.Dictionary("영지", true)!["농장"] = new DictionaryObject { ["강화완료"] = player.Now + seconds };
        return player;
    }

    private static DictionaryObject Request(string path, string good, long amount) =>
        new() { ["Time"] = path, ["Price"] = new ListObject { good, amount } };
}
