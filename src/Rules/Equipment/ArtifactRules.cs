/*
 * Levels up and sells artifacts, each in a single and a batch form that share TryLevel and Sell.
 * Both work on the player's inventory list for part 3, where an entry holds the number of copies
 * at 0 and the level at 1. The single forms receive an item ID and turn it into an index, while
 * the batch forms receive indexes directly. Entry checks the index against the list before the
 * entry is used.
 */
namespace Brix.Server;

/// <summary>Artifacts: each try at a level costs a copy, and copies can be sold.</summary>
internal static class ArtifactRules
{
    private const int Part = 3;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("ArtifactsLevelUp", ArtifactsLevelUp),
        ("ArtifactsLevelUpAll", ArtifactsLevelUpAll),
        ("ArtifactsSell", ArtifactsSell),
        ("ArtifactsSellAll", ArtifactsSellAll),
    ];

    private static object? ArtifactsLevelUp(ISocket socket)
    {
        int id = (int)socket.Packet<long>();
        return TryLevel(socket, BlackboardNet.ItemIndex(id), BlackboardNet.IDToHex(id) + " 아이템 개수가 0입니다.");
    }

    private static object? ArtifactsLevelUpAll(ISocket socket)
    {
        var raised = new ListObject();
        ListObject indexes = socket.Packet<ListObject>();
        for (int i = 0; i < indexes.Count; i++)
        {
            long index = indexes.Long(i, -1);
            // Only indexes that went up are returned. One listed twice gets two tries, each with
            // its own check of the copies left.
            if (TryLevel(socket, index, "아이템 개수가 0입니다.")) raised.Add(index);
        }
        return raised;
    }

    private static object? ArtifactsSell(ISocket socket)
    {
        Sell(socket, BlackboardNet.ItemIndex((int)socket.Packet<long>()));
        return null;
    }

    private static object? ArtifactsSellAll(ISocket socket)
    {
        ListObject indexes = socket.Packet<ListObject>();
        for (int i = 0; i < indexes.Count; i++) Sell(socket, indexes.Long(i, -1));
        return null;
    }

    private static bool TryLevel(ISocket socket, long index, string none)
    {
        ListTracer artifact = Entry(socket, index);
        long count = artifact.Long(0, 0), level = artifact.Long(1, -1);
        Hack.Check(count > 0, none);
        Hack.Check(level < socket.Table("Manager").Long("유물강화", 0), "이미 최고 레벨인 유물입니다.");
        // The copy is paid before the draw, so a failed try costs it too.
        artifact.Set(0, count - 1);
        // The chance is 1 / (level + 1): certain at level 0, a half at level 1, a quarter at level
        // 3.
        if (socket.RandomDouble() > 1.0 / (level + 1)) return false;
        artifact.Set(1, level + 1);
        return true;
    }

    private static void Sell(ISocket socket, long index)
    {
        ListTracer artifact = Entry(socket, index);
        long count = artifact.Long(0, 0);
        // Having nothing to sell is no error, so a batch may include empty entries.
        if (count <= 0) return;
        ListReader price = socket.Table("Manager").List("유물판매");
        // The price is a pair of good and amount per copy: 50 each for 3 copies pays 150. Only the
        // count is cleared afterwards, the level stays.
        socket.User.AddGood(price.String(0, "")!, price.Long(1, 0) * count);
        artifact.Set(0, 0L);
    }

    /// <summary>An artifact's entry, invalid for one that the player never had.</summary>
    private static ListTracer Entry(ISocket socket, long index)
    {
        ListTracer artifacts = socket.User.Dictionary("인벤토리", true).List(BlackboardNet.Inventories[Part], true);
        return index >= 0 && index < artifacts.Count ? artifacts.List((int)index, false) : default;
    }
}
