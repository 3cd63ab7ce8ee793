/*
 * Checks what can be played and what it pays: stages, trials, dungeons, quests and arena duels,
 * with the buffs, scores and gold around them. A fight is a StartBattle, some seconds added to
 * player.Now, and a clear request that pays by the field stored in the document. The top byte of a
 * field id tells its kind: 00 stage, 01 quest, 02 dungeon, 03 trial. Tests often write progress or
 * tickets directly to reach a state, and read results back as JSON text, in which strings keep
 * their quotes and a missing value is null.
 */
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
        // The first clear closed the fight, so a repeated request without a new StartBattle must
        // pay nothing.
        Assert.Equal("00000000: 클리어시간 에러", player.Refusal("Gameclear"));

        player.Call("StartBattle", "00000000");
        player.Now += 60;
        Assert.Equal("""["Stage",""]""", Json.Serialize(player.Call("Gameclear")));
        // The replay adds 15 gold but no jewels, and the open stage stays where it was. The clear
        // record counts both runs.
        Assert.Equal(("\"00000001\"", "10", "45", "2"),
            (player["User/스테이지/오픈"], player["User/보석"], player["User/골드"], player["User/기록/클리어/Stage"]));
        // A daily mission entry holds its count and the time of its last change.
        Assert.Equal($"[2,{player.Now}]", player["User/미션/일일/스테이지_클리어"]);
    }

    [Theory]
    [InlineData("등불", 0, int.MaxValue - 60)]
    [InlineData("등불", long.MaxValue, long.MaxValue)]
    [InlineData("Guest1234567", 0, 0)]
    public void Only_a_better_score_of_a_named_player_becomes_his_best(string name, long before, long after)
    {
        // A clear after 60 seconds scores int.MaxValue - 60, so a faster clear scores higher. The
        // row with long.MaxValue shows that a lower score doesn't replace a better one, and the
        // Guest name keeps 0 although its score would win.
        var player = new Player();
        player.UserDocument["Nickname"] = name;
        player.UserDocument["최고점수"] = before;
        player.Call("StartBattle", "00000000");
        player.Now += 60;
        player.Call("Gameclear");
        Assert.Equal($"{after}", player["User/최고점수"]);
    }

    [Fact]
    public void Buffs_on_gold_and_experience_end()
    {
        var player = new Player();
        // Buffs are stored as the time they end. The clock then moves 61 seconds, one past that
        // end, so the test doesn't depend on how the exact last second is treated.
        player.UserDocument["버프"] = new DictionaryObject { ["골드"] = player.Now + 60, ["경험치"] = player.Now + 60 };
        Assert.Equal((true, true), player.Call(AreRaised));
        player.Now += 61;
        Assert.Equal((false, false), player.Call(AreRaised));

        // Call runs this function with the player's socket and hands back its result. The boxed
        // tuples are compared by value.
        static object AreRaised(ISocket socket) =>
            (socket.MulGold(true) > socket.MulGold(false), socket.MulExp(true) > 1);
    }

    [Fact]
    public void A_hero_is_chosen_once_and_no_long_text_is_stored()
    {
        // The Tester document already has a character, which a new User document doesn't.
        var player = new Player("Tester");
        Assert.Equal("이미 캐릭터를 선택했습니다.", player.Refusal("SelectCharacter", "B"));
        Assert.Equal("요청의 글이 너무 깁니다.", player.Refusal("InAppPurchase", new string('x', 1000)));
    }

    [Fact]
    public void What_was_found_on_a_stage_is_kept_with_its_clear()
    {
        var player = new Player();
        player.Call("StartBattle", "00000000");
        // The list is read by position: the 2 in second place becomes two copies of the first
        // shield, and the 1 in third place one copy of the first cloak. It is written after
        // StartBattle, as if found during the fight.
        player.UserDocument.Dictionary("플레이", true)!["획득아이템"] = new ListObject { 0L, 2L, 1L };
        player.Now += 60;
        player.Call("Gameclear");
        Assert.Equal(("[[2,0]]", "[[1,0]]"), (player["User/인벤토리/방패"], player["User/인벤토리/망토"]));
    }

    [Fact]
    public void The_last_stage_of_a_chapter_opens_the_next_chapter()
    {
        var player = new Player();
        // Hex 13 is stage 19, the twentieth of chapter 0. The chapter stands in the next byte, so
        // the marker moves to 0100 and not to 0014.
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000013";
        player.Call("StartBattle", "00000013");
        player.Now += 60;
        player.Call("Gameclear");
        Assert.Equal("\"00000100\"", player["User/스테이지/오픈"]);
    }

    /// <summary>
    /// In the first row the last stage is still open and its clear pays jewels. In the second the
    /// marker is already past it, so no jewels are paid, but the hat, the chest experience and the
    /// mission are still due.
    /// </summary>
    [Theory]
    [InlineData("00000713", true), InlineData("00000800", false)]
    public void Whoever_wins_the_last_stage_has_its_hat_also_if_he_won_it_before_there_was_one(string open, bool pays)
    {
        const string last = "00000713";
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = open;
        player.UserDocument["Helmet"] = 1u;
        player.UserDocument["보석"] = 0L;
        player.Call("StartBattle", last);
        player.Now += 60;
        player.Call("Gameclear");
        // Hats are bits of one number: 0x02000000 is added and the 1 owned before must remain.
        Assert.Equal((0x0200_0001u, pays), (player.UserDocument.UInt("Helmet"), player.UserDocument.Long("보석") > 0));
        Assert.True(player.UserDocument.Long("보물상자_경험치") > 0);
        Assert.NotEqual("null", player["User/미션/일일/마지막_스테이지_클리어"]);
    }

    [Fact]
    public void A_trial_opens_the_next_one_and_brings_its_hat()
    {
        var player = new Player("Tester");
        player.UserDocument["승급진행"] = 5L;
        player.UserDocument["Helmet"] = 1u;
        // An empty record lets the promote count below start from nothing.
        player.UserDocument["기록"] = new DictionaryObject();
        player.Call("StartBattle", "03000500");
        player.Now += 60;
        Assert.Equal("""["Promotion","6"]""", Json.Serialize(player.Call("PromotionClear")));
        // Clearing trial 5 moves the progress to 6 and sets bit 5, so hat number 1 becomes 0x01 |
        // 0x20 = 0x21.
        Assert.Equal(("6", 0x21u), (player["User/승급진행"], player.UserDocument.UInt("Helmet")));
        // It counts as one, whatever number the trial bears.
        player.Call("SetMissionsAchieve", "promote");
        Assert.Equal("1", player["User/미션/업적/promote"]);
    }

    [Theory]
    [InlineData("00000001", "스테이지 오버: 00000001/00000000")]
    [InlineData(" 0000005", " 0000005 없는 필드!!")]
    [InlineData("7F000000", "7F000000 없는 필드!!")]
    [InlineData("03630000", "03630000 없는 필드!!")]
    [InlineData("00000800", "스테이지 오버: 00000800/00000800", "Tester")]
    [InlineData("0100000A", "0100000A 없는 필드!!", "Tester")]
    [InlineData("03000400", "03000400 승급 조건 미충족!!", "Tester")]
    [InlineData("03000600", "03000600 승급 조건 미충족!!", "Tester")]
    [InlineData("01000000", "01000000 퀘스트 조건 미충족!!")]
    [InlineData("02000000", "02000000 던전 조건 미충족!!")]
    public void Fields_that_are_not_open_are_refused(string field, string message, string document = "User")
    {
        var player = new Player(document);
        if (document == "Tester")
        {
            // The marker stands just past the last chapter and the quest level is 10, the number
            // in 0100000A. Progress therefore allows both ids, and the refusals have to come from
            // the fields themselves.
            player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000800";
            player.UserDocument.List("퀘스트레벨", true)!.List(0, true)![1] = 10L;
        }
        Assert.Equal(message, player.Refusal("StartBattle", field));
    }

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
        // A score of 3 pays 7 stones and becomes the best of this dungeon.
        Assert.Equal("""["Eradication","1"]""",
            Json.Serialize(player.Call("DungeonClear", new DictionaryObject { ["현재"] = 3L, ["레벨업"] = true })));
        Assert.Equal(("2", "7", """[{"LV":1,"보상":3,"보상_기록":0,"최고":3}]"""),
            (player["User/던전열쇠A"], player["User/장비_강화석"], Sorted(player)));
        // Two sweeps spend two keys and pay the 7 stones of the best score each: 7 + 2 * 7 = 21.
        player.Call("DungeonSweep", new ListObject { "0", 2L });
        Assert.Equal(("0", "21"), (player["User/던전열쇠A"], player["User/장비_강화석"]));
        Assert.Equal("던전열쇠A 부족!!", player.Refusal("DungeonSweep", new ListObject { "0", 1L }));
        Assert.Equal("던전 소탕 횟수 에러!!!", player.Refusal("DungeonSweep", new ListObject { "0", -1L }));

        player.UserDocument["던전열쇠A"] = 1L;
        // Writes the field into the running play directly, without a StartBattle, to reach dungeon
        // 3. The third byte of the id is the dungeon's number and also its place in the record
        // list.
        player.UserDocument.Dictionary("플레이", true)!["필드"] = "02030000";
        player.Call("DungeonClear", new DictionaryObject { ["현재"] = 99L });
        Assert.Equal(("27", "99"), (player["User/소환석"], player["User/던전/3/최고"]));
        player.UserDocument["던전열쇠A"] = 1L;
        player.UserDocument.Dictionary("플레이", true)!["필드"] = "02000000";
        player.Call("DungeonClear", new DictionaryObject { ["현재"] = 1L });
        // A score of 1 leaves the best of dungeon 0 at 3.
        Assert.Equal(("3", "0"), (player["User/던전/0/최고"], player["User/던전/0/보상_기록"]));

        // Rebuilds the first dungeon's record with its keys in a fixed order, so the comparison
        // doesn't depend on the order in which the rules wrote them.
        static string Sorted(Player player)
        {
            DictionaryObject record = player.UserDocument.List("던전", false)!.Dictionary(0, false)!;
            return Json.Serialize(new ListObject
            {
                new DictionaryObject
                {
                    ["LV"] = record["LV"], ["보상"] = record["보상"], ["보상_기록"] = record["보상_기록"], ["최고"] = record["최고"],
                },
            });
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

        // Sends for the quest twice over, which spends two of the four scrolls. Until it is
        // finished a second start is refused, and finishing before its time is refused too.
        player.Call("QuestPreformStart", new ListObject { 0L, 2L });
        Assert.Equal("퀘스트 수행조건 미달", player.Refusal("QuestPreformStart", new ListObject { 0L, 1L }));
        Assert.Equal("퀘스트 시간 에러!!!", player.Refusal("QuestPreformFinish", 0L));
        long gold = player.UserDocument.Long("골드", 0);
        player.Now += 86400;
        player.Call("QuestPreformFinish", 0L);
        Assert.True(player.UserDocument.Long("골드", 0) > gold);
        // Being sent pays gold but leaves the quest level at 1; only the played clear had moved
        // it.
        Assert.Equal(("2", "[0,1,0,0]"), (player["User/퀘스트스크롤A"], player["User/퀘스트레벨/0"]));
    }

    [Fact]
    public void Chests_found_on_quests_are_kept_whole()
    {
        Player player = Veteran();
        for (int run = 0; run < 20; run++)
        {
            // One scroll is put back before each run, so twenty runs never fail for want of one.
            // Finds depend on chance, hence a range is checked and not a number.
            player.UserDocument["퀘스트스크롤A"] = 1L;
            player.Call("StartBattle", "01000000");
            player.Now += 60;
            player.Call("Gameclear");
        }
        Assert.InRange(player.UserDocument.Long("보물상자", 0), 1, 10);
    }

    [Fact]
    public void A_duel_takes_a_ticket_and_moves_points_by_the_difference()
    {
        var player = new Player();
        player.UserDocument["입장권"] = 0L;
        // The player enters with no tickets and has 3 after two duels, so the season start must
        // have supplied them. Points start at 1000: 1000 + 25 - 15 = 1010.
        player.Call("ArenaSeasonStart", player.Now);
        player.Call("ArenaShowdown", new ListObject { player.Now, "rival", 1200L });
        Assert.Equal("""[true,25,"보석",10]""", Json.Serialize(player.Call("ArenaClear", true)));
        player.Call("ArenaShowdown", new ListObject { player.Now, "rival", 900L });
        Assert.Equal("""[false,-15,"보석",10]""", Json.Serialize(player.Call("ArenaClear", false)));
        Assert.Equal(("1010", "3"), (player["User/아레나/승점"], player["User/입장권"]));
        // With 5 points a loss would go below zero, so the result is held at 0.
        player.UserDocument.Dictionary("아레나", true)!["승점"] = 5L;
        player.Call("ArenaShowdown", new ListObject { player.Now, "rival", 900L });
        player.Call("ArenaClear", false);
        Assert.Equal("0", player["User/아레나/승점"]);
        player.UserDocument["입장권"] = 0L;
        Assert.Equal("티켓 0", player.Refusal("ArenaShowdown", new ListObject { player.Now, "rival", 900L }));
        // The last duel was closed by its own ArenaClear and the refused one never began, so there
        // is nothing to settle.
        Assert.Equal("진행중인 대결이 없습니다.", player.Refusal("ArenaClear", true));
    }

    [Fact]
    public void The_arena_pays_once_a_day_and_once_a_season()
    {
        var player = new Player();
        ListObject daily = ["일일보상", 1L], season = ["시즌보상", 1L];
        // Before a season has started there is nothing to collect, and the refusal is the one for
        // a reward already taken.
        Assert.Equal("이미 받은 아레나 보상입니다.", player.Refusal("ArenaReward", daily));
        player.Call("ArenaSeasonStart", 0L);
        // The days add up: the daily reward is taken on days 1 and 6, when the season's is still
        // refused, and the season's on day 7. Each is refused when asked for again at once.
        foreach ((int days, ListObject reward, ListObject refused) in ((int, ListObject, ListObject)[])
        [
            (1, daily, season), (5, daily, season), (1, season, daily),
        ])
        {
            player.Now += days * 86400;
            if (reward == daily) Assert.Equal("이미 받은 아레나 보상입니다.", player.Refusal("ArenaReward", refused));
            player.Call("ArenaReward", reward);
            Assert.Equal("이미 받은 아레나 보상입니다.", player.Refusal("ArenaReward", reward));
        }
        Assert.Equal(("620", "10"), (player["User/보석"], player["User/소환석"]));
    }

    /// <summary>
    /// A player at chapter 1, stage 5, far enough to enter the quest and the dungeon that a new
    /// player is refused.
    /// </summary>
    private static Player Veteran()
    {
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)!["오픈"] = "00000105";
        return player;
    }
}
