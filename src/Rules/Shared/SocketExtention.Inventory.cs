namespace Brix.Server;

public static partial class SocketExtention
{
    private const long NeverOwned = -1;

    /// <summary>
    /// Changes the count of an item in one part's list. Items skipped on the way are marked as never owned.
    /// </summary>
    public static void AddItem(this ListTracer items, int index, long amount)
    {
        while (items.Count < index) Write(items.List(items.Count, true), 0, NeverOwned);
        ListTracer item = items.List(index, true);
        long count = item.Long(0, 0) + amount;
        Hack.Check(count >= 0, $"{BlackboardNet.Decimal(index)} 수량부족!!");
        Write(item, count, Math.Max(0, item.Long(1, 0)));

        static void Write(ListTracer item, long count, long level)
        {
            item.Set(0, count);
            item.Set(1, level);
        }
    }

    public static void AddInventory(this DictionaryTracer inventory, int id, long amount)
    {
        if (amount != 0)
            inventory.List(BlackboardNet.InventoryString(id), true).AddItem(BlackboardNet.ItemIndex(id), amount);
    }

    public static void AddInventoryItem(this DictionaryTracer user, int id, long amount)
    {
        if (amount != 0) user.Dictionary("인벤토리", true).AddInventory(id, amount);
    }

    public static void AddInventoryIndex(this DictionaryTracer user, int part, int index, long amount) =>
        user.AddInventoryItem(BlackboardNet.ItemID(part, index), amount);

    /// <summary>The entry [count, level, ...] of an item, made when missing.</summary>
    public static ListTracer GetInventoryItem(this DictionaryTracer user, int id) =>
        user.Dictionary("인벤토리", true).List(BlackboardNet.InventoryString(id), true)
            .List(BlackboardNet.ItemIndex(id), true);
}
