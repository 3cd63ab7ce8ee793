using Brix;
using Brix.Match3;
using BoardObject = Brix.Match3.Object;

namespace Boards;

/// <summary>Counts what happens on boards, so that a run can tell whether it has seen everything.</summary>
public sealed class Tally
{
    private readonly SortedDictionary<string, int> counts = new(StringComparer.Ordinal);

    public int this[string what] => counts.GetValueOrDefault(what);

    public void Add(string what) => counts[what] = this[what] + 1;

    /// <summary>Follows the board in play. Its events are dropped with it.</summary>
    public void Follow()
    {
        Blackboard.onMatchTiles += OnMatch;
        Blackboard.onCombine += OnCombine;
        Blackboard.onShuffle += OnShuffle;
        Blackboard.onReset += OnReset;
        Blackboard.onDamagedObject += OnDamaged;
        Field.onDestroy += Leave;
    }

    /// <summary>Looks at everything that falls. To be called once a frame.</summary>
    public void Look()
    {
        for (LinkedListNode<BoardObject>? node = Field.Instance!.Objects.First; node is not null; node = node.Next)
        {
            if (node.Value.Fsm.current is not Fsm.Fall { forward: var way } fall) continue;
            if (way.X != 0 && way.Y != 0) Add("slide");
            else if (way != new Vector2Int(0, -1)) Add("fall another way");
            if (fall.teleportIn is not null) Add("teleport");
        }
    }

    /// <summary>What was seen less often than so many times, of all that the tiles in play can bring about.</summary>
    public IEnumerable<string> Missing(int times) =>
        Wanted().Where(what => this[what] < times).Select(what => $"{what}: only {this[what]}");

    private static IEnumerable<string> Wanted()
    {
        string[] boosters = [.. Blackboard.BoosterSet.Order(StringComparer.Ordinal)];
        return
        [
            "slide", "fall another way", "teleport", "shuffle", "reset",
            .. Enum.GetValues<Colors.Match>()[1..].Select(shape => $"match {shape}"),
            .. from a in boosters from b in boosters where string.CompareOrdinal(a, b) <= 0 select $"pair {a}{b}",
            .. Manager.Instance!.Tiles.Where(IsHit).Select(tile => $"hit {tile.Key}"),
        ];
    }

    // An ice maker is hit without a word; its ice tells.
    private static bool IsHit(Tile tile) =>
        !tile.IsFlag(Tile.Flag.파괴불가) && tile.GetPropertyData(
            Tile.Property.Name.Production) is not Tile.PropertyProduction { flag: Tile.PropertyProduction.Flag.얼음땡 };

    private void Leave()
    {
        Blackboard.onMatchTiles -= OnMatch;
        Blackboard.onCombine -= OnCombine;
        Blackboard.onShuffle -= OnShuffle;
        Blackboard.onReset -= OnReset;
        Blackboard.onDamagedObject -= OnDamaged;
    }

    private void OnMatch(int[] cells)
    {
        var shape = new Colors.Combination(Extentions.ToTilePosition(cells[0]), Colors.Current[cells[0]]);
        Add($"match {shape.match}");
    }

    private void OnCombine()
    {
        string[] pair = [Blackboard.CombineFrom!.TileKey, Blackboard.CombineTo!.TileKey];
        Add($"pair {string.Concat(pair.Order(StringComparer.Ordinal))}");
    }
    private void OnShuffle(Queue<(int From, int To)>? moves) =>
        Add(moves is null ? "shuffle without moves" : "shuffle");
    private void OnReset(string?[] tiles) => Add("reset");
    private void OnDamaged(BoardObject obj) => Add($"hit {obj.TileKey}");

    public override string ToString() => string.Join('\n', counts.Select(count => $"{count.Key}: {count.Value}"));
}
