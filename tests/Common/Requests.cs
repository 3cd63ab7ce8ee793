/*
 * Supplies calls, each a method name with JSON data, for tests that feed them to the game's rules.
 * Next draws one of the samples, parses it, and in half of the cases lets Bend damage the data up
 * to three times with values from the junk list. Read parses a test's own script in the same line
 * format, and Drops builds a long list of board actions. Randomness comes from the caller alone,
 * so an equal seed gives equal calls.
 */
using Brix;

namespace Tests;

/// <summary>
/// Calls as a device sends them, and the same ones bent at random places into what a hostile one might.
/// </summary>
public static class Requests
{
    /// <summary>
    /// One call a line: the name, one space, then JSON, with null written out where there is no
    /// data. Next picks among lines and not among names, so StartBattle, with five lines, is drawn
    /// five times as often as LevelUp.
    /// </summary>
    private const string Samples = """
        StartBattle "00000000"
        StartBattle "00000609"
        StartBattle "01000002"
        StartBattle "02020001"
        StartBattle "03000001"
        Battle null
        MoneyThrow 100
        Gameclear null
        PromotionClear null
        Gameover null
        DungeonClear {"현재":3,"레벨업":true}
        DungeonSweep ["0",1]
        QuestPreformStart [0,2]
        QuestPreformFinish 0
        ArenaShowdown [1798243200,"u7",1100]
        ArenaClear true
        ArenaReward ["일일보상",1798243200]
        ArenaSeasonStart 1798243200
        SelectCharacter "A"
        Costume ["0000000E","01000008",null,"A",null,"A"]
        LevelUp 5
        GrowthLevelUp ["공격력",2]
        GrowthReset "이동속도"
        EnhancementLevelUp ["공격력",3]
        PartnerContract "G"
        PartnerLevelUp ["C",3]
        PartnerAwaken "C"
        PartnerPropertyUp ["B",3,1]
        PartnerPropertyReset ["B",4]
        PartnerSelect ["F","C"]
        SkillAcquired "돌진"
        SkillLevelUp "화염구"
        SkillDisassembly "번개"
        SkillSlot [["화염구","돌진","","",""],["번개"]]
        ItemEquipment "0000000E"
        ItemDisassembly "0000000E"
        ItemLevelUp ["01000008",2]
        ItemSynthesis ["00000003",1]
        ItemBatchSynthesis [0,99]
        ArtifactsLevelUp 50331650
        ArtifactsLevelUpAll [0,1,2]
        ArtifactsSell 50331651
        ArtifactsSellAll [3,4]
        SummonItem ["무기",1]
        SummonItem ["유물",0]
        NetworkRecovery null
        GamePause true
        GamePause false
        AccountMission null
        TempRecord ["알림",1]
        UserMask 1
        MissionChecker true
        MissionProgress null
        MissionComplete null
        MissionRemoveADS null
        DayMissionBoxOpen null
        DayMissionReward "스테이지_클리어"
        CheckAutorecharge null
        InAppPurchase "gem_1000"
        InApp {"ID":"pass_chapter","transactionID":"t1","타이틀":"달빛","설명":"","Store":"Local"}
        InApp {"ID":"pass_day","transactionID":"t2","타이틀":"달력","설명":"","Store":"Local"}
        InApp {"ID":"special_ads","transactionID":"t3","타이틀":"등불","설명":"","Store":"Local"}
        InAppFreeorGoods "use_ticket"
        InAppFreeorGoods "gem_free"
        SetHiddenShop null
        SetEventShopOpen ["","offer_grow0"]
        ShopPurchasesFree 32
        Advertising null
        Advertising "시간빨리감기"
        Advertising "광고_이동횟수"
        AdsDungeonKey "던전열쇠A"
        AdsQuestKey "퀘스트스크롤A"
        SetApplyBuffs "골드"
        UpdateAdminBuff null
        SetGamePlaySpeed null
        ChestLevelUp 1
        ChestLevelConfirm null
        ChestBoxOpen true
        ChestBoxOpen false
        LetterboxRefresh null
        LetterboxOpen ["환영","t1","t2","t3","튜토리얼완료보상"]
        OfflineRewards null
        OfflineAds null
        SetPassReward ["레벨",3,"일반패스","20","pass_level"]
        SetPassReward ["챕터",2,"골든패스","2","pass_chapter"]
        SetPassAllReward ["접속시간","pass_time"]
        SetDayPassAdd null
        SetDayPassReward [1,"일반패스"]
        SetAllDayPassReward null
        SetMissionsAchieve "level"
        SetAllMissionsAchieve null
        SetMissionsRepeat "stage"
        SetAllMissionsRepeat null
        SetSevenDays [2,6,0]
        Account ["Google","g1"]
        TutorialComplete null
        Attendance null
        Coupon "MOON"
        GameInivtes null
        Roulette null
        SetSideSkillPreset {"Type":1,"스킬프리셋":[-1,0,2]}
        SetStageSkillPreset 1
        FastForward {"Time":"User/영지/왕궁/소요시간","Price":["가속티켓",1]}
        FastForward {"Time":"User/퀘스트레벨/0/2","Price":["광고가속",1]}
        FastForward {"Time":"User/보물상자_시간","Price":["보석",3]}
        SetForgingLvelUp "00000002"
        SetCollections "00000001"
        SetCollections "04000000"
        FiefdomFarm null
        FiefdomFarmFinish null
        FiefdomBlacksmithStore ["0","대장간"]
        FiefdomTraining null
        FiefdomTrainingFinish null
        FiefdomResearch null
        FiefdomUpgrade "왕궁"
        FiefdomLevelUp "왕궁"
        Match3Start null
        Match3Start null
        Match3End null
        Match3Action [0,[3,4],1,10,0,[17,10],3,[5,7]]
        Match3Action [1,3,1,4,3,[4,8]]
        Match3Shuffle [0,1,1,0]
        Match3Reset ["빨강",null,"노랑"]
        Match3Ads "광고_이동횟수"
        Match3Item "드릴"
        Match3Refill null
        """;

    /// <summary>
    /// One JSON list whose elements are the replacements: limits of the integer types, near misses
    /// of real keys and identifiers, and empty or nested containers. It has to stay readable JSON,
    /// since it is parsed when the class is first used.
    /// </summary>
    private const string Junk = """
        [null, true, false, 0, 1, -1, 2, 3, 7, 31, 32, 100, 1000000, 2147483647, 2147483648, -2147483648, 4294967296,
         9223372036854775807, -9223372036854775808, 0.5, -1e300, "$0x:FFFFFFFF", "", " ", "0", "-1", "A", "x", "*", "/", "//", "User", "User/보석", "User/*",
         "User/매치3/Field/3", "User/동료정보.count", "보석", "골드", "무기", "유물", "레벨", "챕터", "접속시간", "일반패스", "골든패스", "일일", "동료_C", "동료_", "마스크", "광고",
         "00000000", "0000000", "00000013", "0000FFFF", "00FFFFFF", "01000001", "02010003", "02FF0000", "03000001", "04000000", "7F000000", "80000000", "FFFFFFFF", "99999999999999999999",
         "00000000 ", "00000000x", "1.0.x", "훈련소", "농장", "구독상품", "가속", "박스오픈", "포인트", "%s{0}\u0000", [], [[]], [0, 0], [-1, -1], [1, 2, 3, 4, 5, 6, 7, 8], {}, {"0": 1}, [[[[]]]]]
        """;

    /// <summary>
    /// The data stays text here, so that each Next parses a fresh object and bending it can't spoil
    /// the sample.
    /// </summary>
    private static readonly (string Method, string Data)[] samples = [.. Lines(Samples)];

    /// <summary>
    /// Oversized values are easier to make in code than to write into the JSON. Repeat puts one and
    /// the same empty list 3000 times into the last entry; the copy made in Any separates them.
    /// </summary>
    private static readonly ListObject junk =
    [
        .. (ListObject)Json.ToJsonObject(Junk)!,
        new string('x', 3000),
        new ListObject(Enumerable.Repeat<object?>(1L, 3000)),
        new ListObject(Enumerable.Repeat<object?>(new ListObject(), 3000)),
    ];

    /// <summary>
    /// Each name once, however many samples it has, for tests that go through the methods or check
    /// that none is left out.
    /// </summary>
    public static IEnumerable<string> Methods => samples.Select(sample => sample.Method).Distinct();

    /// <summary>Calls that are written one a line, as a rule's name and its data.</summary>
    public static (string Method, object? Data)[] Read(string text) =>
        [.. Lines(text).Select(line => (line.Method, Json.ToJsonObject(line.Data)))];

    /// <summary>Half of the calls are as a device sends them.</summary>
    public static (string Method, object? Data) Next(System.Random random)
    {
        (string method, string text) = samples[random.Next(samples.Length)];
        object? data = Json.ToJsonObject(text);
        // The first factor is 0 or 1 and the second 1 to 3, so there are no bends in half of the
        // calls and one, two or three in a sixth each. Only the data is bent; the method name
        // stays valid.
        for (int bends = random.Next(2) * random.Next(1, 4); bends > 0; bends--) data = Bend(data, random);
        return (method, data);
    }

    /// <summary>
    /// Tiles of the resource board destroyed and replaced by the next of the reserve, at times more than it holds.
    /// </summary>
    public static ListObject Drops(string reserve, System.Random random)
    {
        var actions = new ListObject();
        // A reserve that parses to something other than a list, such as null, gives no actions. A
        // list must hold at least one tile, because its count is the divisor below.
        if (Json.ToJsonObject(reserve) is not ListObject tiles) return actions;
        // Between 0 and 249 rounds, each adding four entries, so the list has at most 996.
        for (int i = 0, count = random.Next(250); i < count; i++)
        {
            long cell = random.Next(49);
            // The list is flat, a number followed by its data, as in the Match3Action samples: 1
            // with the cell, then 2 with the cell and its new tile. The index wraps, so with 5
            // tiles round 5 takes tile 0 again; that is how more is drawn than the reserve holds.
            foreach (object action in (object[])[1L, cell, 2L, new ListObject { cell, tiles[i % tiles.Count] }])
                actions.Add(action);
        }
        return actions;
    }

    /// <summary>
    /// Only the first space splits, so the JSON may contain spaces. Trimming also removes a
    /// carriage return or indentation. An empty line has no second part and throws, so a script
    /// must not contain any.
    /// </summary>
    private static IEnumerable<(string Method, string Data)> Lines(string text) =>
        text.Split('\n', StringSplitOptions.TrimEntries).Select(line => line.Split(' ', 2)).Select(parts =>
            (parts[0], parts[1]));

    /// <summary>
    /// Changes lists and dictionaries in place and returns what belongs in the position of data,
    /// which may be a different object, so the caller has to store the result. Each recursion goes
    /// one level deeper, and a plain value or an empty container ends it by being replaced.
    /// </summary>
    private static object? Bend(object? data, System.Random random)
    {
        // Place 0, one case in eight, replaces the whole value even if it is a container. In a
        // list, 1 removes an element, 2 appends junk, and 3 to 7 go on into one element: ["C",3]
        // with i = 1 keeps "C" and swaps the 3.
        int place = random.Next(8);
        if (data is ListObject { Count: > 0 } list && place > 0)
        {
            int i = random.Next(list.Count);
            if (place == 1) list.RemoveAt(i);
            else if (place == 2) list.Add(Any(random));
            else list[i] = Bend(list[i], random);
            return list;
        }
        // Keys are neither added nor removed here; places 1 to 7 all bend the value under one key.
        if (data is DictionaryObject { Count: > 0 } dictionary && place > 0)
        {
            string key = dictionary.Keys.ElementAt(random.Next(dictionary.Count));
            dictionary[key] = Bend(dictionary[key], random);
            return dictionary;
        }
        return Any(random);
    }

    /// <summary>A copy, because a bent list may be bent again.</summary>
    private static object? Any(System.Random random) =>
        Json.ToJsonObject(Json.Serialize(junk[random.Next(junk.Count)]));
}
