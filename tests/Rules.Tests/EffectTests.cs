namespace Brix.Server.Tests;

/// <summary>
/// One player's day: each call, and what of his it raises (+), lowers (-) or else changes (=). How much it is stands in
/// the tables, so other prices change nothing here.
/// </summary>
public class EffectTests
{
    private const string Day = """
        CheckAutorecharge null : 데이터_갱신/일일+ 영지/대장간/구입횟수- 영지/훈련소/훈련횟수- 용돈/남음+ 용돈/주+ 일일패스/진행단계+
        StartBattle "00000609" : 플레이/시작+ 플레이/필드= 플레이/획득아이템+
        Gameclear null : 경험치+ 골드+ 기록/클리어/Stage+ 동료경험치+ 보물상자_경험치+ 스테이지/클리어 시간+ 인벤토리/망토+ 장비_강화석+ 최고점수+ 플레이/시작-
        StartBattle "0000060A" : 스테이지/현재= 플레이/시작+ 플레이/필드= 플레이/획득아이템-
        Gameclear null : 경험치+ 골드+ 기록/클리어/Stage+ 동료경험치+ 미션/일일/마지막_스테이지_클리어+ 보물상자_경험치+ 보석+ 스테이지/오픈= 장비_강화석+ 최고점수+ 플레이/시작-
        StartBattle "01000002" : 퀘스트레벨- 플레이/시작+ 플레이/필드= 플레이/획득아이템=
        Gameclear null : 경험치+ 골드+ 기록/클리어/Quest+ 동료경험치+ 미션/일일/퀘스트_클리어+ 보물상자_경험치+ 보석+ 장비_강화석+ 재료+ 퀘스트스크롤A- 플레이/시작-
        QuestPreformStart [0,2] : 퀘스트레벨+ 퀘스트스크롤A-
        FastForward {"Time":"User/퀘스트레벨/0/2","Price":["가속티켓",9]} : 가속티켓- 퀘스트레벨-
        QuestPreformFinish 0 : 경험치+ 골드+ 동료경험치+ 보물상자+ 보물상자_경험치+ 보석+ 장비_강화석+ 재료+ 퀘스트레벨-
        StartBattle "02000000" : 미션/일일/던전_도전+ 플레이/시작+ 플레이/필드= 플레이/획득아이템=
        DungeonClear {"현재":3,"레벨업":true} : 기록/클리어/Dungeon+ 던전+ 던전열쇠A- 장비_강화석+ 재료+ 플레이/시작-
        DungeonSweep ["0",1] : 던전열쇠A- 장비_강화석+ 재료+
        StartBattle "03000500" : 플레이/시작+ 플레이/필드=
        PromotionClear null : Helmet+ 기록/클리어/Promotion+ 보석+ 승급진행+ 플레이/시작-
        ArenaSeasonStart 0 : 아레나/랭킹+ 아레나/승점- 아레나/지난랭킹-
        ArenaShowdown [0,"u7",1100] : 아레나/대결= 아레나/상대- 입장권- 플레이/시작+ 플레이/필드=
        ArenaClear true : 보석+ 아레나/대결= 아레나/승점+
        LevelUp 1 : LV+ 경험치- 포인트+
        GrowthLevelUp ["이동속도",1] : 성장레벨/이동속도+ 포인트-
        GrowthReset "이동속도" : 보석- 성장레벨/이동속도- 포인트+
        EnhancementLevelUp ["공격력",1] : 강화레벨/공격력+ 골드-
        PartnerContract "G" : 동료정보/G= 보석-
        PartnerLevelUp ["G",1] : 동료경험치- 동료정보/G+ 미션/일일/동료_레벨업+
        PartnerPropertyUp ["C",3,1] : 동료정보/C=
        PartnerPropertyReset ["C",3] : 동료정보/C= 보석-
        SkillLevelUp "화염구" : 스킬/화염구/LV+ 스킬_강화석-
        SkillDisassembly "화염구" : 보석+ 스킬/화염구/LV- 스킬_강화석+
        ItemLevelUp ["01000008",1] : 인벤토리/방패- 장비_강화석-
        ItemDisassembly "0000000E" : 보석- 인벤토리/무기- 장비_강화석+
        SummonItem ["무기",1] : 미션/일일/장비_소환- 소환경험치/무기+ 소환석- 인벤토리/무기+
        SummonItem ["유물",0] : 보석- 인벤토리/유물+
        ItemBatchSynthesis [0,99] : 미션/일일/장비_합성+ 인벤토리/무기-
        ArtifactsSell 50331651 : 보석+ 인벤토리/유물-
        DayMissionReward "스테이지_클리어" : 미션/일일/스테이지_클리어- 미션/일일/포인트+ 보석+
        DayMissionBoxOpen null : 매치3/유도+ 미션/일일/박스오픈+ 소환석+
        InAppFreeorGoods "use_ticket" : 가속티켓+ 결제= 결제기록/use_ticket+ 보석-
        InAppFreeorGoods "gem_free" : 결제= 결제기록/gem_free+ 보석+
        ShopPurchasesFree 32 : 기록/마스크+ 보석+
        Advertising null : 광고/시작+
        Advertising "던전열쇠" : 광고/ID=
        AdsDungeonKey "던전열쇠A" : 광고/ID= 광고/시작- 던전열쇠A+ 던전열쇠A_광고-
        Advertising null : 광고/시작+
        Advertising "퀘스트스크롤" : 광고/ID=
        AdsQuestKey "퀘스트스크롤A" : 광고/ID= 광고/시작- 퀘스트스크롤A+ 퀘스트스크롤A_광고-
        Advertising null : 광고/시작+
        Advertising "골드" : 광고/ID=
        SetApplyBuffs "골드" : 광고/ID= 광고/시작- 버프/골드+
        Advertising null : 광고/시작+
        Advertising "배속" : 광고/ID=
        SetGamePlaySpeed null : 광고/ID= 광고/시작- 버프/가속+
        ChestLevelUp 1 : 보물상자_경험치- 보물상자_시간+
        LetterboxOpen ["환영"] : Letterbox/환영/보상- Letterbox/환영/설명= Letterbox/환영/타이틀= 가속티켓+ 보석+ 소환석+
        GamePause true : PauseTime+
        GamePause false : PauseTime- 오프라인/시간+
        OfflineRewards null : 경험치+ 골드+ 동료경험치+ 보물상자+ 보물상자_경험치+ 에러복구= 오프라인/시간- 인벤토리/망토+ 인벤토리/무기+ 인벤토리/방패+ 장비_강화석+
        SetPassAllReward ["레벨",""] : 보석+ 소환석+ 일반패스/레벨+
        SetMissionsAchieve "level" : 미션/업적/level+ 소환석+
        SetMissionsRepeat "stage" : 미션/반복/stage+ 보석+
        Attendance null : 보석+ 출석/광고+ 출석/시간-
        FiefdomFarm null : 영지/농장/강화완료+ 재료-
        FiefdomBlacksmithStore ["0","대장간"] : 매치3/드릴+ 영지/대장간/구입횟수+ 재료-
        FiefdomTraining null : 골드- 영지/훈련소/훈련완료+ 영지/훈련소/훈련횟수+
        Match3Start null : 매치3/Field+ 미션/일일/매치3_플레이+
        Match3Action [0,[3,4]] : 경험치+ 매치3/Field= 매치3/나눈보상+ 매치3/옮긴횟수+ 매치3/이동횟수-
        Match3Item "드릴" : 매치3/드릴-
        Match3Refill null : 매치3/이동횟수+ 매치3/충전시각+
        FiefdomUpgrade "농장" : 골드- 영지/농장/소요시간+ 재료-
        SetDayPassReward [0,"일반패스"] : 보석+ 일반패스/일일+
        SetForgingLvelUp "0000000E" : 인벤토리/무기=
        Roulette null : 룰렛/남은횟수- 룰렛/시간+ 소환석+
        ChestBoxOpen true : 골드+ 보물상자- 보물상자_사용+ 보석+ 스킬_강화석+ 인벤토리/망토+
        """;

    [Fact]
    public void Each_call_changes_what_it_is_for_and_nothing_else()
    {
        var player = new Player("Tester");
        foreach (string line in Day.Split('\n', StringSplitOptions.TrimEntries))
        {
            string call = line.Split(" : ")[0];
            (string method, object? data) = Requests.Read(call)[0];
            player.Now += 100;
            Dictionary<string, object?> before = Leaves(player);
            player.Call(method, data);
            string seen = $"{call} : {string.Join(' ', Changes(before, Leaves(player)))}";
            Assert.True(line == seen, $"Instead of the line\n{line}\nnow is\n{seen}");
        }
    }

    [Theory]
    [InlineData("LevelUp 1")]
    [InlineData("GrowthLevelUp [\"이동속도\",1]")]
    [InlineData("GrowthReset \"이동속도\"")]
    [InlineData("EnhancementLevelUp [\"공격력\",1]")]
    [InlineData("PartnerContract \"G\"")]
    [InlineData("PartnerLevelUp [\"D\",1]")]
    [InlineData("PartnerPropertyReset [\"C\",3]")]
    [InlineData("SkillLevelUp \"화염구\"")]
    [InlineData("ItemLevelUp [\"01000008\",1]")]
    [InlineData("ItemLevelUp [\"0000000E\",1]")]
    [InlineData("ItemDisassembly \"0000000E\"")]
    [InlineData("SummonItem [\"무기\",1]")]
    [InlineData("SummonItem [\"유물\",0]")]
    [InlineData("InAppFreeorGoods \"use_ticket\"")]
    [InlineData("ChestLevelUp 1")]
    [InlineData("QuestPreformStart [0,2]")]
    [InlineData("DungeonSweep [\"0\",1]")]
    [InlineData("ArenaShowdown [0,\"u7\",1100]")]
    [InlineData("FiefdomFarm null")]
    [InlineData("FiefdomBlacksmithStore [\"0\",\"대장간\"]")]
    [InlineData("FiefdomTraining null")]
    [InlineData("FiefdomUpgrade \"농장\"")]
    public void Whoever_has_exactly_the_price_gets_it_and_nobody_for_less(string call)
    {
        (string method, object? data) = Requests.Read(call)[0];
        var rich = new Player("Tester");
        var before = rich.UserDocument.Where(good => good.Value is long).ToDictionary();
        rich.Call(method, data);
        (string Good, long Price)[] prices =
        [
            .. before.Select(good => (good.Key, (long)good.Value! - rich.UserDocument.Long(good.Key)))
                .Where(price => price.Item2 > 0),
        ];
        Assert.NotEmpty(prices);
        Player exact = Holding("");
        exact.Call(method, data);
        Assert.All(prices, price => Assert.Equal(0, exact.UserDocument.Long(price.Good)));
        Assert.All(prices, price =>
        {
            Player poor = Holding(price.Good);
            // Where more than one level can be had, none is no fault.
            try { poor.Call(method, data); }
            catch (Hack) { }
            Assert.Equal(price.Price - 1, poor.UserDocument.Long(price.Good));
        });

        Player Holding(string tooLittleOf)
        {
            var player = new Player("Tester");
            foreach ((string good, long price) in prices)
                player.UserDocument[good] = good == tooLittleOf ? price - 1 : price;
            return player;
        }
    }

    private static IEnumerable<string> Changes(Dictionary<string, object?> before, Dictionary<string, object?> after) =>
        from path in before.Keys.Union(after.Keys).Order(StringComparer.Ordinal)
        let old = before.GetValueOrDefault(path)
        let now = after.GetValueOrDefault(path)
        where Json.Serialize(old) != Json.Serialize(now)
        select path + Math.Sign(Sum(now) - Sum(old)) switch { > 0 => "+", < 0 => "-", _ => "=" };

    /// <summary>All values of both documents by their paths, lists as a whole.</summary>
    private static Dictionary<string, object?> Leaves(Player player)
    {
        var leaves = new Dictionary<string, object?>();
        Add("", player.UserDocument);
        Add("Letterbox/", player.LetterboxDocument);
        return leaves;

        void Add(string path, DictionaryObject node)
        {
            foreach ((string key, object? value) in node)
            {
                if (value is DictionaryObject below) Add($"{path}{key}/", below);
                else leaves.Add(path + key, value is ListObject list ? list.CloneInChildren() : value);
            }
        }
    }

    private static double Sum(object? value) => value switch
    {
        ListObject list => list.Sum(Sum),
        DictionaryObject node => node.Values.Sum(Sum),
        long or int or uint or double => Convert.ToDouble(value),
        _ => 0,
    };
}
