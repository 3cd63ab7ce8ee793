/*
 * Turns advert views into goods and timed buffs. Refill and Extend hold the shared work: the
 * entries in All and SetApplyBuffs choose the good, flag and advert name and hand over to them.
 * Buffs are stored under 버프 as end times in Unix seconds.
 */
namespace Brix.Server;

/// <summary>What adverts pay: keys, scrolls, timed buffs and speed. Who removed adverts gets it without one.</summary>
internal static class AdvertRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("Advertising", Advertising),
        ("AdsDungeonKey", socket => Refill(socket, "던전열쇠")),
        ("AdsQuestKey", socket => Refill(socket, "퀘스트스크롤")),
        ("SetApplyBuffs", SetApplyBuffs),
        ("SetGamePlaySpeed", socket => Extend(socket, "가속", BlackboardNet.UserMask.광고_제거_가속, "배속")),
        ("UpdateAdminBuff", UpdateAdminBuff),
    ];

    /// <summary>Without data an advert starts; with its key it was watched to the end.</summary>
    private static object? Advertising(ISocket socket)
    {
        DictionaryTracer advert = socket.User.Dictionary("광고", true);
        if (socket.Packet<object?>() is string key) advert.Set("ID", key);
        else advert.Set("시작", socket.Epoch);
        return null;
    }

    private static object? Refill(ISocket socket, string advert)
    {
        socket.WatchedAds(advert);
        string good = socket.Packet<string>(), left = good + "_광고";
        // The request names the good itself, so the prefix keeps it within the kind this advert
        // pays for.
        Hack.Check(good.StartsWith(advert, StringComparison.Ordinal), good + " 부족!!");
        // With adverts removed, the whole remaining allowance moves at once: 3 left in _광고 become
        // 3 of the good. Otherwise each call moves one.
        long count = socket.User.AdsRemove() ? socket.User.Long(left, 0) : 1;
        socket.User.AddGood(left, -count);
        socket.User.AddGood(good, count);
        return null;
    }

    private static object? SetApplyBuffs(ISocket socket)
    {
        string buff = socket.Packet<string>();
        // Other names fall to the gold flag, but Extend still refuses them unless Buffs has such a
        // row.
        return Extend(socket, buff, buff switch
        {
            "경험치" => BlackboardNet.UserMask.광고_제거_경험치,
            "공격력" => BlackboardNet.UserMask.광고_제거_공격력,
            "생명력" => BlackboardNet.UserMask.광고_제거_생명력,
            _ => BlackboardNet.UserMask.광고_제거_골드,
        }, buff);
    }

    private static object? Extend(ISocket socket, string buff, BlackboardNet.UserMask free, string advert)
    {
        DictionaryReader row = socket.Table("Buffs").Dictionary(buff);
        Hack.Check(row.IsValid, buff + " 없는 버프입니다.");
        DictionaryTracer buffs = socket.User.Dictionary("버프", true);
        // Adds to whichever is later, now or the stored end: at 1000 with 시간 600, an end of 1600
        // becomes 2200 and a lapsed 400 becomes 1600.
        buffs.Set(buff, Math.Max(socket.Epoch, buffs.Long(buff, 0)) + row.Long("시간", 0));
        if (socket.User.HasMask(free)) socket.User.Dictionary("기록", true).AddObject("마스크", (uint)free, true);
        else socket.WatchedAds(advert);
        return null;
    }

    private static object? UpdateAdminBuff(ISocket socket)
    {
        const long running = 1, over = 2;
        DictionaryTracer buff = socket.User.Dictionary("운영자_버프", true);
        if (!string.IsNullOrEmpty(buff.String("ID", "")))
            buff.Set("상태", socket.Epoch < buff.Long("종료", 0) ? running : over);
        return null;
    }
}
