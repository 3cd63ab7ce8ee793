/*
 * Carries a hit object on to the middle of its cell and then requests Destroy. Enter takes the
 * motion over from the Fall slot and subscribes the handler that fits teleportIn; UpdateTeleportIn
 * hands over to UpdateFall when the object leaves the entry. No further cell is claimed on the
 * way.
 */
namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// A falling object that was hit: it goes on to the middle of its cell and is destroyed there. It no longer counts
    /// as falling.
    /// </summary>
    public sealed class FallDestroy : IStateFall
    {
        private readonly System.Action updateFall, updateTeleportIn;
        private Cell? teleportIn;

        public FallDestroy()
        {
            updateFall = UpdateFall;
            updateTeleportIn = UpdateTeleportIn;
        }

        public override void BeginFall(Vector2Int forward, Cell? cell) =>
            throw new NotSupportedException(
                "A fall can't begin as one that ends in destruction. Request Fall, then Destroy.");

        public override void Enter()
        {
            // Fsm.Transition has run the fall's Exit by now, but these fields outlast it. A state
            // in that slot that is not a Fall gives no teleport entry.
            if (_object.Fsm.states[(int)State.Fall] is IStateFall fall)
            {
                move = fall.move;
                aceel = fall.aceel;
                bound = fall.bound;
                teleportIn = (fall as Fall)?.teleportIn;
            }
            _object.MenualTilePosition = true;
            Timer.Current!.onUpdateTile += teleportIn is null ? updateFall : updateTeleportIn;
        }

        public override void Exit()
        {
            _object.FieldPosition = Position.Center(_object.TilePosition);
            // teleportIn picks the handler to remove, so it may be cleared only afterwards.
            Timer.Current!.onUpdateTile -= teleportIn is null ? updateFall : updateTeleportIn;
            teleportIn = null;
            _object.MenualTilePosition = false;
            base.Exit();
        }

        private void UpdateFall() => Advance(Move());

        private void Advance(Position position)
        {
            // bound reaches HalfUnit + 1 ahead, so the point leaves the tile as soon as the object
            // is at the middle. The small overshoot doesn't show, for Exit puts the object on the
            // centre.
            if ((position + bound).TilePosition == _object.TilePosition) _object.FieldPosition = position;
            else _object.Fsm.Transition(State.Destroy);
        }

        private void UpdateTeleportIn()
        {
            Position position = Move();
            int distance = Beyond(position, teleportIn!);
            if (distance <= Position.HalfUnit)
            {
                _object.FieldPosition = position;
                return;
            }
            // No cell is kept here, so the exit is found through the entry and has to be read
            // before teleportIn is cleared.
            Cell exit = teleportIn!.OutCell!;
            teleportIn = null;
            Timer.Current!.onUpdateTile -= updateTeleportIn;
            Timer.Current!.onUpdateTile += updateFall;
            SetForward(exit.InDirection, Math.Max(Math.Abs(move.intX), Math.Abs(move.intY)));
            Advance(Along(exit, exit.InDirection, distance - Position.Unit));
        }
    }
}
