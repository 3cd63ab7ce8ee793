namespace Brix.Server;

/// <summary>What one purchase of a shop row gives, and how it is counted against the row's limit.</summary>
public static class Purchase
{
    private const string DayPass = "패스_일일";

    public static ListObject ShopItemRewards(DictionaryReader user, string id, DictionaryReader row)
    {
        ListReader cost = row.List("구입비용");
        ListObject goods = [.. row.List("보상").ToArray()];
        if (cost.String(0, "") == "현금")
        {
            goods.Add("마일리지");
            goods.Add(cost.Long(1, 0) / 10);
        }
        int pass = goods.FindIndex(good => good is DayPass);
        if (pass >= 0) goods[pass + 1] = 1u << (int)(user.Dictionary("일일패스").Long("ID", 0) & 31);
        if (GivesMore(user, id, row)) goods.AddRange(row.List("최초보상").ToArray());
        if (row.List("일일보상").Count > 0)
        {
            goods.Add("구독");
            goods.Add(id);
        }
        return goods;
    }

    /// <summary>Whether the next purchase is the first, and the row has something extra for that.</summary>
    public static bool GivesMore(DictionaryReader user, string id, DictionaryReader row) =>
        row.List("최초보상").Count > 0 && user.Dictionary("결제기록").List(id).Long(0, 0) == 0;

    public static void InAppProcess(ISocket socket, string id)
    {
        DictionaryReader row = socket.Table("Shop").Dictionary(id);
        socket.User.Set("결제", id);
        if (row.String("메인탭", "") == "이벤트") CountOffer(socket.User, id, row);
        else CountRow(socket, id, row);
    }

    private static void CountOffer(DictionaryTracer user, string id, DictionaryReader row)
    {
        ListTracer offer = user.Dictionary("돌발상품팝업", true).List(row.String("그룹", "")!, true);
        long index = row.Long("Index", 0);
        long count = offer.Long(0, -1) == index ? offer.Long(1, 0) + 1 : 1;
        offer.Set(0, index);
        offer.Set(1, count);
        offer.Set(3, id);
    }

    /// <summary>A row paid with adverts gives its first one free, so it sells one more than its limit.</summary>
    private static void CountRow(ISocket socket, string id, DictionaryReader row)
    {
        ListTracer record = socket.User.Dictionary("결제기록", true).List(id, true);
        long bought = record.Long(0, 0), limit = row.Long("구입횟수", 0);
        if (limit > 0 && row.List("구입비용").String(0, "") == "광고") limit++;
        Hack.Check(limit == 0 || bought < limit,
            $"Shop {id} 갯수가 초가됨 {BlackboardNet.Decimal(bought)}/{BlackboardNet.Decimal(limit)}");
        record.Set(0, bought + 1);
        record.Set(1, socket.Epoch);
    }
}
