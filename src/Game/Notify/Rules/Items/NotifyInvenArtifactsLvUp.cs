using Brix.Server;

namespace Brix;

/// <summary>A dot for each artifact of which a copy is held, until it has the highest level.</summary>
public sealed class NotifyInvenArtifactsLvUp : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/인벤토리/유물"];

    protected override void Evaluate()
    {
        ListReader entries = Player.User.Dictionary("인벤토리").List("유물");
        long highest = Tables.Of("Manager").Long("유물강화");
        for (int index = 0; index < entries.Count; index++)
        {
            long count = entries.List(index).Long(0);
            long level = entries.List(index).Long(1, -1);
            if (level < 0) continue;
            int id = BlackboardNet.InventoryID((int)UI.InventoryIndex.유물, index);
            Broadcast(BlackboardNet.IDToHex(id, cache: true), count > 0 && level < highest);
        }
    }
}
