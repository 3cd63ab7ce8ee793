/*
 * Checks which analytics events follow from the results of game rules. The test class is itself
 * the platform's analytics and attribution service and records each call as text in events and
 * attributed. Start fills the player's document and builds the manager, Raise hands it a result as
 * if the server had answered, and the tests compare the texts. Values in the events come partly
 * from the result and partly from that document, so a change to the document in Start changes
 * expectations in several tests.
 */
using Brix;
using Brix.Q5;
using Engine;

namespace Game.Tests.Services;

public class AnalyticsTests : PanelTest, IAnalytics, IAttribution
{
    private readonly List<string> events = [], attributed = [];
    /// <summary>
    /// Answered to the dependency check: 0 lets events through, 2 is a failure. It has to be set
    /// before Start.
    /// </summary>
    private int status;

    void IAnalytics.CheckDependencies(Action<int> answer) => answer(status);
    void IAnalytics.LogEvent(string name) => events.Add(name);
    void IAnalytics.LogEvent(string name, string parameter, string value) =>
        events.Add($"{name}: {parameter} = {value}");
    void IAttribution.Start(string key, string program) => attributed.Add($"{key} {program}");
    void IAttribution.TrackEvent(string name, IReadOnlyDictionary<string, string> values) =>
        attributed.AddRange(values.Select(value => $"{name}: {value.Key} = {value.Value}"));

    private AnalyticsManager Start()
    {
        Data.Root["User"] = Json.ToJsonObject("""
            {"LV":12,"골드":5000,"보석":45000,"소환경험치":{"방패":7},"룰렛":{"남은횟수":1,"광고보기":2},"오프라인":{"광고보기":5},
             "성장레벨":{"공격력":3},"강화레벨":{"생명력":4},"동료선택":["C",null],"동료정보":{"C":[2,0,0,1,0,0,9]},
             "장착":["00000001",null,"02000003"],"스테이지_스킬프리셋":1,"스킬슬롯":[[],["화염구","회복"]],"스킬":{"화염구":{"LV":5}},
             "스테이지":{"오픈":"00000102"},"던전":[{"LV":3}],"인벤토리":{"무기":[[2,0],[0,0]]}}
            """);
        // Registered before the components are made, so that they find this class when the frames
        // of Pass start them.
        PlatformServices.Analytics = this;
        PlatformServices.Attribution = this;
        AttributionScript attribution = new SceneObject("Attribution").Add<AttributionScript>(a =>
        {
            a.devkey = "key";
            a.appAOSID = "app";
        });
        AnalyticsManager manager = new SceneObject("Analytics").Add(new AnalyticsManager
        {
            APIGateway = new SceneObject("Gateway").Add<ApiGateway>(),
            _attribution = attribution,
        });
        Panels.Pass(1);
        return manager;
    }

    /// <summary>
    /// Calls the listeners bound to this method directly, without gateway or transport; a name that
    /// nobody listens to does nothing.
    /// </summary>
    private static void Raise(AnalyticsManager manager, string method, string json)
    {
        foreach ((string name, Action<MethodResult> listener) in manager.Listeners())
            if (name == method) listener(new(Json.ToJsonObject(json), default, method));
    }

    /// <summary>
    /// Each case gives method, result as JSON and the expected events joined by a bar. Results that
    /// are too short or of the wrong kind give none. Time is told in whole hours: 7199 seconds are
    /// 1HOUR_2HOUR, while 99999, more than 27 hours, stop at 8HOUR_9HOUR. The count of SummonItem
    /// is the 7 from the document, not the 5 in the result.
    /// </summary>
    [Theory]
    [InlineData("SetSevenDays", """["1","2"]""", "SEVENDAY: 1 = 2")]
    [InlineData("SetSevenDays", """["1"]""", "")]
    [InlineData("SetSevenDays", "7", "")]
    [InlineData("FiefdomLevelUp", """["농장","3"]""", "FIEFDOM: 농장 = LV_3")]
    [InlineData("SetCollections", """["무기","4","2"]""", "COLLECTION: 무기일 = 4_LV2")]
    [InlineData("SetPassReward", """["일반패스","레벨","3"]""", "PASS: 일반패스 = 레벨_3")]
    [InlineData("SetPassAllReward", """["레벨","3",null]""", "PASS: 일반패스_ALL = 레벨_3")]
    [InlineData("SetPassAllReward", """["레벨","3","1"]""", "PASS: 일반패스_ALL = 레벨_3|PASS: 골든패스_ALL = 레벨_1")]
    [InlineData("SetPassAllReward", """["레벨",null,"1"]""", "PASS: 골든패스_ALL = 레벨_1")]
    [InlineData("SetPassAllReward", """["레벨",null,null]""", "")]
    [InlineData("DayMissionReward", "\"스테이지_클리어\"", "MISSION: DALY = 스테이지_클리어")]
    [InlineData("MissionComplete", "0", "MISSION: MAIN = 0|FIRSTMISSION")]
    [InlineData("MissionComplete", "3", "MISSION: MAIN = 3")]
    [InlineData("SummonItem", "[16777218,5]", "SUMMON: 방패 = COUNT_EXP_7")]
    [InlineData("SummonItem", "[]", "")]
    [InlineData("Gameclear", """["Stage",""]""", "")]
    [InlineData("OfflineRewards", "7199", "OFFLINE_REWARD: TIME = 1HOUR_2HOUR|OFFLINE_REWARD: "
        + "HAVE_GOLD = GOLD_1_999|OFFLINE_REWARD: HAVE_GEMS = HAVE_GEMS_40000_49999")]
    [InlineData("OfflineRewards", "99999", "OFFLINE_REWARD: TIME = 8HOUR_9HOUR|OFFLINE_REWARD: "
        + "HAVE_GOLD = GOLD_1_999|OFFLINE_REWARD: HAVE_GEMS = HAVE_GEMS_40000_49999")]
    [InlineData("OfflineAds", "3600", "OFFLINE_REWARD_AD: COUNT_0 = 1HOUR_2HOUR")]
    [InlineData("Roulette", "4", "ROULETTE_REWARD: COUNT_2 = INDEX_4")]
    [InlineData("StartBattle", "null", "")]
    [InlineData("InApp", "\"unknown\"", "")]
    public void Results_of_rules_become_events(string method, string result, string expected)
    {
        AnalyticsManager manager = Start();
        Raise(manager, method, result);
        Assert.Equal(expected, string.Join('|', events));
        // Attribution takes only events with a parameter.
        Assert.Equal(["key app", .. events.Where(e => e.Contains(':'))], attributed);
    }

    [Fact]
    public void A_first_clear_tells_how_far_the_player_has_grown()
    {
        AnalyticsManager manager = Start();
        new Assets().Initialize();
        // The field has to exist before the result is raised, because the last event names the
        // stage.
        new SceneObject("Field").Add<Field>().Create("00000102");
        Raise(manager, "Gameclear", """["Stage","First"]""");
        const string e = "STAGE_CLEAR";
        // Empty places are passed over: the null companion and the null item give no event, and of
        // C's values only the 2 and the 1 are told. The equipped skills are those of slot list 1,
        // which the stage's preset selects.
        Assert.Equal(
            [
                $"{e}: 성장 = 플레이어_레벨_12", $"{e}: 성장 = 공격력_레벨_3", $"{e}: 강화 = 생명력_레벨_4",
                $"{e}_동료: 장착동료_0 = C", $"{e}_동료: C = LV_레벨_2", $"{e}_동료: C = 공격력/회복력_레벨_1",
                $"{e}: 장착 = 무기_00000001", $"{e}: 장착 = 망토_02000003",
                $"{e}: 장착스킬 = 화염구,회복", $"{e}: 보유스킬 = 화염구_레벨_5",
                $"{e}: STAGE = 2-3 잠든 초원",
            ], events);

        events.Clear();
        manager.SetInvenEvent("BAG");
        // Only the first weapon is told, with its 2; the second has 0.
        Assert.Equal(["BAG_무기: 0 = 갯수_레벨_2"], events);
        Assert.Equal("수정 동굴 Lv.3", manager.FieldInfo(Brix.Server.BlackboardNet.DungeonID(0, 4)));
    }

    [Fact]
    public void Without_analytics_nothing_is_told()
    {
        status = 2;
        AnalyticsManager manager = Start();
        Raise(manager, "MissionComplete", "0");
        // Loading a scene must stay silent too, not only the results of rules.
        Engine.Scenes.LoadAlone("Next", () => { });
        Assert.Empty(events);
        Assert.Equal(["Could not resolve all analytics dependencies: 2"], TakeLog());
    }
}
