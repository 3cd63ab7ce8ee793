namespace Brix.Match3;

// A choice of targets that brings the goals of a level nearer.
// Fits Blackboard.tileDestroyChoose once the goals are given.
public sealed partial class ProjectileTarget
{
    /// <summary>
    /// Takes the best cell for the goals off the list; -1 when none helps. The first goal decides how to look.
    /// </summary>
    public static int TileChoose(Blackboard.ChooseFlag flag, Tile[] tiles, List<int> randomIndexs)
    {
        if (tiles[0].IsFlag(Tile.Flag.증식)) return ChooseBreeding(flag, tiles, randomIndexs);
        if (tiles[0].IsFlag(Tile.Flag.수집) && ChooseValuable(tiles, randomIndexs) is >= 0 and var below) return below;
        int best = -1, bestKey = int.MaxValue;
        for (int i = 0; i < randomIndexs.Count && bestKey > 1; i++)
        {
            if (Field.Cells[randomIndexs[i]] is not { } cell || Depth(cell, tiles) is not (>= 0 and var depth))
                continue;
            if (Key(cell, depth) < bestKey)
            {
                best = i;
                bestKey = Key(cell, depth);
            }
        }
        return Take(randomIndexs, best);
    }

    /// <summary>What lies under a collectable object, or over one.</summary>
    private static int ChooseValuable(Tile[] tiles, List<int> randomIndexs)
    {
        for (int i = 0; i < randomIndexs.Count; i++)
        {
            if (Field.Cells[randomIndexs[i]] is not { TopObject: { ReleaseTrigger: false } top } cell) continue;
            if (!tiles.Contains(top.Tile) || cell.OutCell is not { } below) continue;
            if (!below.ActiveFSM.CheckTransition(Fsm.State.Destroy)) continue;
            randomIndexs.RemoveAt(i);
            return below.FieldIndex;
        }
        return Take(randomIndexs, cell => cell.TopObject?.FindPrev(false, obj => LeadsTo(obj, tiles)) is not null);
    }

    /// <summary>A cell that the spreading layer has still to cover, or what keeps it from there.</summary>
    private static int ChooseBreeding(Blackboard.ChooseFlag flag, Tile[] tiles, List<int> randomIndexs)
    {
        int found = -1;
        if ((flag & Blackboard.ChooseFlag.Breeding) != 0)
        {
            found = Take(randomIndexs, cell => !Breeding.OnActive(cell.FieldIndex)
                && (cell.TopObject is not { } top
                    || top.ActiveColor != 0 && top.Fsm.CheckTransition(Fsm.State.Destroy)));
            if (found < 0)
            {
                found = Take(randomIndexs, cell => !Breeding.OnActive(cell.FieldIndex)
                    && cell.TopObject is { Tile.영구고정: false } top && top.Fsm.CheckTransition(Fsm.State.Destroy));
            }
        }
        if (found < 0)
        {
            found = Take(randomIndexs, cell => cell.TopObject is { Tile.커버타일: true }
                && cell.Find(obj => LeadsTo(obj, tiles)) is not null && cell.FindTile(tile => tile.영구고정) is null);
        }
        return found >= 0 ? found
            : Take(randomIndexs, cell =>
                cell.Find(obj => !tiles.Contains(obj.Tile) && LeadsTo(obj, tiles)) is not null);
    }

    private static bool LeadsTo(Object obj, Tile[] goals) => !obj.ReleaseTrigger && obj.Tile.ChainTiles(goals);

    /// <summary>How many objects lie over the first that leads to a goal; -1 when none does.</summary>
    private static int Depth(Cell cell, Tile[] tiles)
    {
        int depth = 0;
        for (Object? obj = cell.TopObject; obj is not null; obj = obj.Prev)
        {
            if (obj.ReleaseTrigger) continue;
            if (obj.Tile.ChainTiles(tiles)) return depth;
            depth++;
        }
        return -1;
    }

    private static int Key(Cell cell, int depth) => depth << 16 | cell.TopObject!.Tile.chainTiles.Length;

    private static int Take(List<int> randomIndexs, Predicate<Cell> match) =>
        Take(randomIndexs, randomIndexs.FindIndex(index => Field.Cells[index] is { } cell && match(cell)));

    private static int Take(List<int> randomIndexs, int at)
    {
        if (at < 0) return -1;
        int index = randomIndexs[at];
        randomIndexs.RemoveAt(at);
        return index;
    }
}
