/*
 * Changes the equipment in the player's inventory, where an entry keeps its level at place 1. Item
 * names pass through Parse, which requires a row in the Inventory table, and Level then tells
 * whether the player has ever had the item. ItemLevelUp and ItemDisassembly are counterparts: both
 * read 장비_강화석 and EnhanceConsumItems per level, one to charge and the other to refund, so a change
 * to the cost of a level must reach both. ItemSynthesis and ItemBatchSynthesis share Merge, which
 * turns copies of one ID into the ID after it.
 */
namespace Brix.Server;

/// <summary>Weapons, shields and cloaks: worn, enhanced, reset and merged into the next tier.</summary>
internal static class ItemRules
{
    private const int Copies = 5;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("ItemEquipment", ItemEquipment),
        ("ItemLevelUp", ItemLevelUp),
        ("ItemDisassembly", ItemDisassembly),
        ("ItemSynthesis", ItemSynthesis),
        ("ItemBatchSynthesis", ItemBatchSynthesis),
    ];

    private static object? ItemEquipment(ISocket socket)
    {
        string item = socket.Packet<string>();
        int id = Parse(socket, item);
        // Ownership is judged by level, not by copies, so an item with no copies left can still be
        // worn.
        Hack.Check(IsWorn(BlackboardNet.ItemPart(id)) && Level(socket, id) >= 0, "소유하지 않은 아이템 " + item + " 를 장착하려 함!");
        socket.User.List("장착", true).Set(BlackboardNet.ItemPart(id), item);
        return null;
    }

    /// <summary>Takes up to so many levels for stones, or a single one that also takes copies of items.</summary>
    private static object? ItemLevelUp(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string item = request.String(0, "")!;
        int id = Parse(socket, item), level = Level(socket, id);
        Hack.Check(level >= 0, item + " 소유하지 않은 아이템!");
        DictionaryReader manager = socket.Table("Manager");
        ListReader stones = socket.Table("Inventory").Dictionary(item).List("장비_강화석");
        long wanted = request.Long(1, 0), held = socket.User.Long("장비_강화석", 0), spent = 0;

        // A level that needs copies is taken alone, whatever number was asked for. If copies or
        // stones are short, nothing is spent and the same level is written back below.
        if (level < stones.Count && BlackboardNet.EnhanceConsumItems(manager, id, level) is { } copies)
        {
            if (copies.All(copy => BlackboardNet.InventoryItemCount(socket.User, copy.ID) >= copy.Count)
                && held >= stones.Long(level, 0))
            {
                foreach ((int copy, int count) in copies) socket.User.AddInventoryItem(copy, -count);
                // The cost is read at the old level before it goes up: from level 4 this takes the
                // cost at place 4 and leaves level 5.
                spent = stones.Long(level++, 0);
            }
        }
        else
        {
            // Stops at the number asked for, at the end of the stone list, or in front of the
            // first level that needs copies, which takes a request of its own.
            for (long i = 0;
                i < wanted && level < stones.Count && BlackboardNet.EnhanceConsumItems(manager, id, level) is null;
                i++)
            {
                // Compares the running total with the stones held. With 25 stones and costs of 10,
                // 12 and 15, two levels are taken for 22.
                if (held < spent + stones.Long(level, 0)) break;
                spent += stones.Long(level++, 0);
            }
        }
        socket.User.GetInventoryItem(id).Set(1, (long)level);
        socket.User.AddGood("장비_강화석", -spent);
        return null;
    }

    /// <summary>Gives back the stones and copies of every level, then takes the price of the reset.</summary>
    private static object? ItemDisassembly(ISocket socket)
    {
        string item = socket.Packet<string>();
        int id = Parse(socket, item), level = Level(socket, id);
        Hack.Check(level >= 0, item + " 소유하지 않은 아이템!");
        DictionaryReader manager = socket.Table("Manager");
        ListReader stones = socket.Table("Inventory").Dictionary(item).List("장비_강화석");
        DictionaryTracer user = socket.User;
        // The price comes off before the refund below, so it is charged against what the player
        // held beforehand.
        user.AddGoods(BlackboardNet.DisassemblyPrice(manager, item), true);
        user.GetInventoryItem(id).Set(1, 0L);
        // Covers the places that were paid on the way up: level 3 gives back the costs at 0, 1 and
        // 2. The count runs on the local level, as the stored one is already 0.
        for (int i = 0; i < level; i++)
        {
            user.AddGood("장비_강화석", stones.Long(i, 0));
            foreach ((int copy, int count) in BlackboardNet.EnhanceConsumItems(manager, id, i) ?? [])
                user.AddInventoryItem(copy, count);
        }
        return null;
    }

    private static object? ItemSynthesis(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        int id = Parse(socket, request.String(0, "")!);
        long most = request.Long(1, 0);
        Hack.Check(most >= 0 && IsWorn(BlackboardNet.ItemPart(id)), "합성 개수 에러!!");
        // Merge makes the item with the next ID, which the last item of a part does not have
        // within its part.
        Hack.Check(
            id != BlackboardNet.LastInventoryItem(socket.Table("Inventory"), BlackboardNet.ItemPart(id)),
            "더 이상 합성할 수 없는 아이템!");
        // A request counts once for the mission however many items it made, unlike the batch,
        // which counts each item made.
        if (Merge(socket, id, most) > 0) socket.DailyMissionRecord("장비_합성", 1);
        return null;
    }

    /// <summary>Merges a whole part from its first item on, so that what is made can be merged again.</summary>
    private static object? ItemBatchSynthesis(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        long part = request.Long(0, -1), most = request.Long(1, 0), made = 0;
        Hack.Check(IsWorn(part) && most >= 0, "합성 개수 에러!!");
        ListTracer items = socket.User.Dictionary("인벤토리", true).List(BlackboardNet.Inventories[part], true);
        int last = BlackboardNet.ItemIndex(BlackboardNet.LastInventoryItem(socket.Table("Inventory"), (int)part));
        // The order must ascend, because the products of one item are material for the next: 25
        // copies of the first give 5 of the second, and those give 1 of the third. The last item
        // is left out, having nothing to become.
        for (int i = 0; i < items.Count && i < last; i++)
        {
            // Items with a level below 0 were never owned and are skipped. The limit holds for
            // each item separately, not for the whole batch.
            if (items.List(i, false).Long(1, -1) >= 0) made += Merge(socket, BlackboardNet.ItemID((int)part, i), most);
        }
        // The sum is a long and is capped to fit the int that the mission takes.
        socket.DailyMissionRecord("장비_합성", (int)Math.Min(made, int.MaxValue));
        return made > 0;
    }

    private static long Merge(ISocket socket, int id, long most)
    {
        // Whole division leaves the remainder in place: 13 copies make 2 and keep 3, or make 1 and
        // keep 8 if the limit is 1.
        long made = Math.Min(BlackboardNet.InventoryItemCount(socket.User, id) / Copies, most);
        socket.User.AddInventoryItem(id, -made * Copies);
        socket.User.AddInventoryItem(id + 1, made);
        return made;
    }

    /// <summary>Artifacts are neither worn nor merged.</summary>
    private static bool IsWorn(long part) => part is >= (int)EquipIndex.무기 and <= (int)EquipIndex.망토;

    private static int Parse(ISocket socket, string item)
    {
        Hack.Check(socket.Table("Inventory").ContainsKey(item), item + " 없는 아이템!");
        return BlackboardNet.ParseID(item);
    }

    /// <summary>The item's level, −1 for one the player never had.</summary>
    private static int Level(ISocket socket, int id) =>
        ((DictionaryReader)socket.User).Dictionary("인벤토리")
            .List(BlackboardNet.InventoryString(id)).List(BlackboardNet.ItemIndex(id)).Int(1, -1);
}
