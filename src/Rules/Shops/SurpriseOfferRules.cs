/*
 * Keeps each group's offer in the user's 돌발상품팝업 as a list of row index, purchases, end time and
 * row id. SetHiddenShop fills the groups and SetEventShopOpen starts an offer, both through Write;
 * Purchase.CountOffer later raises the purchases in the same list. A group has a single slot, so
 * writing another of its rows replaces the one before.
 */
namespace Brix.Server;

/// <summary>Limited-time offers: one per group, open for a day.</summary>
internal static class SurpriseOfferRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetHiddenShop", SetHiddenShop),
        ("SetEventShopOpen", SetEventShopOpen),
    ];

    /// <summary>Prepares every group, taking over what an older version stored as a list of end times.</summary>
    private static object? SetHiddenShop(ISocket socket)
    {
        DictionaryReader shop = socket.Table("Shop");
        string[] rows =
        [
            .. shop.Where(entry => entry.Value is DictionaryObject row && row.String("메인탭", "") == "이벤트")
                .Select(entry => entry.Key),
        ];
        ListReader ends = ((DictionaryReader)socket.User).List("상품팝업");
        if (ends.Count == 0)
        {
            foreach (string id in rows) Write(socket.User, shop.Dictionary(id), -1, 0, 0, "");
            return null;
        }
        // End times belong to event rows by position, so the shop table's order decides the match;
        // surplus entries on either side are ignored.
        for (int i = 0; i < Math.Min(ends.Count, rows.Length); i++)
        {
            DictionaryReader row = shop.Dictionary(rows[i]);
            long end = ends.Long(i, 0),
                bought = ((DictionaryReader)socket.User).Dictionary("결제기록").List(rows[i]).Long(0, 0);
            // Skips rows without an end time and rows sold out while still running. At time 1000
            // with a limit of 2, an end of 1500 with 2 bought is skipped; with 1 bought, or an end
            // of 900, it is carried over.
            if (end <= 0 || end > socket.Epoch && bought == row.Long("구입횟수", 0)) continue;
            Write(socket.User, row, row.Long("Index", 0), bought, end, rows[i]);
        }
        return null;
    }

    private static object? SetEventShopOpen(ISocket socket)
    {
        string id = socket.Packet<ListObject>().String(1, "")!;
        DictionaryReader row = socket.Table("Shop").Dictionary(id);
        Hack.Check(row.String("메인탭", "") == "이벤트", "돌발 상점 버그.");
        ListTracer offer = socket.User.Dictionary("돌발상품팝업", true).List(row.String("그룹", "")!, true);
        long index = row.Long("Index", 0);
        // The default -1 keeps an empty slot from matching index 0. A slot that already holds this
        // row needs an end time of 0, so a running offer can't be prolonged.
        if (offer.Long(0, -1) == index) Hack.Check(Holds(row) && offer.Long(2, 0) == 0, "돌발 상점 버그.");
        Write(socket.User, row, index, 0, socket.Epoch + BlackboardNet.DaySeconds, id);
        return null;
    }

    private static bool Holds(DictionaryReader row) => row.Value("조건", null) switch
    {
        DataCondition condition => condition.True,
        ListReader conditions => BlackboardNet.Conditions(conditions),
        _ => true,
    };

    private static void Write(DictionaryTracer user, DictionaryReader row, long index, long bought, long end, string id)
    {
        ListTracer offer = user.Dictionary("돌발상품팝업", true).List(row.String("그룹", "")!, true);
        offer.SetRange(0, index, bought, end, id);
    }
}
