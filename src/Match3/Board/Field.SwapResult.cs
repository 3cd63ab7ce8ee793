namespace Brix.Match3;

public sealed partial class Field
{
    /// <summary>How a swap came out, on its way from the beginning to the end of the motion.</summary>
    public struct SwapResult(Object? moveableA, Object? moveableB, Vector2Int a, Vector2Int b, bool success)
    {
        /// <summary>The object that the player moved; none when the swap did not start.</summary>
        public Object? moveableA = moveableA;

        /// <summary>The object that moves the other way, if any.</summary>
        public Object? moveableB = moveableB;

        /// <summary>From where to where.</summary>
        public Vector2Int a = a, b = b;

        /// <summary>The swap stands.</summary>
        public bool success = success;

        /// <summary>How many frames the motion takes.</summary>
        public int swapFrame;

        public readonly bool IsCombineBooster =>
            success && moveableB is not null && moveableA!.Tile.IsFlag(Tile.Flag.부스터)
            && moveableB.Tile.IsFlag(Tile.Flag.부스터);

        public readonly bool IsSwapTile => success && !IsCombineBooster;

        /// <summary>Tells the views what to show; the event of the moved object.</summary>
        public Object.Event UpdateEvent()
        {
            swapFrame = Blackboard.swapFrame;
            if (success)
            {
                Raise(moveableA, b, Object.Event.SwapSuccess);
                if (!IsCombineBooster && moveableB is not null)
                {
                    Raise(moveableB, a, Object.Event.SwapSuccess);
                    Blackboard.MoveToPivot = b;
                }
                moveableA!.UpdateEvent(Object.Event.MatchPivot);
                return Object.Event.SwapSuccess;
            }
            if (moveableA is null)
                return moveableB is null ? Object.Event.Create : Raise(moveableB, a, Object.Event.SwapBlock);
            Object.Event e = moveableB is null && GetSafeCell(b) is null or { HasBlock: true }
                ? Object.Event.SwapBlock
                : Object.Event.SwapRollBack;
            Raise(moveableA, b, e);
            if (moveableB is not null) Raise(moveableB, a, e);
            if (e == Object.Event.SwapRollBack) swapFrame = Blackboard.swapRollbackFrame;
            return e;
        }

        /// <summary>
        /// The result as the data of the action that ends the swap: the objects by the cells they stand in.
        /// </summary>
        public readonly DictionaryObject ToDictionary() => new()
        {
            ["a"] = a,
            ["b"] = b,
            ["moveableA"] = IndexOf(moveableA, b),
            ["moveableB"] = IndexOf(moveableB, a),
            ["success"] = success,
        };

        private readonly int IndexOf(Object? moveable, Vector2Int moved) =>
            moveable is null ? -1 : Extentions.ToFieldIndex(IsSwapTile ? moved : moveable.TilePosition);

        private static Object.Event Raise(Object? moveable, Vector2Int to, Object.Event e)
        {
            Blackboard.MoveToPivot = to;
            moveable?.UpdateEvents(e, Object.IsBlock);
            return e;
        }
    }
}
