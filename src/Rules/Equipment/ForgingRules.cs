/*
 * Raises the forging level of one item through a single rule. The item needs 재련 steps in the
 * Inventory table and a held copy, and the price in copies comes from 장비재련 in the Manager table.
 * All checks stand before the first write.
 */
namespace Brix.Server;

/// <summary>Forging: copies of an item raise it, and some levels add an option to it.</summary>
internal static class ForgingRules
{
    private const int Copies = 0, Level = 2, Options = 3;

    public static IEnumerable<(string Name, Rule Rule)> All => [("SetForgingLvelUp", SetForgingLvelUp)];

    private static object? SetForgingLvelUp(ISocket socket)
    {
        string item = socket.Packet<string>();
        DictionaryReader steps = socket.Table("Inventory").Dictionary(item).Dictionary("재련");
        Hack.Check(steps.Count > 0, "재련 불가능한 장비입니다.");
        int id = BlackboardNet.ParseID(item);
        Hack.Check(BlackboardNet.InventoryItemCount(socket.User, id) > 0, "장비 재련 불가능");

        ListTracer entry = socket.User.GetInventoryItem(id);
        ListReader costs = socket.Table("Manager").List("장비재련");
        int level = entry.Int(Level, 0);
        long copies = entry.Long(Copies, 0);
        // The cost at place n pays for going from level n to n + 1, so the length of the list is
        // the highest level.
        Hack.Check(level < costs.Count && copies >= costs.Long(level, 0), "장비 재련 불가능");
        entry.Set(Copies, copies - costs.Long(level, 0));
        entry.Set(Level, level + 1L);
        // Options are looked up under the level just reached: going from 2 to 3 reads "3".
        foreach (object? option in steps.List(BlackboardNet.Decimal(level + 1))) entry.List(Options, true).Add(option);
        return null;
    }
}
