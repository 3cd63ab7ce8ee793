/*
 * Turns seconds into clears of the current stage. OfflineRewards pays the time saved under 오프라인
 * and sets it to 0; OfflineAds pays one fixed interval per advert, limited by a waiting time and a
 * stock of views. Both leave the sum to Pay, which hands out field goods, partner experience and
 * chests.
 */
namespace Brix.Server;

/// <summary>Pays time away as so many clears of the current stage, once on return or for an advert.</summary>
internal static class OfflineRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("OfflineRewards", OfflineRewards),
        ("OfflineAds", OfflineAds),
    ];

    /// <summary>
    /// Returns the full time away, though Pay may count less of it. Time beyond the limit is lost,
    /// since the whole of it is set to 0.
    /// </summary>
    private static object? OfflineRewards(ISocket socket)
    {
        DictionaryTracer offline = socket.User.Dictionary("오프라인", true);
        long seconds = offline.Long("시간", 0);
        Pay(socket, seconds);
        offline.Set("시간", 0L);
        socket.User.Set("에러복구", 0L);
        return seconds;
    }

    private static object? OfflineAds(ISocket socket)
    {
        DictionaryTracer offline = socket.User.Dictionary("오프라인", true);
        long interval = socket.Table("Manager").Dictionary("오프라인").Long("광고인터벌", 0),
            last = offline.Long("광고시청", 0), left = offline.Long("광고보기", 0);
        Hack.Check(socket.Epoch >= interval + last,
            $"{BlackboardNet.Decimal(interval + last)} /{BlackboardNet.Decimal(socket.Epoch)}오프라인 광고 보상 오류");
        Hack.Check(left > 0, "광고 획수 부족");
        offline.Set("광고보기", left - 1);
        offline.Set("광고시청", socket.Epoch);
        Pay(socket, interval);
        // last was read before 광고시청 was overwritten, so this is the time since the advert before.
        return socket.Epoch - last;
    }

    private static void Pay(ISocket socket, long seconds)
    {
        DictionaryReader field = socket.GetField(socket.User.Dictionary("스테이지", true).String("현재", "")!);
        DictionaryReader manager = socket.Table("Manager"), limits = manager.Dictionary("오프라인");
        // With 30 seconds per run, 1000 seconds away and a limit of 900, 30 runs are paid; a
        // remainder is dropped. Without any clear time there are 0 runs, which avoids dividing by
        // 0.
        long perRun = Math.Max(limits.Long("최소클리어시간", 0), field.Long("시간", 0));
        int runs = perRun == 0 ? 0 : (int)(Math.Min(seconds, limits.Long("최대보상시간", 0)) / perRun);
        socket.FieldReward(field, manager.Double("반복보상", 0), default, runs, false);
        FieldRun.AddPartnerExp(socket, field, runs, true, false);
        (long chests, long experience) = socket.OfflineChestBox(runs);
        socket.User.AddGood("보물상자", chests);
        socket.User.AddGood("보물상자_경험치", experience);
    }
}
