using MapDesign;

namespace Brix.Match3;

// When the top object may start to fall, where it may slide, and how new tiles come in.
public sealed partial class Cell
{
    private Cell? Near(Direction8W direction) => neighborhoods[(int)direction];

    private static bool IsFree(Cell? cell) => cell is { HasBlock: false };

    /// <summary>Whether nothing will ever come from there.</summary>
    public static bool UnableToMove(Cell? cell) => cell is null || cell.IsFixedBlock;

    public static bool TryFall(Cell? cell, bool sideCheck) => cell is not null && cell.TryFall(sideCheck);

    /// <summary>
    /// Lets the top object fall when it can; with the side check, diagonally into what nothing else can fill.
    /// </summary>
    public bool TryFall(bool sideCheck)
    {
        if (TopObject is not { } top || !Object.IsBlock(top) || top.Tile.IsFlag(Tile.Flag.고정)) return false;
        // PERF: most are falling already, and the way up can be long
        if (!top.Fsm.CheckTransition(Fsm.State.Fall)) return false;
        if (IsFree(OutCell) && Fall(OutVector)) return true;
        if (!sideCheck) return false;
        bool above = IsTopFixedAndEmpty;
        if ((above || UnableToMove(Near(Direction8W.Right))) && CanSlide(Near(Direction8W.RB)) && Fall(OutRightVector))
            return true;
        return (above || UnableToMove(Near(Direction8W.Left))) && CanSlide(Near(Direction8W.LB)) && Fall(OutLeftVector);
    }

    /// <summary>
    /// Lets the cell above fall into this one. A teleport's exit has two of them: the entry and the cell right above.
    /// </summary>
    public bool TryFeed()
    {
        Cell? up = Near(Direction8W.Top);
        bool fed = TryFall(up, true);
        // What fell from the entry may have gone another way.
        if (HasBlock || !IsProperty(Property.TeleportOut)) return fed;
        Cell? above = Field.GetSafeCell(TilePosition + UpVector);
        return above != up && above?.OutCell == this && above.TryFall(true) || fed;
    }

    private bool CanSlide(Cell? side) => IsFree(side) && side!.direction == direction && !side.ConnectDropSpace;

    public bool Fall(Vector2Int forward)
    {
        if (!Field.Exists || IsFixedBlock || TopObject?.Fsm is not { } fsm) return false;
        if (fsm.GetTransition(Fsm.State.Fall) is not Fsm.IStateFall fall) return false;
        fsm.Transition(fall);
        fall.BeginFall(forward, this);
        return !fsm.IsStay; // a group that can't fall whole rests again
    }

    /// <summary>The diagonal cell that a falling object slides into when its way is blocked.</summary>
    public Cell? CheckSideFall(out Vector2Int forward)
    {
        Cell? side = Near(Direction8W.RB);
        forward = OutRightVector;
        if (CanSlide(side) && !side!.FindUpMoveableBlocks) return side;
        side = Near(Direction8W.LB);
        forward = OutLeftVector;
        if (CanSlide(side) && !side!.FindUpMoveableBlocks) return side;
        forward = Vector2Int.Zero;
        return null;
    }

    /// <summary>Brings a new tile into an entry of the board, from one step outside.</summary>
    public bool TryDrop()
    {
        if (!IsDropBlock || HasBlock || Field.Instance is not { } board || board.DropTile() is not { } tile)
            return false;
        Object drop = board.SpawnTile(tile, null, Position.Center(TilePosition + UpVector));
        if (drop.Fsm.GetTransition(Fsm.State.Fall) is Fsm.IStateFall fall)
        {
            drop.Fsm.Transition(fall);
            fall.BeginFall(InDirection, null);
            return true;
        }
        Engine.Log.Warn($"Match3: the tile \"{tile}\" can't fall, so it can't be dropped into the board.");
        drop.Release();
        return false;
    }

    /// <summary>Whether new tiles can fall all the way down to this cell.</summary>
    public bool ConnectDropSpace
    {
        get
        {
            for (Cell? cell = this; cell is not null; cell = cell.Near(Direction8W.Top))
            {
                if (cell.IsProperty(Property.Break)) return false;
                for (Object? obj = cell.TopObject; obj is not null; obj = obj.Prev)
                    if (obj.Tile.IsFixedBlock && !obj.ReleaseTrigger) return false;
            }
            return true;
        }
    }

    /// <summary>Whether nothing will come straight from above: no cell, an empty one or a fixed block.</summary>
    public bool IsTopFixedAndEmpty => Near(Direction8W.Top) is not { } up || up.TopObject is null || up.IsFixedBlock;

    /// <summary>Whether the next object up the stream can fall down to here.</summary>
    public bool FindUpMoveableBlocks
    {
        get
        {
            Cell? cell = Near(Direction8W.Top);
            while (cell is { HasBlock: false }) cell = cell.Near(Direction8W.Top);
            return cell is { IsFixedBlock: false };
        }
    }
}
