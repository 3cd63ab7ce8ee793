/*
 * Ties an object to cells in two ways. As a solid it listens to the cells beside it and goes to
 * its destroy state on a match of a fitting colour; as a stamp it listens to its own cell and does
 * so when a fitting object there is marked. Initialize turns the stamp on by the tile's flag, and
 * Release turns both off while there is a board.
 */
using MapDesign;

namespace Brix.Match3;

// Blockers that matches beside them set off, and stamps that react to what happens in their own cell.
public partial class Object
{
    private static readonly Direction[] SolidOffset =
        [Direction.Left, Direction.Top, Direction.Right, Direction.Bottom];

    /// <summary>
    /// The cells subscribed to, kept so that SolidOff finds them again after the object has moved.
    /// </summary>
    private readonly List<Cell> solidNeighborhood = [];

    /// <summary>Whether the object listens to matches in the four cells around it.</summary>
    public virtual bool SolidEnable
    {
        get => Is(Flags.SolidEnable);
        set
        {
            if (SolidEnable == value) return;
            if (value) SolidOn(TilePosition);
            else SolidOff();
        }
    }

    private void SolidOn(Vector2Int position)
    {
        flags |= Flags.SolidEnable;
        foreach (Direction side in SolidOffset)
        {
            if (Field.GetSafeCell(position + side.ToVector2Int()) is not { } cell) continue;
            solidNeighborhood.Add(cell);
            cell.onMatchObject += OnSolidEvent;
        }
        onUpdateTilePosition += OnSolidUpdate;
    }

    private void SolidOff()
    {
        flags &= ~Flags.SolidEnable;
        foreach (Cell cell in solidNeighborhood) cell.onMatchObject -= OnSolidEvent;
        solidNeighborhood.Clear();
        onUpdateTilePosition -= OnSolidUpdate;
    }

    private void OnSolidUpdate(Vector2Int position)
    {
        // The new position comes as an argument because this runs before TilePosition stores it;
        // the property would still give the old cell.
        SolidOff();
        SolidOn(position);
    }

    private void OnSolidEvent(Object matched)
    {
        if (!SolidEnable || next is not null) return;
        if (!Tile.GetProperty<Tile.PropertySolid>(Tile.Property.Name.Solid).IsMatch(matched.TileColor)) return;
        // Off before the transition, so that a match on another side can't hit the object a second
        // time.
        SolidEnable = false;
        Blackboard.Solid = matched;
        Fsm.Transition(Fsm.State.Destroy);
        Blackboard.Solid = null;
    }

    /// <summary>Whether the object is hit as soon as something in its cell goes.</summary>
    public bool IsStamp
    {
        get => Is(Flags.Stamp);
        set
        {
            if (IsStamp == value) return;
            Set(Flags.Stamp, value);
            if (Field.GetSafeCell(TilePosition) is not { } cell) return;
            if (value) cell.onReleasedTrigger += OnStamp;
            else cell.onReleasedTrigger -= OnStamp;
        }
    }

    private void OnStamp(Object marked)
    {
        Tile tile = marked.Tile;
        // A coloured object counts unless it is turning into another tile; a colourless one counts
        // only as a booster or with an explosion.
        bool reacts = tile.Color == 0
            ? tile.IsFlag(Tile.Flag.부스터) || tile.HasPropertyData(Tile.Property.Name.Explosion)
            : !marked.Is(Flags.Transmute);
        if (!reacts) return;
        if (Field.GetSafeCell(TilePosition) is { } cell) cell.onReleasedTrigger -= OnStamp;
        Fsm.Transition(Fsm.State.Destroy);
    }
}
