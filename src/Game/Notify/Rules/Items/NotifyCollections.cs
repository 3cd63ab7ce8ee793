using Brix.Server;

namespace Brix;

/// <summary>A dot for each group of the codex in which a collection can rise, and one for all of them.</summary>
public sealed class NotifyCollections : WatchingNotify
{
    private readonly bool[] IsTabUnlock = new bool[Enum.GetValues<BlackboardNet.Collection>().Length];
    private DataReference tabPath;

    /// <summary>The path of a group's dot; "{Name}" is the group's number.</summary>
    public DataReference Tabtarget { get => tabPath; init => tabPath = value; }

    /// <summary>The paths on which it depends whether a collection can rise.</summary>
    public static string[] Grounds { get; } =
        ["User/도감", "User/인벤토리/무기", "User/인벤토리/방패", "User/인벤토리/망토", "User/스킬", "User/동료정보"];

    protected override IEnumerable<string> Watched => Grounds;

    /// <summary>The second digit of a collection's key.</summary>
    public static int GroupOf(string key) => key.Length > 1 ? key[1] - '0' : -1;

    protected override void Evaluate()
    {
        Array.Clear(IsTabUnlock);
        DictionaryReader table = Tables.Of("Collections");
        foreach (string key in table.Keys)
        {
            int group = GroupOf(key);
            if (group < 0 || group >= IsTabUnlock.Length || IsTabUnlock[group]) continue;
            IsTabUnlock[group] = CollectionRules.CanRise(Player.User, key, table.Dictionary(key));
        }
        for (int tab = 0; tab < IsTabUnlock.Length; tab++) Broadcast(ref tabPath, $"{tab}", IsTabUnlock[tab]);
        Broadcast(IsTabUnlock.Contains(true));
    }
}
