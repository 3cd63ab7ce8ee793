/*
 * Moves a group as one body in a straight line, tile by tile. Each tick runs Move and Advance,
 * which shifts the group and its members by a tile when the cells before fallMembers are open, and
 * otherwise calls Land. fallMembers has to be filled before each BeginFall, since Exit replaces it
 * with an empty queue and an empty queue holds nothing back.
 */
namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// The fall of an object that covers several cells: straight, and only while all cells before it are free.
    /// </summary>
    public sealed class GroupFall : IStateFall
    {
        private readonly System.Action updateFall;

        /// <summary>The members that need a free cell before them.</summary>
        public Queue<Object> fallMembers = [];

        public GroupFall() => updateFall = UpdateFall;

        private Group Group => (Group)_object;

        public override void BeginFall(Vector2Int forward, Cell? cell)
        {
            SetForward(forward, Blackboard.fallFrameFieldSpeed);
            Group.GroupFalling = true;
            _object.UpdateEvent(Object.Event.FallStart);
            Timer.Current!.onUpdateTile += updateFall;
            // Tries the first tile at once, with the speed not yet applied. If it is blocked, Land
            // runs within this call and Exit removes the handler subscribed above.
            Advance(_object.FieldPosition);
        }

        public override void Exit()
        {
            Timer.Current!.onUpdateTile -= updateFall;
            Group.GroupFalling = false;
            fallMembers = [];
            base.Exit();
        }

        private void UpdateFall() => Advance(Move());

        private void Advance(Position position)
        {
            // The step is zero while the point ahead is still in the group's own tile, and one
            // tile along forward when it crosses over.
            Vector2Int next = (position + bound).TilePosition, step = next - _object.TilePosition;
            if (step == Vector2Int.Zero) Group.GroupFieldPosition = position;
            else if (fallMembers.All(member => IsOpen(member.TilePosition + step)))
            {
                Group.GroupFieldPosition = position;
                _object.TilePosition = next;
                Group.MoveMembers(step);
            }
            else Land();
        }

        /// <summary>
        /// A place beside the board has no cell and counts as closed. So do teleport exits and
        /// cells with another gravity, because a group neither teleports nor turns.
        /// </summary>
        private bool IsOpen(Vector2Int position) =>
            Field.GetSafeCell(position) is { HasBlock: false } cell && !cell.IsProperty(Cell.Property.TeleportOut)
                && cell.InDirection == forward;

        private void Land()
        {
            Group group = Group;
            group.GroupFieldPosition = Position.Center(group.TilePosition);
            group.UpdateEvent(Object.Event.FallStop);
            group.GroupTransition(State.Stay);
            group.ShowColors();
            Field.Instance?.StopFallObject(group);
        }
    }
}
