namespace Brix.Server.Tests;

public class ClaimTests
{
    [Fact]
    public void An_achievement_pays_every_goal_reached_since_the_last_claim()
    {
        var player = new Player();
        player.UserDocument["LV"] = 120L;
        player.Call("SetMissionsAchieve", "level");
        Assert.Equal(("3", "30"), (player["User/미션/업적/level"], player["User/소환석"]));
        Assert.Equal("level반복 보상 획득 불가능", player.Refusal("SetMissionsAchieve", "level"));
        Assert.Equal("none반복 보상 획득 불가능", player.Refusal("SetMissionsAchieve", "none"));
        player.UserDocument["LV"] = 150L;
        player.Call("SetAllMissionsAchieve");
        Assert.Equal(("4", "40"), (player["User/미션/업적/level"], player["User/소환석"]));
    }

    [Theory]
    [InlineData(1, 35, "30", 3)]
    [InlineData(2, 35, "20", 1)]
    [InlineData(100, 5200, "5000", 5)]
    public void A_repeated_mission_uses_up_what_it_paid_for(long unit, long progress, string used, int times)
    {
        DictionaryObject row = Data.Root.Dictionary("MissionsRepeat", false)!.Dictionary("chest", false)!;
        var player = new Player();
        player.UserDocument["보물상자_사용"] = progress;
        player.UserDocument["재료"] = 0L;
        row["단위"] = unit;
        try
        {
            player.Call("SetMissionsRepeat", "chest");
            Assert.Equal((used, $"{20 * times}"), (player["User/미션/반복/chest"], player["User/재료"]));
            Assert.Equal("chest반복 보상 획득 불가능", player.Refusal("SetMissionsRepeat", "chest"));
            player.Call("SetAllMissionsRepeat");
            Assert.Equal(used, player["User/미션/반복/chest"]);
        }
        finally
        {
            row["단위"] = 1L;
        }
    }

    [Fact]
    public void A_seven_day_mission_is_paid_under_its_own_day_and_place()
    {
        var player = new Player();
        player.UserDocument["LV"] = 30L;
        Assert.Equal("7일 보상에서 2일 0 보상을 받았습니다", player.Refusal("SetSevenDays", new ListObject { 1L, 3L, 0L }));
        player.Now += 86400;
        Assert.Equal("""["1","0"]""", Json.Serialize(player.Call("SetSevenDays", new ListObject { 1L, 3L, 0L })));
        Assert.Equal(("[null,\"$0x:00000001\"]", "50"), (player["User/미션/7일성장"], player["User/보석"]));
        foreach (long[] claim in (long[][])
        [
            [1, 3, 0], [1, 3, 1], [0, 3, 0], [0, 1, 1], [0, -1, 0], [long.MaxValue, 3, 0],
        ])
        {
            string message = $"7일 보상에서 {unchecked(claim[0] + 1)}일 {claim[2]} 보상을 받았습니다";
            Assert.Equal(message, player.Refusal("SetSevenDays", new ListObject { claim[0], claim[1], claim[2] }));
        }
    }

    [Fact]
    public void Attendance_pays_a_day_and_repeats_it_once_for_an_advert()
    {
        var player = new Player();
        for (int day = 0; day < 8; day++, player.Now += 86400)
        {
            player.Call("Attendance");
            if (day == 0) player.Call("Attendance");
        }
        player.Now -= 86400;
        Assert.Equal(("450", "1"), (player["User/보석"], player["User/출석/완료"]));
        player.Call("Attendance");
        Assert.Equal("출석 보상 날짜 오류", player.Refusal("Attendance"));
        Assert.Equal("550", player["User/보석"]);
    }

    [Fact]
    public void The_roulette_takes_free_spins_first_and_keeps_its_interval()
    {
        var player = new Player();
        player.UserDocument["룰렛"] = new DictionaryObject { ["시간"] = 0L, ["남은횟수"] = 1L, ["광고보기"] = 1L };
        Assert.InRange(Assert.IsType<int>(player.Call("Roulette")), 0, 5);
        Assert.Equal("룰렛 시간 버그", player.Refusal("Roulette"));
        player.Now += 1800;
        player.Call("Roulette");
        player.Now += 1800;
        Assert.Equal("룰렛 남은 횟수 0", player.Refusal("Roulette"));
    }

    [Fact]
    public void The_codex_rises_to_its_lowest_member()
    {
        var player = new Player("Tester");
        player.UserDocument["도감"] = new DictionaryObject();
        ListObject weapons = player.UserDocument.Dictionary("인벤토리", false)!.List("무기", false)!;
        weapons[0] = new ListObject { 1L, 4L };
        weapons[1] = new ListObject { 1L, 7L };
        Assert.Equal("""["무기","0","4"]""", Json.Serialize(player.Call("SetCollections", "00000000")));
        Assert.Equal("도감 00000000 lv.4값 얻을수 없습니다.", player.Refusal("SetCollections", "00000000"));
        weapons[0] = new ListObject { 1L, 20L };
        weapons[1] = new ListObject { 1L, 20L };
        for (int i = 0; i < 2; i++)
            Assert.Equal("""["무기","0","11"]""", Json.Serialize(player.Call("SetCollections", "00000000")));
        weapons[1] = new ListObject { 0L, -1L };
        Assert.Equal("도감 00000000 lv.11값 얻을수 없습니다.", player.Refusal("SetCollections", "00000000"));
        Assert.Equal("도감 0 lv.0값 얻을수 없습니다.", player.Refusal("SetCollections", "0"));
        Assert.Equal("""["동료","0","11"]""", Json.Serialize(player.Call("SetCollections", "04000000")));
    }

    [Fact]
    public void Forging_takes_copies_and_adds_options_at_some_levels()
    {
        var player = new Player("Tester");
        ListObject weapons = player.UserDocument.Dictionary("인벤토리", false)!.List("무기", false)!;
        weapons[0] = new ListObject { 4L, 1L };
        player.Call("SetForgingLvelUp", "00000000");
        player.Call("SetForgingLvelUp", "00000000");
        Assert.Equal("""[1,1,2,["일반","공격력"]]""", player["User/인벤토리/무기/0"]);
        Assert.Equal("장비 재련 불가능", player.Refusal("SetForgingLvelUp", "00000000"));
        Assert.Equal("재련 불가능한 장비입니다.", player.Refusal("SetForgingLvelUp", "03000000"));
    }
}
