using Brix;
using Engine;

namespace Game.Tests.Screens.Progression.Economy;

/// <summary>
/// What an advert would pay, and a pass, come once or not at all, and no screen is stuck.
/// </summary>
public sealed class AdvertTests : AdventureTest
{
    private static readonly Dictionary<string, Offer> offers = new()
    {
        ["quest"] = new("Quests", "Refill", Counter("퀘스트스크롤A"), play => play.Set("퀘스트스크롤A", 0L)),
        ["dungeon"] = new("Dungeons", "Refill", Counter("던전열쇠A"), play => play.Set("던전열쇠A", 0L)),
        ["buff"] = new("Buffs", "공격력/Watch", Buff("공격력")),
        ["speed"] = new(null, "Speed", Buff("가속")),
        ["time away"] = new("Offline", "Offline/Watch", Counter("오프라인/광고보기", each: -1)),
        ["roulette"] = new("Roulette", "AdSpin", Counter("룰렛/광고보기", each: -1), play => play.Set("룰렛/남은횟수", 0L)),
        ["mission"] = new("DailyMissions", "장비_소환/Again", Counter("보석", each: 20),
            play => play.Set("미션/일일/장비_소환", new ListObject { -2L, Web.Timer.Epoch })),
        ["attendance"] = new("Attendance", "Attendance/Collect", Counter("출석/광고"),
            play => play.Set("출석", new DictionaryObject { ["완료"] = 1L, ["시간"] = Web.Timer.Epoch, ["광고"] = 0L })),
        ["summoning"] = new("Summon", "Summon/2", Counter("소환경험치/무기", each: 10)),
        ["board"] = new("Board", "Advert", Counter("매치3/광고_이동횟수", each: -1),
            play => play.Set("매치3/이동횟수", 0L)),
    };

    /// <param name="Count">Reads from a player's document a number that grows by one with every reward.</param>
    private sealed record Offer(
        string? Door, string Button, Func<DictionaryObject, long> Count, Action<GamePlay>? Prepare = null);

    public static TheoryData<string> Offers => [.. offers.Keys];

    private static DictionaryObject User => Data.Root.Dictionary("User", true);
    private static bool IsBusy => LoadingIcon.Instance!.Object.Active || WatchLoading.Instance!.image.Active;

    [Theory]
    [MemberData(nameof(Offers))]
    public void A_press_pays_at_once_and_only_once_however_late_the_server_hears_of_it(string name)
    {
        Offer offer = offers[name];
        offer.Prepare?.Invoke(Play);
        long before = offer.Count(User);

        Play.Transport.Expect(Play.Transport.Held);
        if (offer.Door is { } door && !Doors.IsOpen(door)) Play.Open(door);
        SteppedGame.Until(() => SteppedGame.Live(offer.Button) is not null, offer.Button);
        // Nothing is shown before it pays, so no sign says so.
        Assert.Same(Content.Sprite("look/icons/plus"), SteppedGame.Live(offer.Button)!.Object
            .GetAllBelow<Image>(inactive: true).First(image => image.Object.Name == "Ad").Sprite);
        Play.Tap(offer.Button);
        SteppedGame.Pass(5);
        Assert.Equal((before + 1, before, false), (offer.Count(User), offer.Count(Play.Stored), IsBusy));
        Play.Transport.Expect(SteppedTransport.Doubled, SteppedTransport.Doubled);
        Play.Transport.Deliver();
        Play.Restart();
        Assert.Equal((before + 1, before + 1), (offer.Count(User), offer.Count(Play.Stored)));
    }

    [Theory]
    [InlineData("Level", "pass_level", false)]
    [InlineData("Level", "pass_level", true)]
    [InlineData("Calendar", "pass_day", false)]
    [InlineData("Calendar", "pass_day", true)]
    public void A_pass_is_sold_once_however_late_the_store_answers(string tab, string product, bool closes)
    {
        StandInPanel.OffersTrials = true;
        Play.Set("결제기록/" + product, new ListObject { 0L, 0L });
        Play.Open("Pass");
        Play.Tap(tab);
        Play.Tap("Buy");
        Play.Set("용돈/남음", 10000L);
        foreach (string answer in (string[])["취소", "실패하기", "승인 기다리기"])
        {
            Play.Tap("Product/Buy");
            Play.Tap("Answers/" + answer);
        }
        Play.Tap("Product/Close");
        Assert.Equal((0, false), (Bought(), IsBusy));

        if (closes)
        {
            Play.Restart();
            Play.Open("Pass");
            Play.Tap(tab);
        }
        for (int i = 0; i < 48; i++) SceneLoop.Current.Advance(SceneLoop.LongestFrame);
        Assert.Equal((1, false, true), (Bought(), IsLive("Buy"), IsLive("Pass/Close")));
        Play.Restart();
        Assert.Equal(1, Bought());

        long Bought() => Play.Stored.Dictionary("결제기록", true).List(product, true).Long(0, 0);
    }

    private static Func<DictionaryObject, long> Counter(string path, long each = 1) =>
        user => INumerics.ToLong(Table.DataFind(user, 0, path.Split('/')), 0) / each;

    /// <summary>How many times its duration a buff still lasts, rounded.</summary>
    private static Func<DictionaryObject, long> Buff(string name) => user =>
    {
        long left = Counter("버프/" + name)(user) - Web.Timer.Epoch,
            each = Tables.Of("Buffs").Dictionary(name).Long("시간");
        return Math.Max(0, (left + each / 2) / each);
    };
}
