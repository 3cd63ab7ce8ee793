using Brix.Server;

namespace Brix;

/// <summary>
/// Lights while enough copies of one of a part's items are held to merge them. The last item has no next one.
/// </summary>
public abstract class NotifySynthesis(EquipIndex part) : WatchingNotify
{
    public string EquipName { get; } = part.ToString();

    protected override IEnumerable<string> Watched => ["User/인벤토리/" + EquipName];

    protected override void Evaluate()
    {
        ListReader entries = Player.User.Dictionary("인벤토리").List(EquipName);
        int last = BlackboardNet.ItemIndex(BlackboardNet.LastInventoryItem(Tables.Of("Inventory"), (int)part));
        BroadcastAnew(Enumerable.Range(0, Math.Min(entries.Count, last))
            .Any(index => entries.List(index).Long(0) >= BlackboardQ5.ItemSynthesis));
    }
}

public sealed class NotifyInvenWeapon() : NotifySynthesis(EquipIndex.무기);

public sealed class NotifyInvenShields() : NotifySynthesis(EquipIndex.방패);

public sealed class NotifyInvenCloak() : NotifySynthesis(EquipIndex.망토);
