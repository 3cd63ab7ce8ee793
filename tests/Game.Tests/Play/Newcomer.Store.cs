using Brix;
using Brix.Server;
using static Play.SteppedGame;

namespace Game.Tests.Play;

// His pocket money. He buys what brings the most draws for it, and makes them at once.
internal sealed partial class Newcomer
{
    private static readonly Dictionary<string, string> shelves = new() { ["스페셜"] = "Special", ["재화"] = "Goods" };

    private bool SpendPocketMoney()
    {
        if (spending != Spending.PocketMoneyToo || !IsDue("Store", AfterFailure)) return false;
        long left = PocketMoney.Left(User, Tables.Of("Manager"), Web.Timer.ToLocalEpoch(Web.Timer.Epoch));
        DictionaryReader shop = Tables.Of("Shop");
        foreach (string id in shop.Keys.Where(id => PriceOf(id) <= left && Worth(id) > 0)
            .OrderByDescending(id => Worth(id) / PriceOf(id)))
        {
            if (!fingers.Choose("Shop") || !fingers.Choose("Shop/" + shelves[shop.Dictionary(id).String("메인탭", "")!])
                || !fingers.Tap(id + "/Buy") || !fingers.WaitFor(() => fingers.Press(Live("StandIn/구매")), 3)) continue;
            diary.WriteLine($"Bought {id}, {left - PriceOf(id)} left");
            fingers.GoHome();
            if (fingers.Tap("Mailbox") && fingers.Choose("Mailbox/Special")) fingers.Tap("Mailbox/All");
            fingers.GoHome();
            lastShopping = 0;
            notBefore.Remove("Store");
            return true;
        }
        return false;

        double PriceOf(string id) => shop.Dictionary(id).List("구입비용").Long(1);
    }

    /// <summary>In jewels, with a hundred for a summon stone; nothing for what is sold out or on no shelf.</summary>
    private static double Worth(string id)
    {
        const int jewelsAStone = 100;
        DictionaryReader row = Tables.Of("Shop").Dictionary(id);
        long bought = User.Dictionary("결제기록").List(id).Long(0), limit = row.Long("구입횟수");
        if (row.List("구입비용").String(0, "") != "현금" || limit > 0 && bought >= limit
            || !shelves.ContainsKey(row.String("메인탭", "")!)) return 0;
        return In(row.List("보상")) + (bought == 0 ? In(row.List("최초보상")) : 0);

        static double In(ListReader goods) => Enumerable.Range(0, goods.Count / 2).Sum(pair =>
            goods.String(2 * pair, "") switch { "보석" => 1, "소환석" => jewelsAStone, _ => 0 } * goods.Long(2 * pair + 1));
    }
}
