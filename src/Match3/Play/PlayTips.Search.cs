/*
 * Tries each colored tile that may swap against its neighbours and leaves the best move in from,
 * to and combination. MakeTip runs the search on a board at peace; the delay and the hint then
 * read the result.
 */
using MapDesign;

namespace Brix.Match3;

public static partial class PlayTips
{
    /// <summary>
    /// Keeps its old value when a search finds nothing, so read it only while to is not -1.
    /// </summary>
    private static Colors.Combination combination;

    /// <summary>The cell whose tile should move; -1 when no move makes a match.</summary>
    public static int from { get; private set; } = -1;

    public static int to { get; private set; } = -1;

    /// <summary>Finds the move that makes the greatest shape; of equal ones the first.</summary>
    public static void BuildTip()
    {
        from = -1;
        to = -1;
        Colors.Match best = Colors.Match.None;
        foreach (int index in Field.Instance!.CellIndexs)
        {
            int color = Colors.Current[index];
            Cell cell = Field.Cells[index]!;
            if (color == 0 || cell.IsFixedBlock || !cell.ActiveFSM.CheckTransition(Fsm.State.Swap)) continue;
            for (Direction way = Direction.Left; way < Direction.Max; way++)
            {
                if (Field.GetSafeCell(cell.TilePosition + way.ToVector2Int()) is not { } next || !CanTrade(next))
                    continue;
                // Tests only the moving tile's color at the neighbour's place; the neighbour's
                // color gets its own turn as the outer loop reaches it.
                var match = new Colors.Combination(next.TilePosition, color, way.To8Way());
                if (match.match <= best) continue;
                combination = match;
                from = index;
                to = next.FieldIndex;
                best = match.match;
                if (best == Colors.Match._5) return;
            }
        }
    }

    /// <summary>
    /// A cell without a block passes; a block must itself be able to swap.
    /// </summary>
    private static bool CanTrade(Cell cell) =>
        !cell.IsFixedBlock && (!cell.HasBlock || cell.ActiveFSM.CheckTransition(Fsm.State.Swap));
}
