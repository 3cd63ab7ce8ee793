/*
 * Answers the calls that sell shop rows, listed in All by name. InAppPurchase notes the chosen
 * row, and InApp books a confirmed purchase and sends its goods by letter. InAppFreeorGoods takes
 * its price in goods, or nothing for an advert, and pays at once. Both booking rules look the row
 * up through Row and leave counts and limits to Purchase.InAppProcess, while ShopPurchasesFree
 * marks a bit for each free item instead.
 */
namespace Brix.Server;

/// <summary>Shop rows bought with money, goods or an advert, and the free daily ones.</summary>
internal static class ShopRules
{
    private const long HalfYear = 180 * BlackboardNet.DaySeconds;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("InAppPurchase", InAppPurchase),
        ("InApp", InApp),
        ("InAppFreeorGoods", InAppFreeorGoods),
        ("ShopPurchasesFree", ShopPurchasesFree),
    ];

    private static object? InAppPurchase(ISocket socket)
    {
        socket.User.Set("결제", socket.Packet<string>());
        return null;
    }

    /// <summary>Books a purchase that the store confirmed. Its goods lie in a letter.</summary>
    private static object? InApp(ISocket socket)
    {
        DictionaryObject request = socket.Packet<DictionaryObject>();
        string id = request.String("ID", "")!, transaction = request.String("transactionID", "")!;
        Hack.Check(transaction.Length > 0, id + " 결제 번호가 없습니다.");
        socket.User.Set("결제", "");
        // The transaction number is also the key of the archive record written below, so a
        // purchase reported again stops here.
        Hack.Check(!socket.ArchiveExists(transaction, "Inapp"), $"{id}:{transaction} 가 이미 기록되어있습니다!!");
        DictionaryReader row = Row(socket, id);
        // Has to come before InAppProcess: the first-purchase extra needs a recorded count of 0,
        // which InAppProcess raises.
        ListObject goods = Purchase.ShopItemRewards(socket.User, id, row);
        // Lifetime 0 gives the letter no end time, so a full mailbox can't evict paid goods.
        socket.AddLetter(transaction, request.String("타이틀", "")!, request.String("설명", "")!, 0, goods);
        var record = new DictionaryObject
        {
            ["ShopID"] = id,
            ["Store"] = request.String("Store", ""),
            ["orderId"] = transaction,
        };
        socket.Archive(transaction, "Inapp", Json.Serialize(record), HalfYear, false);
        Purchase.InAppProcess(socket, id);
        if (request.String("Store", "") == PocketMoney.Store)
            PocketMoney.Spend(socket, row.List("구입비용").Long(1, 0));
        return id;
    }

    private static object? InAppFreeorGoods(ISocket socket)
    {
        string id = socket.Packet<string>();
        DictionaryReader row = Row(socket, id);
        ListReader cost = row.List("구입비용");
        string good = cost.String(0, "")!;
        Hack.Check(good != "현금", "상점 " + good + " 비용이 부족합니다.");
        if (good != "광고")
        {
            long held = socket.User.Long(good, 0), price = cost.Long(1, 0);
            Hack.Check(held >= price, "상점 " + good + " 비용이 부족합니다.");
            socket.User.Set(good, held - price);
        }
        socket.User.AddGoods(row.List("보상"));
        Purchase.InAppProcess(socket, id);
        return null;
    }

    private static object? ShopPurchasesFree(ISocket socket)
    {
        uint flag = socket.Packet<uint>();
        // The free and the advert flag lead to the same goods but are separate flags, so each is
        // checked and marked by itself. Any other value gives an empty name, which the check
        // refuses.
        string row = (BlackboardNet.UserMask)flag switch
        {
            BlackboardNet.UserMask.무료일일퀘스트 or BlackboardNet.UserMask.광고일일퀘스트 => "무료일일퀘스트",
            BlackboardNet.UserMask.무료일일보석 or BlackboardNet.UserMask.광고일일보석 => "무료일일보석",
            _ => "",
        };
        Hack.Check(row.Length > 0 && !socket.User.HasMask((BlackboardNet.UserMask)flag), "이미 받은 무료 상품입니다.");
        socket.User.AddGoods(socket.Table("Shop").Dictionary(row).Dictionary("User"));
        // AddObject takes only a uint and adds its bits to those held, so earlier marks stay.
        socket.User.Dictionary("기록", true).AddObject("마스크", flag, false);
        return null;
    }

    /// <summary>
    /// An id without a cost list is refused before any goods are given or taken.
    /// </summary>
    private static DictionaryReader Row(ISocket socket, string id)
    {
        DictionaryReader row = socket.Table("Shop").Dictionary(id);
        Hack.Check(row.List("구입비용").IsValid, "상점에 없는 상품입니다: " + id);
        return row;
    }
}
