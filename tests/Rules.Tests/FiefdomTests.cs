/*
 * Checks the buildings of a fiefdom: upgrades, the farm, the training ground and the two stores.
 * Timed work takes a pair of requests, one that pays and starts it and one that collects it, and
 * the tests move player.Now between them instead of waiting. Requests sent too early, twice or
 * past a limit are expected to be refused with a given message. Every test starts from a document
 * with a single building at a chosen level.
 */
namespace Brix.Server.Tests;

public class FiefdomTests
{
    [Fact]
    public void A_building_is_paid_takes_its_time_and_rises_once()
    {
        Player player = With("왕궁", 0);
        player.UserDocument["골드"] = 800L;
        player.UserDocument["재료"] = 30L;
        player.Call("FiefdomUpgrade", "왕궁");
        // The upgrade takes 300 gold and 20 materials at once. The time stored is the moment of
        // completion, 20 seconds from now, not a duration.
        Assert.Equal(("500", "10", $"{player.Now + 20}"),
            (player["User/골드"], player["User/재료"], player["User/영지/왕궁/소요시간"]));
        Assert.Equal("영지 왕궁 업그레이드 실패", player.Refusal("FiefdomUpgrade", "왕궁"));
        Assert.Equal("영지 왕궁 레벨업 실패", player.Refusal("FiefdomLevelUp", "왕궁"));
        player.Now += 20;
        player.Call("FiefdomLevelUp", "왕궁");
        // Collecting the level sets the time back to 0, which is why a second collection straight
        // afterwards is refused.
        Assert.Equal("""{"LV":1,"소요시간":0}""", player["User/영지/왕궁"]);
        Assert.Equal("영지 왕궁 레벨업 실패", player.Refusal("FiefdomLevelUp", "왕궁"));
        Assert.Equal("영지 왕궁 업그레이드 실패", player.Refusal("FiefdomUpgrade", "왕궁"));
    }

    [Theory]
    [InlineData("왕궁", 10, "영지 조건 달성 실패 왕궁 업그레이드 실패")]
    [InlineData("농장", 30, "농장 레벨 초과")]
    [InlineData("없음", 1, "영지 없음 업그레이드 실패")]
    public void A_step_needs_its_condition_and_a_level_to_reach(string building, long level, string message)
    {
        Player player = With(building, level);
        // Far more than enough of both currencies, so that a refusal can't come from the price.
        player.UserDocument["골드"] = player.UserDocument["재료"] = 1_000_000_000L;
        Assert.Equal(message, player.Refusal("FiefdomUpgrade", building));
    }

    [Fact]
    public void The_farm_enhances_so_often_a_grade()
    {
        Player player = With("농장", 11);
        player.UserDocument["재료"] = 100_000L;
        // A new player may already have recharges, so the test compares the gain and not an
        // absolute number.
        long recharge = player.UserDocument.Dictionary("매치3", false)!.Long("이동횟수충전", 0);
        for (int i = 0; i < 10; i++)
        {
            player.Call("FiefdomFarm");
            // While a round runs, neither a new start nor an early finish is accepted, and both
            // give the same message. Each finished round, after 1800 seconds, adds one recharge.
            Assert.Equal("농장횟수 완료가 되야함", player.Refusal("FiefdomFarm"));
            Assert.Equal("농장횟수 완료가 되야함", player.Refusal("FiefdomFarmFinish"));
            player.Now += 1800;
            player.Call("FiefdomFarmFinish");
        }
        Assert.Equal($"{recharge + 10}", player["User/매치3/이동횟수충전"]);
        Assert.Equal("농장횟수 초과", player.Refusal("FiefdomFarm"));
        Assert.Equal("농장횟수 완료가 되야함", player.Refusal("FiefdomFarmFinish"));
    }

    [Fact]
    public void Trainings_pay_after_their_time_and_stop_at_the_daily_limit()
    {
        Player player = With("훈련소", 10);
        player.UserDocument["골드"] = 10_000L;
        for (int i = 0; i < 3; i++)
        {
            player.Call("FiefdomTraining");
            Assert.Equal("훈련 시간이 남아있는 버그", player.Refusal("FiefdomTrainingFinish"));
            player.Now += 600;
            player.Call("FiefdomTrainingFinish");
        }
        // Each training costs 3000 gold and pays 300 experience: 10000 - 3 * 3000 = 1000 and 3 *
        // 300 = 900. The gold left wouldn't pay for a fourth, yet the refusal names the count, so
        // the limit is reported before the price.
        Assert.Equal(("1000", "900"), (player["User/골드"], player["User/동료경험치"]));
        Assert.Equal("훈련소 0횟수", player.Refusal("FiefdomTraining"));
    }

    [Fact]
    public void Stores_sell_up_to_the_daily_limit_and_put_boosters_on_the_board()
    {
        Player player = With("대장간", 1);
        player.UserDocument["재료"] = 66L;
        // The position arrives as text. Two purchases at position 0 and one at position 1 cost 26
        // of the 66 materials, and the count kept for each position becomes [2,1].
        foreach (string position in (string[])["0", "0", "1"])
            player.Call("FiefdomBlacksmithStore", new ListObject { position, "대장간" });
        Assert.Equal(("3", "2"), (player["User/매치3/드릴"], player["User/매치3/폭탄"]));
        Assert.Equal(("40", "[2,1]"), (player["User/재료"], player["User/영지/대장간/구입횟수"]));
        Assert.Equal("잡화점 횟수 초과", player.Refusal("FiefdomBlacksmithStore", new ListObject { "0", "대장간" }));
        Assert.Equal("재료 재화 부족", player.Refusal("FiefdomBlacksmithStore", new ListObject { "2", "대장간" }));
        // One past the last product, a negative number, no number at all and a huge one must end
        // in the same refusal, not in an exception from the list or the parser.
        foreach (string position in (string[])["3", "-1", "x", "2000000000"])
        {
            Assert.Equal("없는 상품입니다.", player.Refusal("FiefdomBlacksmithStore", new ListObject { position, "대장간" }));
        }
    }

    [Theory]
    [InlineData("대장간")]
    [InlineData("잡화점")]
    public void A_store_that_has_sold_out_sells_again_on_the_next_local_day(string store)
    {
        Player player = With(store, 1);
        player.UserDocument["재료"] = 1000L;
        player.Call("CheckAutorecharge");
        // The limit comes from the game table, so the test holds for both stores whatever number
        // stands there.
        long limit = Data.Root.Dictionary("Fiefdom", false)!.Dictionary(store, false)!.List("기능", false)!
            .List(0, false)!.Dictionary(0, false)!.Long("구입횟수", 0);
        for (int day = 0; day < 2; day++)
        {
            for (int i = 0; i < limit; i++) player.Call("FiefdomBlacksmithStore", new ListObject { "0", store });
            Assert.Equal("잡화점 횟수 초과", player.Refusal("FiefdomBlacksmithStore", new ListObject { "0", store }));
            // Moving the clock alone isn't what the test relies on: CheckAutorecharge follows it,
            // and the second pass of the loop proves that the full limit can be bought again.
            player.Now += 86400;
            player.Call("CheckAutorecharge");
        }
    }

    /// <summary>
    /// Replaces the whole fiefdom with one building that has only its level. Completion times and
    /// purchase counts are absent, so the rules must cope with missing entries.
    /// </summary>
    private static Player With(string building, long level)
    {
        var player = new Player();
        player.UserDocument["영지"] = new DictionaryObject { [building] = new DictionaryObject { ["LV"] = level } };
        return player;
    }
}
