/*
 * Runs the daily rollover for one player through the single rule CheckAutorecharge. The rule
 * requires the local day to differ from the one stored under 일일, and it stamps the current epoch
 * there right after the counters are refilled, so the next call on that day no longer meets the
 * check. The steps then work in turn on the same user record: daily mask bits, shop limits,
 * fiefdom counts, pocket money, day pass and subscriptions. Recharge is driven by slash-separated
 * paths from the Manager table, which Number resolves to values.
 */
namespace Brix.Server;

/// <summary>
/// What a new local day brings: full counters, free rows again, the day pass and letters of subscriptions.
/// </summary>
internal static class RechargeRules
{
    private const int ThirtyDays = 30;

    public static IEnumerable<(string Name, Rule Rule)> All => [("CheckAutorecharge", CheckAutorecharge)];

    private static object? CheckAutorecharge(ISocket socket)
    {
        DictionaryTracer refreshed = socket.User.Dictionary("데이터_갱신", true);
        Hack.Check(socket.IsLocalAnotherDay(refreshed.Long("일일", 0)), "자동충전 날짜에러!!");
        Recharge(socket);
        refreshed.Set("일일", socket.Epoch);
        DictionaryTracer records = socket.User.Dictionary("기록", true);
        // Writes only if at least one of the daily bits is set.
        if ((records.UInt("마스크", 0) & BlackboardNet.UserDayReset) != 0)
            records.AddObject("마스크", BlackboardNet.UserDayReset, true);
        ResetShop(socket);
        ResetFiefdom(socket.User.Dictionary("영지", true));
        PocketMoney.Open(socket);
        PassCheckAutorecharge(socket);
        Subscriptions.UpdateSubscriptionItem(socket);
        return null;
    }

    /// <summary>Raises counters to their cap and never lowers one. A cap may itself be a path.</summary>
    private static void Recharge(ISocket socket)
    {
        ListReader entries = socket.Table("Manager").List("자동충전");
        for (int i = 0; i < entries.Count; i++)
        {
            ListReader entry = entries.List(i);
            string[] target = entry.String(0, "")!.Split('/');
            // Needs "User" and at least one key after it. Entries with another root are skipped,
            // so only the player's own record is written.
            if (target is not ["User", _, ..]) continue;
            // Text in second place is a path whose present value becomes the cap. Otherwise the
            // entry holds the cap itself, 0 if there is none.
            long cap = entry.String(1, null) is { } path ? Number(socket, path.Split('/')) : entry.Long(1, 0);
            if (Number(socket, target) < cap)
                socket.User.DictionaryInChildren(1, target.Length - 2, target).Set(target[^1], cap);
        }
    }

    private static long Number(ISocket socket, string[] path)
    {
        DictionaryReader node = path[0] switch
        {
            "User" => socket.User,
            "Letterbox" => socket.Letterbox,
            _ => socket.Table(path[0]),
        };
        // Walks the keys between root and last, which is the one read. A path therefore needs two
        // parts or more, since the range 1..^1 throws on a single one.
        foreach (string key in path.AsSpan(1..^1)) node = node.Dictionary(key);
        return node.Long(path[^1], 0);
    }

    private static void ResetShop(ISocket socket)
    {
        DictionaryTracer records = socket.User.Dictionary("결제기록", true);
        foreach ((string id, object? value) in socket.Table("Shop"))
        {
            if (value is not DictionaryObject row || !records.ContainsKey(id)) continue;
            ListTracer record = records.List(id, true);
            string limit = row.String("구입제한", "")!;
            // Place 0 is cleared every day for 일일, but for 30일 only after 30 full days since the
            // time at place 1. The division drops the rest, so 29.9 days count as 29.
            if (limit == "일일"
                || limit == "30일" && (socket.Epoch - record.Long(1, 0)) / BlackboardNet.DaySeconds >= ThirtyDays)
                record.Set(0, 0L);
        }
    }

    private static void ResetFiefdom(DictionaryTracer fiefdom)
    {
        fiefdom.Dictionary("훈련소", true).Set("훈련횟수", 0L);
        foreach (string store in (string[])["잡화점", "대장간"])
        {
            ListTracer bought = fiefdom.Dictionary(store, true).List("구입횟수", true);
            for (int i = 0; i < bought.Count; i++) bought.Set(i, 0L);
        }
    }

    private static void PassCheckAutorecharge(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", false);
        DictionaryReader table = socket.Table("DayPass");
        DictionaryReader current = table.Dictionary(BlackboardNet.Decimal(pass.Long("ID", 0)));
        // A player without a day pass, or with an ID that has no row in the table, is left as he
        // is.
        if (!pass.IsValid || !current.IsValid) return;
        if (current.List("오픈").Long(1, 0) > socket.Epoch) DayPassRules.Advance(socket);
        else DayPassRules.Open(socket);
    }
}
