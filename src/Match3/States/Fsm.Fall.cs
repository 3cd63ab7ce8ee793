/*
 * Moves a single object over the board, a step for each tick of Timer.Current. BeginFall
 * subscribes the handler; each tick runs Move, then Advance, and UpdatePosition takes over once
 * the point ahead lies in another tile. There the object is handed to the next cell by UpdateCell
 * or comes to rest in Land. After a teleport UpdateTeleportIn takes the place of UpdateFall until
 * the object has slid out of the entry. Whether teleportIn is set tells which of the two is
 * subscribed, so both must change together.
 */
namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>A falling object. It belongs to a cell as soon as it is past the middle of the one before.</summary>
    public sealed class Fall : IStateFall
    {
        // PERF: made once, so that starting and stopping costs no memory.
        private readonly System.Action updateFall, updateTeleportIn;

        /// <summary>The cell the object belongs to; none until a drop has reached its first.</summary>
        private Cell? cell;

        /// <summary>The teleport entry that the object is still sliding out of.</summary>
        public Cell? teleportIn { get; private set; }

        public Fall()
        {
            updateFall = UpdateFall;
            updateTeleportIn = UpdateTeleportIn;
        }

        public override void BeginFall(Vector2Int forward, Cell? cell)
        {
            teleportIn = null;
            SetForward(forward, Blackboard.fallFrameFieldSpeed);
            _object.Falling = true;
            _object.UpdateEvents(Object.Event.FallStart, Object.IsBlock);
            this.cell = cell;
            // Subscribed before the first step, because that step may already end in Land, whose
            // change of state runs Exit and removes the handler again.
            Timer.Current!.onUpdateTile += updateFall;
            Position position = _object.FieldPosition;
            Vector2Int next = (position + bound).TilePosition;
            // From a cell's middle the point ahead is already in the next tile, so that cell is
            // claimed now and not a frame later. An object without a cell looks for its first one
            // here.
            if (cell is null || next != _object.TilePosition) UpdatePosition(position, next);
        }

        /// <summary>
        /// teleportIn, move, aceel and bound keep their values here, since FallDestroy reads them
        /// on entering, which comes after this exit. Only forward is reset, by the base.
        /// </summary>
        public override void Exit()
        {
            Timer.Current!.onUpdateTile -= teleportIn is null ? updateFall : updateTeleportIn;
            cell = null;
            _object.Falling = false;
            base.Exit();
        }

        private void UpdateFall() => Advance(Move());

        private void Advance(Position position)
        {
            Vector2Int next = (position + bound).TilePosition;
            if (next == _object.TilePosition) _object.FieldPosition = position;
            else UpdatePosition(position, next);
        }

        private void UpdatePosition(Position position, Vector2Int ahead)
        {
            // Inside the board the way is given by the cell's OutCell, and the tile ahead counts
            // only for an object without a cell. If that way is missing or blocked, CheckSideFall
            // may offer another cell and its direction; with none, the fall ends.
            Cell? next = cell is null ? Field.GetSafeCell(ahead) : cell.OutCell;
            Vector2Int direction = next?.InDirection ?? forward;
            if (next is null or { HasBlock: true }) next = cell?.CheckSideFall(out direction);
            if (next is null)
            {
                Land();
                return;
            }
            bool teleport = cell is not null && cell.IsTeleportTo(next);
            if (teleport) direction = cell!.InDirection; // the exit's own way begins where the object comes out
            if (direction != forward && cell is not null)
            {
                int speed = Math.Max(Math.Abs(move.intX), Math.Abs(move.intY));
                SetForward(direction, speed);
                // What was travelled past the old cell's middle is laid out again along the new
                // direction: 30 counts beyond it become 30 counts from the same middle on the new
                // way, so a turn loses no distance.
                position = Along(cell, direction, Beyond(position, cell));
            }
            _object.TilePosition = next.TilePosition;
            _object.FieldPosition = position;
            UpdateCell(next, teleport);
        }

        private void Land()
        {
            Object obj = _object;
            // Drops what is left of the way before Stay is entered, so that the object rests
            // exactly in the middle of its tile.
            obj.FieldPosition = Position.Center(obj.TilePosition);
            obj.UpdateEvents(Object.Event.FallStop, Object.IsBlock);
            obj.Fsm.Transition(State.Stay);
            Field.Instance?.StopFallObject(obj);
        }

        /// <summary>
        /// Hands the object and what it carries to the next cell; the one before then fills up again.
        /// </summary>
        private void UpdateCell(Cell next, bool teleport)
        {
            Object obj = _object;
            Cell? left = cell;
            for (Object? carried = obj.Prev; carried is not null && Object.IsBlock(carried);)
            {
                // Read before the hand-over, so that the walk follows the links as they were in
                // the old cell.
                Object? below = carried.Prev;
                left?.DetacheObject(carried);
                next.PushObject(carried);
                carried = below;
            }
            left?.OutObject(obj);
            next.PushObject(obj);
            cell = next;
            if (teleport)
            {
                teleportIn = left;
                Timer.Current!.onUpdateTile -= updateFall;
                Timer.Current!.onUpdateTile += updateTeleportIn;
            }
            // Comes last: cell and the handlers are already switched, so whatever this call sets
            // off finds the hand-over complete.
            left?.DetachObjectOut(obj);
        }

        /// <summary>
        /// The object already belongs to the exit cell but is still drawn at the entry. Once it is
        /// more than half a cell past the entry's middle, it jumps to the exit: a distance of
        /// HalfUnit + 5 becomes HalfUnit + 5 - Unit, which is negative and so lies before the
        /// exit's middle.
        /// </summary>
        private void UpdateTeleportIn()
        {
            Position position = Move();
            int distance = Beyond(position, teleportIn!);
            if (distance <= Position.HalfUnit)
            {
                _object.FieldPosition = position;
                return;
            }
            teleportIn = null;
            Timer.Current!.onUpdateTile -= updateTeleportIn;
            Timer.Current!.onUpdateTile += updateFall;
            Vector2Int direction = cell!.InDirection;
            if (direction != forward) SetForward(direction, Math.Max(Math.Abs(move.intX), Math.Abs(move.intY)));
            Advance(Along(cell, direction, distance - Position.Unit));
        }
    }
}
