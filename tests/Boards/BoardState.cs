using Brix.Match3;

namespace Boards;

/// <summary>
/// All that decides how a board goes on, in a fixed order. Counters that grow through the whole run count from the
/// board's start, so that the same moves give the same state after any other board.
/// </summary>
public sealed class BoardState
{
    private readonly int firstInstance = Brix.Match3.Object.instanceCount;
    private readonly uint firstExplosion = Blackboard.explosionCount;
    private readonly Dictionary<Tile, int> tiles = [];
    private ulong hash;

    /// <summary>Made before the board is.</summary>
    public BoardState()
    {
        foreach (Tile tile in Manager.Instance!.Tiles) tiles.Add(tile, tiles.Count);
        Blackboard.ClearLastMatch();
    }

    public ulong Hash(ulong before = 0)
    {
        hash = before;
        Add(Brix.Match3.Timer.Current!.Frame);
        Add((Blackboard.IsAllStayTiles ? 1 : 0) | (Blackboard.IsFreeze ? 2 : 0));
        Add(Brix.Match3.Object.FallingObject);
        Add(Brix.Match3.Object.ActiveObject);
        Add(Brix.Match3.Object.StayObject);
        Add(Blackboard.explosionCount - firstExplosion);
        Add(Projectile.Count);
        for (int i = 0; i < Blackboard.lastMatchCount; i++) Add(Blackboard.LastMatchIDs[i] - firstInstance);
        for (int i = 0; i < Colors.Current.Length; i++) Add(Colors.Current[i]);
        for (var node = Field.Instance!.Objects.First; node is not null; node = node.Next) Add(node.Value);
        return hash;
    }

    private void Add(Brix.Match3.Object obj)
    {
        Add(obj.InstanceID - firstInstance);
        Add(tiles[obj.Tile]);
        Add((int)(obj.Fsm.current?.state ?? Fsm.State.Max) + (obj.Fsm.lockState ? 8 : 0));
        Add((long)obj.FieldPosition.intX << 32 | (uint)obj.FieldPosition.intY);
        Add(obj.FieldIndex);
        Add(obj.Prev is { } below ? below.InstanceID - firstInstance : -1);
        Add(obj.ActiveColor);
        Add((long)obj._Flags);
        if (obj.Fsm.current is Fsm.IStateFall fall) Add((long)fall.move.intX << 32 | (uint)fall.move.intY);
        if (obj.Fsm.states[(int)Fsm.State.Destroy] is Fsm.IStateDamage damage) Add(damage.hp);
    }

    // Each step is a bijection of the state before, so that no later number can undo a difference.
    private void Add(long value)
    {
        hash = (hash ^ (ulong)value) * 0x9E3779B97F4A7C15;
        hash ^= hash >> 32;
    }
}
