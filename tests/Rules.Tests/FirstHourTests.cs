/*
 * Simulates a player who fights, presses every button and follows the guide's missions, with a
 * clock that only the simulation moves. Begin runs the opening requests; each PlayOn then fights
 * one stage picked by NextStage, tries the buttons, changes the weapon and plays the side content.
 * Try turns a refusal into false where one is normal, while a plain Call lets it fail the test.
 * The counters and the player are fields that belong to one test run, since xUnit creates the
 * class anew for each test.
 */
namespace Brix.Server.Tests;

/// <summary>
/// A new player's first hours, played by rules alone on the real tables and at the pace of the balance table. The guide
/// leads down every road of them, so it stops where a rule or a table blocks one.
/// </summary>
public class FirstHourTests
{
    private const long Fight = 20, Advert = 30;

    /// <summary>How far the stages are open after so many seconds, counted through all chapters.</summary>
    private static readonly (long Second, int Stage)[] pace =
        [(0, 0), (60, 3), (300, 13), (600, 19), (780, 20), (1800, 29), (3600, 43), (9300, 70)];

    /// <summary>What is pressed after every fight, whether it can be paid or not.</summary>
    private static readonly (string Method, object? Data)[] buttons = Requests.Read("""
        LevelUp 99
        GrowthLevelUp ["공격력",99]
        EnhancementLevelUp ["공격력",3]
        EnhancementLevelUp ["생명력",2]
        EnhancementLevelUp ["치명타확률",1]
        EnhancementLevelUp ["치명타피해",1]
        SkillAcquired "화염구"
        SkillAcquired "회오리베기"
        SkillSlot [["화염구"]]
        PartnerLevelUp ["B",1]
        PartnerContract "C"
        PartnerContract "D"
        SummonItem ["무기",0]
        SummonItem ["방패",0]
        SummonItem ["망토",0]
        ItemBatchSynthesis [0,99]
        ItemLevelUp ["01000000",1]
        Attendance null
        Roulette null
        ChestBoxOpen false
        ChestLevelUp 1
        ChestLevelConfirm null
        FiefdomUpgrade "왕궁"
        FiefdomLevelUp "왕궁"
        FiefdomUpgrade "농장"
        FiefdomLevelUp "농장"
        """);

    private readonly Player player = new();
    private long monsters, buffs, collections, away;

    /// <summary>
    /// Days skipped while waiting are taken out, so they don't speed up the pace.
    /// </summary>
    private long Played => player.Now - Player.Start - away;
    /// <summary>
    /// Looked up anew at each use, so it follows the progress as soon as a mission is completed.
    /// </summary>
    private DictionaryReader Mission => player.Table("Missions").Dictionary(player["User/미션진행"]);

    [Fact]
    public void No_road_of_the_first_hour_is_blocked()
    {
        Begin();
        while (Played < 3600)
        {
            // One fight can fulfil several missions, so they are collected until the next one is
            // refused.
            PlayOn();
            while (Try("MissionProgress")) player.Call("MissionComplete");
        }
        Assert.Equal("\"00000203\"", player["User/스테이지/오픈"]);
        // The guide must have come as far as the mission for the next stages; a blocked road would
        // leave it at an earlier one.
        Assert.Equal("$&:User/스테이지/오픈 > '00000204'", Json.Serialize(Mission.Value("조건", null)).Trim('"'));
    }

    [Fact]
    public void What_a_mission_asked_for_still_counts_when_it_is_collected_a_day_later()
    {
        Begin();
        while (Mission.IsValid)
        {
            Assert.True(Played < 9300, $"Mission {player["User/미션진행"]} can't be reached.");
            PlayOn();
            // Missions tagged 계정 are taken as reached without looking at their condition. For the
            // others the condition has to hold now, and still after the day has changed.
            while (Mission.String("Tag", "") == "계정" || Mission.Value("조건", null) is DataCondition { True: true })
            {
                // Clock and away grow by the same day, so Played stands still. The daily requests
                // then run their resets before the mission is collected, which catches conditions
                // that rest on a count lost overnight.
                away += BlackboardNet.DaySeconds;
                player.Now += BlackboardNet.DaySeconds;
                foreach (string daily in (string[])["CheckAutorecharge", "Match3Refill", "LetterboxRefresh"])
                    player.Call(daily);
                Assert.True(Try("MissionProgress"), $"Mission {player["User/미션진행"]} was taken back.");
                player.Call("MissionComplete");
            }
        }
    }

    /// <summary>
    /// Uses Call, so a refusal of any opening step fails the test. The tutorial must be completed
    /// before the letter with its reward is opened.
    /// </summary>
    private void Begin()
    {
        foreach ((string method, object? data) in Requests.Read("""
            SelectCharacter "A"
            CheckAutorecharge null
            TutorialComplete null
            LetterboxOpen ["환영","튜토리얼완료보상"]
            ArenaSeasonStart null
            Match3Start null
            """)) player.Call(method, data);
    }

    private void PlayOn()
    {
        Play(NextStage(), "Gameclear");
        foreach ((string method, object? data) in buttons) Try(method, data);
        Wear();
        PlayAside();
    }

    private string NextStage()
    {
        long second = Played;
        int i = Array.FindLastIndex(pace, point => point.Second <= second);
        // Interpolates in whole numbers, rounding down. At second 2700, between (1800, 29) and
        // (3600, 43), it is 29 + 14 * 900 / 1800 = 36. The point after i must exist, so Played has
        // to stay below 9300 here.
        long wanted = pace[i].Stage
            + (pace[i + 1].Stage - pace[i].Stage) * (second - pace[i].Second) / (pace[i + 1].Second - pace[i].Second);
        int open = BlackboardNet.HexToID(player.UserDocument.Dictionary("스테이지", true)!.String("오픈", ""), 0), passed = 0;
        for (int chapter = 0; chapter < BlackboardNet.ChapterIndex(open); chapter++)
            passed += player.Table("Chapters").Dictionary($"{chapter}").Int("MaxLevel", 0);
        // The open stage is played only while its number over all chapters is within the pace;
        // otherwise the player holds back on another stage until time catches up.
        bool forward = passed + BlackboardNet.FieldIndex(open) <= wanted;
        return BlackboardNet.IDToHex(forward
            ? open
            : BlackboardNet.AddStageIndex(player.Table("Manager"), open, false, player.Table("Chapters")));
    }

    private void Play(string field, string clear, object? data = null)
    {
        // A field that may not be entered costs no time and no kills. Once it is entered, the
        // waves and the clear must succeed.
        if (!Try("StartBattle", field)) return;
        for (int wave = 0; wave < 3; wave++) player.Call("Battle");
        player.Now += Fight;
        monsters += 9;
        // Sends the running total of kills, not the 9 of this fight.
        player.Call("TempRecord", new ListObject { "몬스터처치", monsters });
        player.Call(clear, data);
    }

    private void Wear()
    {
        int weapons = player.UserDocument.Dictionary("인벤토리", true)!.List("무기", true)!.Count;
        // The weapon list reaches up to the highest one gained, so its last row is the best.
        // Merging can leave that row without copies, and Try then accepts the refusal.
        Try("ItemEquipment", BlackboardNet.IDToHex(weapons - 1));
    }

    /// <summary>
    /// Quests, dungeon, promotion, the resource board, adverts and the codex, as far as they are open.
    /// </summary>
    private void PlayAside()
    {
        DictionaryObject user = player.UserDocument;
        if (user.Long("퀘스트스크롤A", 0) > 0)
            Play(
                BlackboardNet.IDToHex(BlackboardNet.QuestID(0, user.List("퀘스트레벨", true)!.List(0, true)!.Int(1, 0))),
                "Gameclear");
        if (user.Long("던전열쇠A", 0) > 0)
            Play("02000000", "DungeonClear", new DictionaryObject { ["현재"] = 30L, ["레벨업"] = false });
        // Progress 0 and 1 both lead to trial 03000100 and progress 2 to 03000200; from 3 on no
        // trial is played.
        if (user.Long("승급진행", 0) is var step and < 3) Play($"0300{Math.Max(1, step):X2}00", "PromotionClear");
        if (user.Dictionary("매치3", true)!.Long("이동횟수", 0) > 20)
            player.Call("Match3Action", new ListObject { 0L, new ListObject { 0L, 1L } });
        // The buff stores its end time, so a new advert is watched only once it has run out. The
        // advert's 30 seconds count as played time.
        if (user.Dictionary("버프", true)!.Long("공격력", 0) < player.Now)
        {
            player.Call("Advertising");
            player.Now += Advert;
            player.Call("Advertising", "공격력");
            player.Call("SetApplyBuffs", "공격력");
            player.Call("TempRecord", new ListObject { "4종버프", ++buffs });
        }
        // Any stops at the first key that is accepted, so one entry is registered in the whole
        // run.
        if (collections == 0 && player.Table("Collections").Keys.Any(key => Try("SetCollections", key)))
            player.Call("TempRecord", new ListObject { "도감", ++collections });
    }

    private bool Try(string method, object? data = null)
    {
        try
        {
            player.Call(method, data);
            return true;
        }
        catch (Hack)
        {
            return false;
        }
    }
}
