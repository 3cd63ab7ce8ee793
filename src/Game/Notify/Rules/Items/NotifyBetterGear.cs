using Brix.Q5;
using Brix.Server;

namespace Brix;

/// <summary>
/// Lights while the player has an item of a part that gives more of all that the worn one gives. Who wears another by
/// his own choice isn't told to change it.
/// </summary>
public sealed class NotifyBetterGear(EquipIndex part) : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/인벤토리/" + part, "User/장착"];

    protected override void Evaluate()
    {
        int best = Inventory.Instance.FindBestEquipment((int)part);
        int worn = BlackboardNet.HexToID(Player.User.List("장착").String((int)part, ""), -1);
        Broadcast(best >= 0 && best != worn && (worn < 0 || StatsOf(best).Exceeds(StatsOf(worn))));
    }

    private static Inventory.ItemProperties StatsOf(int id) =>
        new(Inventory.Instance.Table[id], id, Player.InventoryEntry(id).Int(1));
}
