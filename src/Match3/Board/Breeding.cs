namespace Brix.Match3;

/// <summary>
/// The spreading layer of a board: which cells are covered, and how matches, boosters and their combinations carry the
/// cover on. It never shrinks and never spreads by itself.
/// </summary>
public sealed class Breeding
{
    private static Breeding? breeding;

    private readonly Tile tile;
    private readonly bool[] actives = new bool[Field.Cells.Length];

    private Breeding(Tile tile)
    {
        this.tile = tile;
        Blackboard.onMatchTiles += OnMatchTiles;
        Blackboard.onSwap += OnSwap;
        Blackboard.onCombineBooster += OnCombineBooster;
        Field.onDestroy += Destroy;
    }

    public static bool Exists => breeding is not null;

    /// <summary>An object of a spreading tile has come to a cell.</summary>
    public static void Breed(Tile tile, int fieldIndex)
    {
        Initalize(tile);
        breeding!.actives[fieldIndex] = true;
        Blackboard.Breed(fieldIndex);
    }

    /// <summary>The first tile named is the one that spreads on this board.</summary>
    public static void Initalize(Tile tile) => breeding ??= new(tile);

    public static void TryBreed(int index) => breeding?.OnBreeding(index);

    public static void TryBreeds(int[] indexs)
    {
        foreach (int index in indexs) breeding?.OnBreeding(index);
    }

    public static bool OnActive(Vector2Int position) =>
        Extentions.IsInField(position) && OnActive(Extentions.ToFieldIndex(position));
    public static bool OnActive(int index) => breeding is not null && breeding.actives[index];

    /// <summary>
    /// Whether a cell can be covered: nothing but colours, boosters and what can be tapped may lie there.
    /// </summary>
    private static bool CheckBreeding(Cell cell) => cell.Find(obj => obj.Tile.Layer != Blackboard.ColorTileLayer
        || obj.TileColor == 0 && !obj.Tile.InFlag(Tile.Flag.부스터 | Tile.Flag.더블탭)) is null;

    private void OnBreeding(int index)
    {
        if (actives[index] || Field.Cells[index] is not { } cell || !CheckBreeding(cell)) return;
        Object? current = Blackboard.Current;
        cell.PushObject(Field.Instance!.SpawnTile(tile, null, cell.FieldPosition));
        Blackboard.Current = current;
    }

    private void OnMatchTiles(int[] indexes)
    {
        if (Array.Exists(indexes, index => actives[index])) TryBreeds(indexes);
    }

    /// <summary>A booster that is swapped out of the cover or into it carries it from then on.</summary>
    private void OnSwap(bool forceMove)
    {
        if (!(Blackboard.SwapA is { } moved && OnActive(moved.FieldIndex)) && !OnActive(Blackboard.SwapTo)) return;
        foreach (Object? obj in (ReadOnlySpan<Object?>)[Blackboard.SwapA, Blackboard.SwapB])
            if (obj?.Tile.IsFlag(Tile.Flag.부스터) == true) obj.Breeding = true;
    }

    private void OnCombineBooster()
    {
        if (Blackboard.CombineFrom is not { } from || Blackboard.CombineTo is not { } to) return;
        if (!OnActive(from.FieldIndex) && !OnActive(to.FieldIndex)) return;
        OnBreeding(to.FieldIndex);
        to.Breeding = true;
    }

    private void Destroy()
    {
        Blackboard.onMatchTiles -= OnMatchTiles;
        Blackboard.onSwap -= OnSwap;
        Blackboard.onCombineBooster -= OnCombineBooster;
        breeding = null;
    }
}
