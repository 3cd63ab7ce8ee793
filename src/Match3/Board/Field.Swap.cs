using MapDesign;

namespace Brix.Match3;

// The player's move: it begins with a verdict and ends, when the views have shown it, with its consequences.
public sealed partial class Field
{
    /// <summary>
    /// Tries to move the top object of a cell into a neighbouring one. The result has to be handed to
    /// <see cref="SwapEnd"/>.
    /// </summary>
    public SwapResult SwapBegin(Vector2Int a, Vector2Int b, bool forceMove)
    {
        Direction8W way = forceMove ? default : (b - a).To8Way();
        if (GetSafeCell(a) is not { TopObject: { } moveableA } cellA) return default;
        Cell? cellB = GetSafeCell(b);
        int colorA = cellA.CurrentColor, colorB = cellB?.CurrentColor ?? 0;
        if (cellA.IsFixedBlock || moveableA.Fsm.Transition(Fsm.State.Swap) is not Fsm.ISwap swapA) return default;
        swapA.forceMove = forceMove;

        bool success = false;
        Object? moveableB = null;
        if (cellB is not null)
        {
            if (!cellB.IsFixedBlock && cellB.ActiveFSM.Transition(Fsm.State.Swap) is Fsm.ISwap swapB)
            {
                swapB.forceMove = forceMove;
                moveableB = cellB.TopObject;
            }
            if (moveableB is not null || !cellB.HasBlock)
                success = forceMove || IsMove(moveableA, colorA, cellB.TopObject, colorB, cellA, cellB, way);
        }
        var result = new SwapResult(moveableA, moveableB, a, b, success);
        result.UpdateEvent();
        if (result.IsSwapTile) SwapTile(cellA, cellB!, moveableA, moveableB, forceMove);
        return result;
    }

    /// <summary>A move stands when it makes a match on either side or takes a booster along.</summary>
    private static bool IsMove(Object a, int colorA, Object? b, int colorB, Cell cellA, Cell cellB, Direction8W way) =>
        Colors.CheckMatch(colorB, cellA.TilePosition, (Direction8W)(((int)way + 4) & 7))
        || a.Tile.IsFlag(Tile.Flag.부스터)
        || Colors.CheckMatch(colorA, cellB.TilePosition, way)
        || b?.Tile.IsFlag(Tile.Flag.부스터) == true;

    /// <summary>Exchanges what fills the two cells. The objects keep their places until the swap ends.</summary>
    private static void SwapTile(Cell cellA, Cell cellB, Object moveableA, Object? moveableB, bool forceMove)
    {
        Queue<Object> partA = moveableA.GetBlocks(), partB = moveableB?.GetBlocks() ?? [];
        foreach (Object obj in partA) cellA.OutObject(obj);
        foreach (Object obj in partB) cellB.OutObject(obj);
        foreach (Object obj in partA) cellB.PushObject(obj);
        foreach (Object obj in partB) cellA.PushObject(obj);
        Blackboard.OnSwap(moveableA, moveableB, cellB.TilePosition, forceMove);
    }

    public void SwapEnd(SwapResult result)
    {
        if (result.IsCombineBooster)
        {
            Combine(result.moveableA!, result.moveableB!);
            return;
        }
        Cell? cellA = GetSafeCell(result.a), cellB = GetSafeCell(result.b);
        if (!result.success || cellA is null || cellB is null)
        {
            Finish(result.moveableA, cellA, false);
            Finish(result.moveableB, cellB, false);
            return;
        }
        Blackboard.SetSwap(result.moveableA, result.moveableB, cellB.TilePosition);
        bool firstB = result.moveableB?.TileColor == 0;
        if (firstB) Finish(result.moveableB, cellA, true);
        Finish(result.moveableA, cellB, true);
        if (!firstB) Finish(result.moveableB, cellA, true);
        Blackboard.SetSwap(null, null, Vector2Int.Zero);
        Refill(cellA, cellB);
    }

    private static void Finish(Object? moveable, Cell? cell, bool success)
    {
        if (cell is not null && moveable?.Fsm.current is Fsm.ISwap swap) swap.Finish(cell, success);
    }

    /// <summary>Fills the cell that a move into an empty one has left.</summary>
    private static void Refill(Cell left, Cell entered)
    {
        if (left.HasBlock || left.TryDrop() || left.TryFeed()) return;
        if (entered == left.InRightCell) Cell.TryFall(left.neighborhoods[(int)Direction8W.LT], true);
        else if (entered == left.InLeftCell) Cell.TryFall(left.neighborhoods[(int)Direction8W.RT], true);
    }

    /// <summary>
    /// Two boosters become one effect. The second stays, locked, until that effect takes it; without one both go.
    /// </summary>
    private static void Combine(Object from, Object to)
    {
        string key = from.TileKey + to.TileKey;
        Blackboard.OnCombine(from, to);
        from.FieldPosition = to.FieldPosition;
        from.ReleaseTrigger = true;
        from.Release();
        to.ReleaseTrigger = true;
        to.Fsm.lockState = true;
        bool effectOnly = Blackboard.CombineObjects.ContainsKey(key) && !Blackboard.CombineTiles.ContainsKey(key);
        if (to.Next is not null || !effectOnly) to.Release();
    }
}
