namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// Base of all falls: speed, acceleration and the point ahead that tells when the next cell is reached.
    /// </summary>
    public abstract class IStateFall : IState
    {
        // Half a cell and one count: from a cell's middle the point ahead lies in the next one.
        private const int Ahead = Position.HalfUnit + 1;

        public static readonly Vector2Int NoForward = new(int.MaxValue, int.MaxValue);

        /// <summary>Displacement a frame.</summary>
        public Position move;

        /// <summary>Change of <see cref="move"/> a frame.</summary>
        public Vector2Int aceel;

        public Position bound;
        public Vector2Int forward = NoForward;

        /// <summary>Starts the fall; whoever enters this state calls it right after.</summary>
        public abstract void BeginFall(Vector2Int forward, Cell? cell);

        public override void Exit() => forward = NoForward;

        public void SetForward(Vector2Int forward, int startMove)
        {
            this.forward = forward;
            move = new(forward.X * startMove, forward.Y * startMove);
            bound = new(forward.X * Ahead, forward.Y * Ahead);
            aceel = forward * Blackboard.fallFrameFieldAceel;
        }

        /// <summary>The new place of the object, by the speed of the last frame; then it gets faster.</summary>
        public Position Move()
        {
            Position position = _object.FieldPosition + move;
            int max = Blackboard.fallFrameFieldMax;
            move = new(Math.Clamp(move.intX + aceel.X, -max, max), Math.Clamp(move.intY + aceel.Y, -max, max));
            return position;
        }

        /// <summary>How far a point lies beyond the middle of a cell, along that cell's gravity.</summary>
        protected static int Beyond(Position position, Cell cell)
        {
            Position way = position - cell.FieldPosition;
            Vector2Int down = cell.InDirection;
            return way.intX * down.X + way.intY * down.Y;
        }

        protected static Position Along(Cell cell, Vector2Int direction, int distance) =>
            cell.FieldPosition + new Position(direction.X * distance, direction.Y * distance);
    }
}
