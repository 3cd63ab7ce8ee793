using Brix.Server;

namespace Brix;

/// <summary>
/// A dot for each item of a part whose next level can be paid, in stones and in copies, and a second path for the one
/// that the hero wears. Until he wears any, all count, or nothing would lead to his first.
/// </summary>
public abstract class NotifyItemLvUp(EquipIndex part) : WatchingNotify
{
    private DataReference wornPath;

    /// <summary>Its "{Name}" is the item too. The way to the equipment listens to it alone.</summary>
    public DataReference WornTarget { get => wornPath; init => wornPath = value; }
    public string EquipName { get; } = part.ToString();

    protected override IEnumerable<string> Watched => ["User/인벤토리/" + EquipName, "User/장비_강화석", "User/장착"];

    protected override void Evaluate()
    {
        ListReader entries = Player.User.Dictionary("인벤토리").List(EquipName);
        string worn = Player.User.List("장착").String((int)part, "")!;
        for (int index = 0; index < entries.Count; index++)
        {
            int id = BlackboardNet.ItemID((int)part, index), level = entries.List(index).Int(1, -1);
            string key = BlackboardNet.IDToHex(id, cache: true);
            ListReader stones = Tables.Of("Inventory").Dictionary(key).List("장비_강화석");
            bool payable = level >= 0 && level < stones.Count
                && BlackboardNet.CheckPrice(Player.User,
                    BlackboardNet.ItemUpPrice(Tables.Of("Manager"), stones, id, level));
            Broadcast(key, payable);
            Broadcast(ref wornPath, key, payable && (worn == key || worn.Length == 0));
        }
    }
}

public sealed class NotifyInvenWeaponLvUp() : NotifyItemLvUp(EquipIndex.무기);

public sealed class NotifyInvenShieldsLvUp() : NotifyItemLvUp(EquipIndex.방패);

public sealed class NotifyInvenCloakLvUp() : NotifyItemLvUp(EquipIndex.망토);
