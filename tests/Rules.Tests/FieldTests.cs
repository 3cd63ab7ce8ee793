namespace Brix.Server.Tests;

public class FieldTests
{
    [Fact]
    public void A_first_clear_opens_the_next_stage_and_pays_once()
    {
        var player = new Player();
        player.Call("StartBattle", "00000000");
        player.Call("Battle");
        Assert.Equal("0", player["User/플레이/단계"]);
        player.Now += 60;
        Assert.Equal("""["Stage","First"]""", Json.Serialize(player.Call("Gameclear")));
        Assert.Equal(("\"00000001\"", "10", "30"), (player["User/스테이지/오픈"], player["User/보석"], player["User/골드"]));
        Assert.Equal("00000000: 클리어시간 에러", player.Refusal("Gameclear"));

        player.Call("StartBattle", "00000000");
        player.Now += 60;
        Assert.Equal("""["Stage",""]""", Json.Serialize(player.Call("Gameclear")));
        Assert.Equal(("\"00000001\"", "10", "45", "2"), (player["User/스테이지/오픈"], player["User/보석"], player["User/골드"], player["User/기록/클리어/Stage"]));
    }

    [Fact]
    public void The_last_stage_of_a_chapter_opens_the_next_chapter()
    {
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000013";
        player.Call("StartBattle", "00000013");
        player.Now += 60;
        player.Call("Gameclear");
        Assert.Equal("\"00000100\"", player["User/스테이지/오픈"]);
    }

    [Theory]
    [InlineData("00000001", "스테이지 오버: 00000001/00000000")]
    [InlineData(" 0000005", " 0000005 없는 필드!!")]
    [InlineData("7F000000", "7F000000 없는 필드!!")]
    [InlineData("03630000", "03630000 없는 필드!!")]
    [InlineData("01000000", "01000000 퀘스트 조건 미충족!!")]
    [InlineData("02000000", "02000000 던전 조건 미충족!!")]
    public void Fields_that_are_not_open_are_refused(string field, string message) => Assert.Equal(message, new Player().Refusal("StartBattle", field));

    [Theory]
    [InlineData(500, 0)]
    [InlineData(-50, 300)]
    [InlineData(100, 200)]
    public void Thrown_gold_never_grows_or_goes_below_nothing(long thrown, long left)
    {
        var player = new Player();
        player.UserDocument["골드"] = 300L;
        player.Call("MoneyThrow", thrown);
        Assert.Equal($"{left}", player["User/골드"]);
    }

    [Fact]
    public void A_dungeon_pays_by_score_and_sweeps_pay_its_best()
    {
        Player player = Veteran();
        player.Call("StartBattle", "02000000");
        Assert.Equal("""["Eradication","1"]""", Json.Serialize(player.Call("DungeonClear", new DictionaryObject { ["현재"] = 3L, ["레벨업"] = true })));
        Assert.Equal(("2", "7", """[{"LV":1,"보상":3,"보상_기록":0,"최고":3}]"""), (player["User/던전열쇠A"], player["User/장비_강화석"], Sorted(player)));
        player.Call("DungeonSweep", new ListObject { "0", 2L });
        Assert.Equal(("0", "21"), (player["User/던전열쇠A"], player["User/장비_강화석"]));
        Assert.Equal("던전열쇠A 부족!!", player.Refusal("DungeonSweep", new ListObject { "0", 1L }));
        Assert.Equal("던전 소탕 횟수 에러!!!", player.Refusal("DungeonSweep", new ListObject { "0", -1L }));

        static string Sorted(Player player)
        {
            DictionaryObject record = player.UserDocument.List("던전", false)!.Dictionary(0, false)!;
            return Json.Serialize(new ListObject { new DictionaryObject { ["LV"] = record["LV"], ["보상"] = record["보상"], ["보상_기록"] = record["보상_기록"], ["최고"] = record["최고"] } });
        }
    }

    [Fact]
    public void Quests_can_be_played_or_sent_for_but_not_twice_at_once()
    {
        Player player = Veteran();
        player.Call("StartBattle", "01000000");
        player.Now += 60;
        Assert.Equal("""["Quest","0,0"]""", Json.Serialize(player.Call("Gameclear")));
        Assert.Equal(("4", "[0,1,0,0]"), (player["User/퀘스트스크롤A"], player["User/퀘스트레벨/0"]));

        player.Call("QuestPreformStart", new ListObject { 0L, 2L });
        Assert.Equal("퀘스트 수행조건 미달", player.Refusal("QuestPreformStart", new ListObject { 0L, 1L }));
        Assert.Equal("퀘스트 시간 에러!!!", player.Refusal("QuestPreformFinish", 0L));
        long gold = player.UserDocument.Long("골드", 0);
        player.Now += 86400;
        player.Call("QuestPreformFinish", 0L);
        Assert.True(player.UserDocument.Long("골드", 0) > gold);
        Assert.Equal(("2", "[0,1,0,0]"), (player["User/퀘스트스크롤A"], player["User/퀘스트레벨/0"]));
    }

    [Fact]
    public void A_duel_takes_a_ticket_and_moves_points_by_the_difference()
    {
        var player = new Player();
        player.Call("ArenaSeasonStart", player.Now);
        player.Call("ArenaShowdown", new ListObject { player.Now, "rival", 1200L });
        Assert.Equal("""[true,25,"보석",10]""", Json.Serialize(player.Call("ArenaClear", true)));
        player.Call("ArenaShowdown", new ListObject { player.Now, "rival", 900L });
        Assert.Equal("""[false,-15,"보석",10]""", Json.Serialize(player.Call("ArenaClear", false)));
        Assert.Equal(("1010", "3"), (player["User/아레나/승점"], player["User/입장권"]));
        player.UserDocument["입장권"] = 0L;
        Assert.Equal("티켓 0", player.Refusal("ArenaShowdown", new ListObject { player.Now, "rival", 900L }));
    }

    private static Player Veteran()
    {
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000105";
        return player;
    }
}
