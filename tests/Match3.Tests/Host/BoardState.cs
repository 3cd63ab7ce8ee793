using Brix.Match3;

namespace Match3.Tests.Host;

/// <summary>
/// All that decides how a board goes on, in a fixed order. Counters that grow through the whole run count from the
/// board's start, so that the same moves give the same state after any other board.
/// </summary>
public sealed class BoardState
{
    private readonly int firstInstance = Brix.Match3.Object.instanceCount;
    private readonly uint firstExplosion = Blackboard.explosionCount;
    private readonly Dictionary<Tile, int> tiles = [];

    /// <summary>Made before the board is.</summary>
    public BoardState()
    {
        foreach (Tile tile in Manager.Instance!.Tiles) tiles.Add(tile, tiles.Count);
        Blackboard.ClearLastMatch();
    }

    /// <summary>One number of the state. The cell is -1 for the board as a whole.</summary>
    public readonly record struct Entry(int Frame, int Cell, string Field, long Value);

    private interface ISink
    {
        void Add(int cell, string field, long value);
    }

    private struct Hasher : ISink
    {
        public ulong Hash;

        // Each step is a bijection of the state before, so that no later number can undo a difference.
        public void Add(int cell, string field, long value)
        {
            Hash = (Hash ^ (ulong)value) * 0x9E3779B97F4A7C15;
            Hash ^= Hash >> 32;
        }
    }

    private readonly struct Lister(List<Entry> entries) : ISink
    {
        public void Add(int cell, string field, long value) =>
            entries.Add(new(Brix.Match3.Timer.Current!.Frame, cell, field, value));
    }

    public ulong Hash(ulong before = 0)
    {
        var sink = new Hasher { Hash = before };
        Walk(ref sink);
        return sink.Hash;
    }

    public List<Entry> List()
    {
        var entries = new List<Entry>();
        var sink = new Lister(entries);
        Walk(ref sink);
        return entries;
    }

    /// <summary>The first difference between two states, with its frame, cell and field.</summary>
    public static string? Difference(List<Entry> a, List<Entry> b)
    {
        foreach ((Entry x, Entry y) in a.Zip(b))
            if (x != y) return $"frame {x.Frame}, cell {x.Cell}, {x.Field}: {x.Value} is not frame {y.Frame}, cell {y.Cell}, {y.Field}: {y.Value}";
        return a.Count == b.Count ? null : $"{a.Count} numbers against {b.Count}";
    }

    private void Walk<T>(ref T sink) where T : struct, ISink
    {
        sink.Add(-1, "frame", Brix.Match3.Timer.Current!.Frame);
        sink.Add(-1, "rest", (Blackboard.IsAllStayTiles ? 1 : 0) | (Blackboard.IsFreeze ? 2 : 0));
        sink.Add(-1, "falling", Brix.Match3.Object.FallingObject);
        sink.Add(-1, "live", Brix.Match3.Object.ActiveObject);
        sink.Add(-1, "resting", Brix.Match3.Object.StayObject);
        sink.Add(-1, "explosions", Blackboard.explosionCount - firstExplosion);
        sink.Add(-1, "projectiles", Projectile.Count);
        for (int i = 0; i < Blackboard.lastMatchCount; i++)
            sink.Add(-1, "last match", Blackboard.LastMatchIDs[i] - firstInstance);
        for (int i = 0; i < Colors.Current.Length; i++) sink.Add(i, "colour", Colors.Current[i]);
        for (LinkedListNode<Brix.Match3.Object>? node = Field.Instance!.Objects.First;
            node is not null;
            node = node.Next) Walk(ref sink, node.Value);
    }

    private void Walk<T>(ref T sink, Brix.Match3.Object obj) where T : struct, ISink
    {
        int cell = obj.FieldIndex;
        sink.Add(cell, "id", obj.InstanceID - firstInstance);
        sink.Add(cell, "tile", tiles[obj.Tile]);
        sink.Add(cell, "state", (int)(obj.Fsm.current?.state ?? Fsm.State.Max) + (obj.Fsm.lockState ? 8 : 0));
        sink.Add(cell, "position", (long)obj.FieldPosition.intX << 32 | (uint)obj.FieldPosition.intY);
        sink.Add(cell, "cell", cell);
        sink.Add(cell, "beneath", obj.Prev is { } below ? below.InstanceID - firstInstance : -1);
        sink.Add(cell, "active colour", obj.ActiveColor);
        sink.Add(cell, "flags", (long)obj._Flags);
        if (obj.Fsm.current is Fsm.IStateFall fall)
            sink.Add(cell, "speed", (long)fall.move.intX << 32 | (uint)fall.move.intY);
        if (obj.Fsm.states[(int)Fsm.State.Destroy] is Fsm.IStateDamage damage) sink.Add(cell, "hits left", damage.hp);
    }
}
