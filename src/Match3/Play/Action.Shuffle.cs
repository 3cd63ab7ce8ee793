/*
 * Shuffles a resting board by working out a target arrangement first and moving the objects
 * afterwards. Shuffle seeks a place and a colour for a move; Rearrange brings tiles of that colour
 * there and mixes the others. If there is none, PlaceBooster or ResetBoard steps in, unless
 * failing is allowed. After a reset, Shuffle runs again, at once or through the waiting callback
 * when the board next rests.
 */
namespace Brix.Match3;

public static partial class Action
{
    // A board may have no place for a move at all. After so many resets the next rest has to ask again.
    private const int MaxResets = 10;

    /// <summary>
    /// The callback now subscribed, kept so that StopWaiting can remove that same delegate; null
    /// when nothing is pending.
    /// </summary>
    private static System.Action? waiting;

    /// <summary>
    /// Rearranges a resting board so that there is a move. Where that can't be, a booster comes, or new tiles do.
    /// </summary>
    private static object? Shuffle(object? data)
    {
        Shuffle((data as DictionaryObject)?.Bool("EnableFail") == true, 0);
        return null;
    }

    private static void Shuffle(bool enableFail, int resets)
    {
        // Drops a pending retry, so that the callback runs once and a new request replaces it.
        StopWaiting();
        // While something still moves there are no candidates, so the call ends in Shuffle(null)
        // without a booster or a reset.
        int[] cells = Object.ActiveObject == Object.StayObject
            ? [.. Field.Instance!.CellIndexs.Where(IsCandidate)]
            : [];
        bool[] moveable = new bool[Field.Cells.Length];
        foreach (int index in cells) moveable[index] = Field.Cells[index]!.TopObject is not null;
        ILookup<int, int> byColor = cells.Where(i => moveable[i]).ToLookup(i => Field.Cells[i]!.TopObject!.TileColor);
        int[]? space = Colors.Match3Space(cells, moveable);
        // Only colours with at least three tiles can make a move. They are sorted so that the
        // choice doesn't hang on the order of the cells.
        int color = Colors.EnableColors(space,
            [.. byColor.Where(same => same.Count() > 2).Select(same => same.Key).Order()]);
        if (color > 0)
        {
            Rearrange(space!, [.. byColor[color]], moveable);
            return;
        }
        if (!enableFail && cells.Length > 0)
        {
            // Resets count from 0, so the board is drawn anew at most ten times; the call with 10
            // gives up.
            if (Blackboard.ShuffleFailedBooster.Length > 0) PlaceBooster(Field.Cells[cells[0]]!);
            else if (resets < MaxResets)
            {
                ResetBoard(enableFail, resets + 1);
                return;
            }
            else CheckMatches(cells); // the last reset may have drawn one
        }
        Blackboard.Shuffle(null);
    }

    private static bool IsCandidate(int index) => Field.Cells[index]!.TopObject is null or { Tile.IsBaseColor: true };

    private static void Rearrange(int[] space, List<int> pool, bool[] moveable)
    {
        Colors.Record[] records = Colors.RecordField(moveable);
        foreach (int index in space)
        {
            // Cells of the move are fixed, so that the mixing below leaves them alone. One whose
            // index is still in the pool already has the colour and keeps its tile; another swaps
            // with one drawn from the pool.
            moveable[index] = false;
            if (!pool.Remove(index)) Colors.Swap(records, index, FixedRandom.TakePrivate(pool));
        }
        var moves = new Queue<(int From, int To)>();
        bool clean = Colors.Shuffle(moveable, records, moves);
        Blackboard.Shuffle(moves);

        var taken = new Dictionary<int, Object>();
        // All moving objects are taken out before any is put back. With 3 to 7 and 7 to 3, pushing
        // at once would stack the first on the second, and TopObject would then give the wrong
        // one.
        foreach ((int from, int to) in moves)
        {
            if (from == to) continue;
            Cell cell = Field.Cells[from]!;
            taken.Add(from, cell.TopObject!);
            cell.OutObject(cell.TopObject!);
        }
        foreach ((int from, int to) in moves)
        {
            if (from == to) continue;
            Cell cell = Field.Cells[to]!;
            cell.PushObject(taken[from]);
            taken[from].FieldPosition = cell.FieldPosition;
        }
        // The mixing could not vouch for the result, so the cells that got a tile are checked for
        // matches.
        if (!clean) CheckMatches(moves.Select(move => move.To));
    }

    private static void CheckMatches(IEnumerable<int> cells)
    {
        foreach (int index in cells) Field.Instance!.UpdateNeedCheckMatch(Extentions.ToTilePosition(index));
        Timer.Current!.checkMatckAll = true;
    }

    private static void PlaceBooster(Cell cell)
    {
        if (FindTile(Blackboard.ShuffleFailedBooster, "Shuffle") is not { } tile) return;
        if (cell.TopObject is not { } top)
        {
            cell.PushObject(Field.Instance!.SpawnTile(tile, null, cell.FieldPosition));
            return;
        }
        top.Transmute(tile.Key, appear: false);
        top.Release();
    }

    /// <summary>
    /// Draws every tile anew that is neither fixed nor indestructible, and tries again when the board rests.
    /// </summary>
    private static void ResetBoard(bool enableFail, int resets)
    {
        // All keys are drawn before any object changes, so that the blackboard gets the whole list
        // first. A null key leaves its cell as it is.
        string?[] keys = new string?[Field.Cells.Length];
        foreach (int index in Field.Instance!.CellIndexs)
            if (Field.Cells[index]!.TopObject is { } top && !top.Tile.InFlag(Tile.Flag.고정 | Tile.Flag.파괴불가))
                keys[index] = Field.Instance.DropTile()?.Key;
        Blackboard.Reset(keys);
        for (int index = 0; index < keys.Length; index++)
        {
            if (keys[index] is not { } key || Field.Cells[index]!.TopObject is not { } top) continue;
            top.Transmute(key, appear: false);
            top.Release();
        }
        // Still at rest, so it goes on at once instead of waiting for a rest to be announced.
        if (Blackboard.IsAllStayTiles)
        {
            Shuffle(enableFail, resets);
            return;
        }
        waiting = () => Shuffle(enableFail, resets);
        Blackboard.onAllStayTiles += waiting;
        // The callback must not outlive the board that it would shuffle.
        Field.onDestroy += StopWaiting;
    }

    private static void StopWaiting()
    {
        // Removing null does nothing, so this may be called with nothing pending; the field is
        // cleared only after its delegate has been removed.
        Blackboard.onAllStayTiles -= waiting;
        Field.onDestroy -= StopWaiting;
        waiting = null;
    }
}
