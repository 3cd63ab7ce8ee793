using Brix;
using Brix.Kit;
using Brix.UI;
using Engine;

namespace Game.Tests.Screens.Progression.Economy;

public sealed class ShopTests : EconomyTest
{
    private static ShopPopup Shop => Doors.Get<ShopPopup>("Shop");

    [Fact]
    public void Rows_get_their_prices_when_the_store_opens_late()
    {
        DataReference table = InApp.Instance!.table;
        InApp late = new SceneObject("LateStore").Add<InApp>(store => store.table = table);
        Play.Open("Shop");
        Button buy = Controls.Find(Shop.Object, "special_start/Buy").OfType<Button>().Single();
        Assert.False(buy.Interactable);
        late.OnInitialized();
        Assert.True(buy.Interactable);
        Assert.DoesNotContain(Words.Of("키워드/사용불가"), GamePlay.Words);
    }

    [Fact]
    public void A_purchase_for_money_is_booked_once_or_not_at_all_however_it_ends()
    {
        StandInPanel.OffersTrials = true;
        Play.Open("Shop");
        Assert.Equal(["special_start", "special_summon"], Shown(Shop.Special));
        int letters = Play.StoredLetters.Count;
        foreach (string answer in (string[])["취소", "실패하기"])
        {
            Play.Tap("special_start/Buy");
            Assert.DoesNotContain(Words.Of("키워드/첫2배"), GamePlay.Words);
            Answer(answer);
        }
        Assert.Equal(letters, Play.StoredLetters.Count);

        Play.Tap("special_start/Buy");
        Answer("승인 기다리기");
        Play.Tap("special_start/Buy");
        GamePlay.Pass(11 * 60);
        Assert.Equal(["special_start2", "special_summon"], Shown(Shop.Special));
        Assert.Equal(letters + 1, Play.StoredLetters.Count);

        Play.Tap("special_start2/Buy");
        Answer("승인 기다리기");
        Play.Restart();
        Play.Open("Shop");
        GamePlay.Until(() => Shown(Shop.Special) is ["special_summon"], "the purchase that was cut off");
        Play.Restart();
        Assert.Equal(letters + 2, Play.StoredLetters.Count);
    }

    [Fact]
    public void Enter_neither_buys_nor_declines_and_a_purchase_whose_row_has_gone_says_where_it_went()
    {
        int letters = Play.StoredLetters.Count;
        Play.Open("Shop");
        Play.Tap("special_start/Buy");
        for (int presses = 0; presses < 3; presses++)
        {
            GamePlay.PressKey(Key.Enter);
            GamePlay.Pass(20);
        }
        Assert.Equal((letters, true), (Play.StoredLetters.Count, StandInPanel.IsOpen));
        Answer("구매");
        Assert.Contains("구매한 상품은 우편함에 있어요.", GamePlay.Words);
    }

    [Theory]
    [InlineData("ko", "보석 5,500", "₩5,500", "₩0")]
    [InlineData("en", "5,500 Jewels", "$5.00", "$0.00")]
    public void The_store_says_what_is_left_and_sells_nothing_beyond_it(
        string language, string title, string before, string after)
    {
        Setup.Instance!.CurrentISO = language;
        GamePlay.Pass(20);
        Play.Set("용돈/남음", 5500L); // exactly the price
        KeyAction.Do("상점이동/보석");
        GamePlay.Pass(16);
        int letters = Play.StoredLetters.Count;
        foreach ((string shown, int bought) in ((string, int)[])[(before, 1), (after, 1)])
        {
            Play.Tap("gem_5500/Buy");
            GamePlay.Pass(20);
            Assert.Contains(shown, GamePlay.Words);
            Assert.Contains(title, GamePlay.Words);
            Play.Tap(shown == before ? "Answers/" + StandInPanel.Say("상점", "사기") : "Answers/" + StandInPanel.Say("닫기"));
            GamePlay.Pass(40);
            Assert.Equal((letters + bought, false), (Play.StoredLetters.Count, LoadingIcon.Instance!.Object.Active));
        }
    }

    [Fact]
    public void Jewels_are_doubled_once_and_bring_the_mileage_that_is_shown()
    {
        KeyAction.Do("상점이동/보석");
        GamePlay.Pass(16);
        Assert.Equal("5,500+5,500 550 ₩5,500 첫 구매 2배", Read(Row("gem_5500")));
        Play.Tap("gem_5500/Buy");
        Assert.Contains("보석 5,500 첫 구매 2배 ₩5,500", GamePlay.Words);
        Answer("구매");
        Assert.Equal("5,500 550 ₩5,500", Read(Row("gem_5500")));
        Play.Tap("gem_5500/Buy");
        Assert.Contains("보석 5,500 ₩5,500", GamePlay.Words);
        Answer("닫기");
        Assert.Contains("""["보석",5500,"마일리지",550,"보석",5500]""", Json.Serialize(Play.StoredLetters));
    }

    [Fact]
    public void A_daily_bundle_says_what_each_day_brings_and_is_sold_once()
    {
        KeyAction.Do("상점이동/패키지");
        GamePlay.Pass(16);
        Assert.Equal(
            "날마다 보석 날마다 오는 선물은 하루 동안 남아 있어요. 500 550 200 30일간 접속한 날마다 "
                + "1/1회 남음\n마지막으로 산 지\n30~31일 뒤 초기화 ₩5,500", Read(Row("pack_daily")));
        Play.Tap("pack_daily/Buy");
        Answer("구매");
        Assert.EndsWith("다 샀어요", Read(Row("pack_daily")));
        Assert.Contains("""["보석",500,"마일리지",550,"구독","pack_daily"]""", Json.Serialize(Play.StoredLetters));
    }

    [Theory]
    [InlineData("Goods", "use_key", "보석", 200, "던전열쇠A", 2, 3)]
    [InlineData("Limited", "day_summon", "보석", 700, "소환석", 10, 1)]
    [InlineData("Mileage", "mile_ticket", "마일리지", 200, "가속티켓", 80, 10)]
    public void Goods_are_sold_for_their_price_up_to_the_limit(
        string tab, string row, string price, long cost, string goods, long count, int limit)
    {
        Play.Set(price, cost - 1);
        Play.Set("스테이지/오픈", "00000100");
        Play.Open("Shop");
        Play.Tap(tab);
        Assert.Null(GamePlay.Live(row + "/Buy"));

        Play.Set(price, (limit + 1) * cost);
        long before = Has(goods);
        for (int left = limit; left > 0; left--)
        {
            Assert.Matches($@"{left}/{limit}회 남음(\n.+)* {cost}", Read(Row(row)));
            Play.DoubleClick(row + "/Buy");
            CloseReward();
        }
        Assert.Equal((cost, before + limit * count), (Has(price), Has(goods)));
        Assert.EndsWith("다 샀어요", Read(Row(row)));
        Assert.Null(GamePlay.Live(row + "/Buy"));
    }

    [Theory]
    [InlineData("gem_free", "보석", 50)]
    [InlineData("gem_free", "보석", 50, true)]
    [InlineData("무료일일보석", "보석", 30)]
    [InlineData("무료일일퀘스트", "퀘스트스크롤A", 1)]
    public void A_gift_is_given_twice_a_day(string row, string goods, long count, bool withoutAdverts = false)
    {
        if (withoutAdverts) Play.Set("기록/마스크", (uint)Brix.Server.BlackboardNet.UserMask.광고_제거);
        KeyAction.Do("상점이동/보석");
        long before = Has(goods);
        SceneObject gift = GamePlay.Live(row + "/Buy")!.Object;
        while (gift.Name != row) gift = gift.Parent!;
        foreach (string hint in (string[])["하루에 한 번 드려요", "오늘 한 번 더 드려요"])
        {
            Assert.Contains(hint, Read(gift));
            Play.Tap(row + "/Buy");
            CloseReward();
        }
        Assert.Contains("내일 또 드려요", Read(gift));
        Assert.Equal((before + 2 * count, null), (Has(goods), GamePlay.Live(row + "/Buy")));

        Play.Skip(24 * 3600);
        SceneObject free = GamePlay.Live(row + "/Buy")!.Object;
        Assert.Equal(("무료", false), (Read(free), free.Find("Ad")!.Active));
    }

    [Fact]
    public void The_day_counts_down_to_the_midnight_of_the_rules()
    {
        Play.Open("Shop");
        Play.Tap("Limited");
        Play.Skip(3600);
        long left = (long)TimeSpan.Parse(Shop.LimitedTime.RemainTxt.Text).TotalSeconds, now = Web.Timer.Epoch;
        long today = Web.Timer.TotalLocalDays(now);
        Assert.Equal((today, today + 1),
            (Web.Timer.TotalLocalDays(now + left - 1), Web.Timer.TotalLocalDays(now + left)));
    }

    [Fact]
    public void Rows_under_review_and_of_unknown_places_are_left_out_and_the_test_list_has_each_product_once()
    {
        DictionaryObject table = Data.Root.Dictionary("Shop", true);
        table.Dictionary("gem_1000", true)["구입제한"] = "검수";
        table.Dictionary("gem_5500", true)["서브탭"] = "없음";
        table.Dictionary("gem_38000", true)["결제"] = "gem_12000";
        KeyAction.Do("상점이동/보석");
        GamePlay.Pass(16);
        Assert.Equal(["gem_free", "gem_12000", "gem_38000", "gem_70000"],
            Shown(Shop.Goods).Where(id => id.StartsWith("gem")));

        SceneObject row = SceneObject.Template(ShopRows.TestRow).Hidden();
        ShopTestPopup list = Parts.Column(0, row).Add(new ShopTestPopup { ItemTemplate = row });
        list.SetData();
        Assert.Equal(["gem_1000", "gem_5500", "gem_12000", "gem_70000", "pass_day"],
            list.Items.Select(item => item.product.ID));
    }

    [Fact]
    public void A_row_by_itself_is_free_then_needs_an_advert_and_is_then_sold_out()
    {
        SceneObject part = Parts.Small("").Get(out Label limit);
        ItemShop row = part.Add(new ItemShop
        {
            product = part.Add<Product>(),
            PurchaseLimitTxt = limit,
            GainTxt = limit,
            GainObj = Parts.Space(),
            BadgeObj = Parts.Space(),
            PuchaseCompleteObj = Parts.Space(),
            AdsObj = Parts.Space(),
        });
        row.onPurchased.Bind(row.SetData);
        row.SetData(new ShopData(Tables.Of("Shop").Dictionary("gem_free")));

        Assert.Equal(("오늘 1/1회 남음", false, false), State());
        row.OnShopBuy();
        Assert.Equal(("오늘 1/1회 남음", true, false), State());
        row.OnFreeGoodsPurchase();
        Assert.Equal(("오늘 0/1회 남음", true, true), State());

        (string, bool, bool) State() => (limit.Text, row.AdsObj!.Active, row.PuchaseCompleteObj.Active);
    }

    private static string[] Shown(ShopTab tab) =>
        [.. tab.ShopList.Where(row => row.Object.Active).Select(row => row.Object.Name)];

    private static SceneObject Row(string id) =>
        Shop.Object.GetAllBelow<BaseShop>().Single(row => row.Object.Name == id).Object;
}
