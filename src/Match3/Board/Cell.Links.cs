using MapDesign;

namespace Brix.Match3;

// How the cells are linked when the board is built. The links never change during play.
public sealed partial class Cell
{
    /// <summary>
    /// A step of the cell's own frame, in which its gravity is <see cref="Direction.Bottom"/>, as one on the board.
    /// </summary>
    private Direction8W OnBoard(int local) => (Direction8W)((local + 2 + 2 * (int)direction) & 7);

    /// <summary>Turns the cell that feeds this one: its objects leave into this one's stream.</summary>
    public void CaclDirections()
    {
        if (Field.GetSafeCell(TilePosition + UpVector) is not { } feeder || feeder.direction == direction) return;
        // Two streams that meet head on stay apart.
        if (feeder.direction == direction.RotationClockwise(2)) return;
        Cell? cell = this;
        while (cell is not null && cell != feeder) cell = cell.StreamsTo();
        if (cell is null) feeder.OutDirection = direction;
        else Engine.Log.Warn($"Match3: the cell {feeder} doesn't turn into {this}, since that would close a ring.");
    }

    private Cell? StreamsTo() =>
        Field.GetSafeCell(TilePosition + OutVector) is { } next && next.direction == OutDirection ? next : null;

    public void CaclNeighborhoods()
    {
        for (int local = 0; local < 8; local++)
        {
            Cell? near = Field.GetSafeCell(TilePosition + OnBoard(local).ToVector2Int());
            // Below count cells whose stream this one can join, else those whose objects travel the same way.
            bool below = local is (int)Direction8W.RB or (int)Direction8W.Bottom or (int)Direction8W.LB;
            neighborhoods[local] = near is not null && (below ? near.direction : near.OutDirection) == direction
                ? near
                : null;
        }
        if (OutDirection != direction) TurnNeighborhoods();
    }

    /// <summary>Where a stream turns, what was beside the cell is now below it.</summary>
    private void TurnNeighborhoods()
    {
        // The turn in the cell's own frame.
        Direction turn = OutDirection.RotationClockwise(Direction.Bottom - direction);
        neighborhoods[(int)Direction8W.Bottom] = Joined(OutVector);
        neighborhoods[(int)Direction8W.LB] = Joined(OutLeftVector);
        neighborhoods[(int)Direction8W.RB] = Joined(OutRightVector);
        neighborhoods[(int)Direction.Bottom.To8WayInner(turn)] = null;
        neighborhoods[(int)Direction.Top.To8WayInner(turn)] = null;
        neighborhoods[(int)turn.To8Way()] = null;
        neighborhoods[(int)turn.RotationClockwise(2).To8Way()] = null;
    }

    private Cell? Joined(Vector2Int step) =>
        Field.GetSafeCell(TilePosition + step) is { } cell && cell.direction == OutDirection ? cell : null;

    /// <summary>
    /// Applies what the level says of the cell. Both tables lead from a teleport's number to the cell at that end.
    /// </summary>
    public void SetProperties(
        ListObject properties, Dictionary<int, int> teleportIns, Dictionary<int, int> teleportOuts)
    {
        for (int i = 0; i < properties.Count; i++)
        {
            switch (properties[i])
            {
                case "Break":
                    property |= Property.Break;
                    Field.Breaks.Add(this);
                    break;
                case "Collector":
                    property |= Property.Collector;
                    Field.Collectors.Add(this);
                    break;
                case "In":
                    // The entry makes the link for both ends.
                    if (teleportOuts.TryGetValue(properties.Int(++i, -1), out int exit) && LinkTo(Field.Cells[exit]!))
                        Field.TeleportIn.Add(this);
                    break;
                case "Out":
                    if (teleportIns.ContainsKey(properties.Int(++i, -1))) Field.TeleportOut.Add(this);
                    break;
                case "InOut":
                    if (BeyondGap() is { } far && LinkTo(far)) Field.TeleportInOut.Add(this);
                    break;
            }
        }
    }

    /// <summary>Whether objects go over to that cell by a teleport.</summary>
    public bool IsTeleportTo(Cell next) => IsProperty(Property.TeleportIn) && next == OutCell;

    private bool LinkTo(Cell exit)
    {
        string? fault = IsProperty(Property.TeleportIn) || exit.IsProperty(Property.TeleportOut)
            ? "one of them has another"
            : Leads(exit, this, Direction8W.Bottom) || Leads(this, exit, Direction8W.Top) ? "it would close a ring"
            : null;
        if (fault is not null)
        {
            Engine.Log.Warn($"Match3: the teleport from {this} to {exit} is left out, since {fault}.");
            return false;
        }
        property |= Property.TeleportIn;
        exit.property |= Property.TeleportOut;
        neighborhoods[(int)Direction8W.Bottom] = exit;
        exit.neighborhoods[(int)Direction8W.Top] = this;
        return true;
    }

    private static bool Leads(Cell from, Cell to, Direction8W way) =>
        from.FindCell(way, true, cell => cell == to) is not null;

    /// <summary>The next cell in the way out, over any holes.</summary>
    private Cell? BeyondGap()
    {
        Vector2Int position = TilePosition + OutVector;
        while (Extentions.IsInField(position) && Field.GetSafeCell(position) is null) position += OutVector;
        return Field.GetSafeCell(position);
    }
}
