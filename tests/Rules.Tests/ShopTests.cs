/*
 * Plays the rules for purchases, daily refills, adverts, chests and time away, with a new Player
 * for each test. Call runs a rule that must pass, and Refusal gives the text of one that must not.
 * Time moves only when a test changes player.Now, so waiting for a day or a week is an addition.
 * Buy doesn't hand out goods itself: they arrive in a letter named after the transaction and reach
 * the player once LetterboxOpen is called.
 */
namespace Brix.Server.Tests;

public class ShopTests
{
    [Fact]
    public void A_new_local_day_fills_counters_and_clears_limits()
    {
        var player = new Player();
        player.UserDocument["입장권"] = 2L;
        player.UserDocument["던전열쇠A"] = 9L;
        // The new day clears the bits 0x370 and keeps the others: 0x7FF becomes 0x48F.
        player.UserDocument["기록"] = new DictionaryObject { ["마스크"] = 0x7FFu };
        player.UserDocument["결제기록"] = new DictionaryObject
        {
            ["gem_free"] = new ListObject { 2L, 0L },
            ["special_start"] = new ListObject { 1L, 0L },
        };
        player.Call("CheckAutorecharge");
        // Tickets are filled up from 2 to 5, but keys above their filling stay at 9, so a refill
        // never takes anything away.
        Assert.Equal(("5", "9", "\"$0x:0000048F\""), (player["User/입장권"], player["User/던전열쇠A"], player["User/기록/마스크"]));
        Assert.Equal("""{"gem_free":[0,0],"special_start":[1,0]}""", player["User/결제기록"]);
        // The refill works once a day: a second call on the same day is refused, and a day later
        // it passes again.
        Assert.Equal("자동충전 날짜에러!!", player.Refusal("CheckAutorecharge"));
        player.Now += 86400;
        player.Call("CheckAutorecharge");
    }

    [Fact]
    public void A_subscription_writes_one_letter_a_day_until_it_ends()
    {
        var player = new Player();
        player.LetterboxDocument["구독상품"] = new ListObject
        {
            new DictionaryObject
            {
                ["ID"] = "moon", ["타이틀"] = "달빛", ["기한"] = player.Now + 86400, ["보상"] = new ListObject { "보석", 10L },
            },
        };
        // Counted after the subscription list is put in, because that list is itself an entry of
        // the letterbox and stays there, empty, when the subscription has ended.
        int letters = player.LetterboxDocument.Count;
        // The deadline is one day ahead, so days 0 and 1 bring a letter each, and days 2 and 3
        // bring none.
        for (int day = 0; day < 4; day++, player.Now += 86400) player.Call("CheckAutorecharge");
        Assert.Equal(("[]", letters + 2), (player["Letterbox/구독상품"], player.LetterboxDocument.Count));
        player.Call("LetterboxRefresh");
        Assert.Equal(letters, player.LetterboxDocument.Count);
    }

    [Theory]
    [InlineData(9, 8)]
    [InlineData(9, 20)]
    [InlineData(0, 0)]
    [InlineData(-5, 23)]
    public void A_package_of_thirty_days_brings_thirty_gifts_at_whatever_hour_it_is_opened(long zone, long hour)
    {
        var player = new Player();
        player.UserDocument["LocalHours"] = zone;
        // The clock starts at midnight UTC, so this makes it the given hour of the local day. The
        // 24 keeps the step forward where the hour is smaller than the zone: for zone 9 and hour 8
        // it is 23 hours, which is 8 o'clock the next morning there.
        player.Now += (24 + hour - zone) * 3600;
        player.Call("CheckAutorecharge");
        Buy(player, "pack_daily", "t1");
        player.Call("LetterboxOpen", new ListObject { "t1" });
        Assert.Equal("500", player["User/보석"]);
        // The first comes at once, under the package's name.
        string first = player.LetterboxDocument.Keys.Single(IsGift);
        Assert.Equal("꾸러미", player.LetterboxDocument.Dictionary(first, true).String("타이틀", ""));
        for (int day = 0; day < 35; day++, player.Now += 86400)
        {
            // Day 0 had its refill before the purchase, and a second one on the same day would be
            // refused.
            if (day > 0) player.Call("CheckAutorecharge");
            // Whoever opens a gift and looks again finds no second one.
            for (int look = 0; look < 2; look++)
                player.Call("LetterboxOpen", new ListObject(player.LetterboxDocument.Keys.Where(IsGift)));
            // The package itself gave 500, and each gift adds 200: 700 on day 0 and 6,500 from day
            // 29 on. The last five days show that no thirty-first gift comes.
            Assert.Equal($"{500 + 200 * Math.Min(day + 1, 30)}", player["User/보석"]);
        }

        static bool IsGift(string id) => id.StartsWith("t1.", StringComparison.Ordinal);
    }

    [Fact]
    public void A_surprise_offer_is_open_for_a_day_and_counts_its_sales()
    {
        const string offer = "User/돌발상품팝업/성장";
        var player = new Player();
        player.Call("SetHiddenShop");
        // The four places hold the number of the offer, its sales, its deadline and its row; -1
        // means that none has been opened yet.
        Assert.Equal("""[-1,0,0,""]""", player[offer]);
        player.Call("SetEventShopOpen", new ListObject { 0L, "offer_grow0" });
        Assert.Equal($"""[0,0,{player.Now + 86400},"offer_grow0"]""", player[offer]);
        Buy(player, "offer_grow0", "t1");
        Assert.Equal($"""[0,1,{player.Now + 86400},"offer_grow0"]""", player[offer]);
        // The same number can't be opened twice, even with its day still running. The next number
        // replaces the offer, and its sales start again at 0.
        Assert.Equal("돌발 상점 버그.", player.Refusal("SetEventShopOpen", new ListObject { 0L, "offer_grow0" }));
        player.Call("SetEventShopOpen", new ListObject { 1L, "offer_grow1" });
        Assert.Equal($"""[1,0,{player.Now + 86400},"offer_grow1"]""", player[offer]);
    }

    [Fact]
    public void Only_the_first_purchase_of_a_row_brings_its_bonus()
    {
        var player = new Player();
        Buy(player, "gem_1000", "t1");
        Buy(player, "gem_1000", "t2");
        // The bonus is added at the end of the list as a second entry for jewels, not summed into
        // the first.
        Assert.Equal(("""["보석",1000,"마일리지",110,"보석",1000]""", """["보석",1000,"마일리지",110]"""),
            (player["Letterbox/t1/보상"], player["Letterbox/t2/보상"]));
    }

    [Fact]
    public void A_purchase_arrives_as_a_letter_with_mileage()
    {
        var player = new Player();
        Buy(player, "special_summon", "t1");
        Assert.Equal("""["소환석",150,"보석",2000,"마일리지",1100]""", player["Letterbox/t1/보상"]);
        // An id that was just opened and one that doesn't exist are passed over without a refusal,
        // and the goods are paid only once.
        player.Call("LetterboxOpen", new ListObject { "t1", "t1", "none" });
        Assert.Equal(("150", "2000", "1100", "null"),
            (player["User/소환석"], player["User/보석"], player["User/마일리지"], player["Letterbox/t1"]));
        Assert.Equal("상점 현금 비용이 부족합니다.", player.Refusal("InAppFreeorGoods", "special_summon"));
        player.UserDocument["보석"] = 199L;
        Assert.Equal("상점 보석 비용이 부족합니다.", player.Refusal("InAppFreeorGoods", "use_key"));
    }

    [Fact]
    public void Pocket_money_comes_each_Monday_up_to_a_limit_and_no_clock_brings_it_twice()
    {
        const long week = 7 * BlackboardNet.DaySeconds;
        var player = new Player();
        Assert.Equal(3300, Left(player));
        player.Call("CheckAutorecharge");
        // The clock starts on a Monday at midnight UTC, when it is already 9 o'clock in Korea, so
        // the next Korean Monday begins nine hours less than a week later.
        player.Now += week - 9 * 3600 - 1; // the last second of Sunday in Korea
        Assert.Equal(3300, Left(player));
        player.Now++;
        // Each Monday brings 11,000. Six more would make 3,300 + 66,000 = 69,300, but the sum
        // stops at 66,000.
        Assert.Equal(14300, Left(player));
        Buy(player, "special_summon", "t1", PocketMoney.Store);
        Assert.Equal(3300, Left(player));
        player.Now += 6 * week;
        Assert.Equal(66000, Left(player));

        Buy(player, "gem_70000", "t2", PocketMoney.Store);
        Assert.Equal(11000, Left(player));
        // What was paid for is handed over, however little is left.
        Buy(player, "gem_38000", "t5", PocketMoney.Store);
        Assert.Equal(0, Left(player));
        // Weeks that were already paid are not paid again when the clock goes back and returns,
        // even with a purchase in between. Only a week later than any seen before brings money.
        player.Now -= 6 * week;
        Assert.Equal(0, Left(player));
        Buy(player, "gem_1000", "t3", PocketMoney.Store);
        player.Now += 6 * week;
        Assert.Equal(0, Left(player));
        player.Now += week;
        // This purchase is from another store and takes nothing from the pocket money.
        Buy(player, "gem_1000", "t4");
        Assert.Equal(11000, Left(player));

        // Left expects Korean time, nine hours ahead of player.Now, for weeks to turn at midnight
        // there.
        static long Left(Player player) =>
            PocketMoney.Left(player.UserDocument, player.Table("Manager"), player.Now + 9 * 3600);
    }

    [Fact]
    public void Free_rows_are_given_once_and_advert_rows_once_more_than_their_limit()
    {
        var player = new Player();
        player.Call("InAppFreeorGoods", "gem_free");
        player.Call("InAppFreeorGoods", "gem_free");
        Assert.Equal("Shop gem_free 갯수가 초가됨 2/2", player.Refusal("InAppFreeorGoods", "gem_free"));
        player.Call("ShopPurchasesFree", 0x20u);
        Assert.Equal("130", player["User/보석"]);
        Assert.Equal("이미 받은 무료 상품입니다.", player.Refusal("ShopPurchasesFree", 0x20u));
        // Refused in the same words, although this test never asked for this bit before.
        Assert.Equal("이미 받은 무료 상품입니다.", player.Refusal("ShopPurchasesFree", 2u));
    }

    [Fact]
    public void Speed_tickets_skip_a_little_more_time_than_jewels_for_the_same_price()
    {
        DictionaryReader shop = new Player().Table("Shop"), seconds = new Player().Table("Manager");
        double jewel = seconds.Long("보석가속시간", 0), ticket = seconds.Long("타켓가속시간", 0);
        Assert.InRange(ticket * Bought("use_ticket") / jewel, 1.1, 1.5);
        // Both sides are seconds for one unit of the same price: jewels in the line above, mileage
        // here. A missing entry counts as 0 and leads to zero, infinity or no number, each of
        // which is out of range.
        Assert.InRange(ticket * Bought("mile_ticket") / (jewel * Bought("mile_gem")), 1.1, 1.5);

        // Goods for one unit of the price. Without the cast the division would be between whole
        // numbers and drop the fraction.
        double Bought(string row) =>
            (double)shop.Dictionary(row).List("보상").Long(1, 0) / shop.Dictionary(row).List("구입비용").Long(1, 0);
    }

    [Fact]
    public void An_advert_pays_only_when_it_was_started()
    {
        var player = new Player();
        player.UserDocument["던전열쇠A_광고"] = 1L;
        Assert.StartsWith(" 광고 비정상 시청!!!", player.Refusal("AdsDungeonKey", "던전열쇠A"));
        // The first call starts the advert, and the second, 30 seconds later, ends it and names
        // what it was for. Only then does the key rule pay, and it uses up the one view that was
        // left.
        player.Call("Advertising");
        player.Now += 30;
        player.Call("Advertising", "던전열쇠");
        player.Call("AdsDungeonKey", "던전열쇠A");
        Assert.Equal(("4", "0"), (player["User/던전열쇠A"], player["User/던전열쇠A_광고"]));

        player.UserDocument["버프"] = new DictionaryObject { ["공격력"] = player.Now + 600 };
        player.UserDocument["기록"] = new DictionaryObject { ["마스크"] = 0x4000000u };
        player.Call("SetApplyBuffs", "공격력");
        // The buff still had 600 seconds, and the 1,800 are added to those, not to the present
        // time. The bit in the mask is used up.
        Assert.Equal(($"{player.Now + 600 + 1800}", "\"$0x:00000000\""),
            (player["User/버프/공격력"], player["User/기록/마스크"]));
    }

    [Fact]
    public void Chests_are_opened_for_goods_and_rise_one_level_at_a_time()
    {
        var player = new Player();
        player.UserDocument["보물상자"] = 7L;
        player.UserDocument["보물상자_경험치"] = 300L;
        // One call opens all seven chests, so the next finds none, although the result has only
        // five entries.
        Assert.Equal(5, ((ListObject)player.Call("ChestBoxOpen", true)!).Count);
        Assert.Equal("보물상자 0개입니다", player.Refusal("ChestBoxOpen", true));
        player.Call("ChestLevelUp", 3L);
        // Three steps at 20 each leave 240 of 300 and start a wait of 60 seconds.
        Assert.Equal(("240", $"{player.Now + 60}"), (player["User/보물상자_경험치"], player["User/보물상자_시간"]));
        // Refused for want of experience although 240 are left: during the wait no further step is
        // taken. The same words meet a player at the last level, below.
        Assert.Equal("보물상자_경험치 부족!!", player.Refusal("ChestLevelUp", 1L));
        Assert.Equal("보물상자_시간 에러입니다!!!", player.Refusal("ChestLevelConfirm"));
        player.Now += 60;
        player.Call("ChestLevelConfirm");
        Assert.Equal("1", player["User/보물상자_LV"]);

        player.UserDocument["보물상자_LV"] =
            (long)player.Table("SideGames").Dictionary("보물상자").List("레벨테이블").Count;
        Assert.Equal("보물상자_경험치 부족!!", player.Refusal("ChestLevelUp", 1L));
    }

    [Fact]
    public void Some_of_the_runs_while_away_find_a_chest()
    {
        var player = new Player();
        player.UserDocument.Dictionary("스테이지", true)["오픈"] = "00000105";
        player.UserDocument.Dictionary("오프라인", true)["시간"] = 28800L;
        player.Call("OfflineRewards");
        // 28,800 seconds are 240 runs. The finds are random, so only a wide range can be checked.
        Assert.InRange(player.UserDocument.Long("보물상자"), 1, 100);
    }

    [Fact]
    public void Time_away_pays_clears_up_to_the_longest_time()
    {
        var player = new Player();
        player.UserDocument.Dictionary("오프라인", true)!["시간"] = 1_000_000L;
        // The rule returns the whole time away but pays for 28,800 seconds at most: 240 runs of 15
        // gold. The time is then used up, so the second call returns 0.
        Assert.Equal(1_000_000L, player.Call("OfflineRewards"));
        Assert.Equal($"{28800 / 120 * 15}", player["User/골드"]);
        // Of 240 runs only some have found gear.
        long found = player.UserDocument.Dictionary("인벤토리", true).Values
            .Sum(part => ((ListObject)part!).List(0, true).Long(0));
        Assert.InRange(found, 5, 120);
        Assert.Equal(0L, player.Call("OfflineRewards"));

        // Two adverts are left, and 3,600 seconds must pass between them. At 3,599 the rule
        // refuses and names the second from which it will pass.
        player.UserDocument["오프라인"] = new DictionaryObject { ["광고보기"] = 2L, ["광고시청"] = player.Now - 3599, ["시간"] = 0L };
        Assert.Equal($"{player.Now + 1} /{player.Now}오프라인 광고 보상 오류", player.Refusal("OfflineAds"));
        player.Now++;
        Assert.Equal(3600L, player.Call("OfflineAds"));
        // One advert pays for 3,600 seconds more, 30 runs of 15 gold on top of the first 3,600
        // gold.
        Assert.Equal($"{(28800 + 3600) / 120 * 15}", player["User/골드"]);
        Assert.EndsWith("오프라인 광고 보상 오류", player.Refusal("OfflineAds"));
        player.Now += 3600;
        player.Call("OfflineAds");
        player.Now += 3600;
        Assert.Equal("광고 획수 부족", player.Refusal("OfflineAds"));
    }

    /// <summary>
    /// The transaction becomes the id of the letter. Unless the store is PocketMoney.Store, the
    /// purchase leaves the pocket money as it is.
    /// </summary>
    private static void Buy(Player player, string row, string transaction, string store = "Other") =>
        player.Call("InApp",
            new DictionaryObject
            {
                ["ID"] = row,
                ["transactionID"] = transaction,
                ["타이틀"] = "꾸러미",
                ["설명"] = "",
                ["Store"] = store,
            });
}
