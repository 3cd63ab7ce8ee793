/*
 * Queues counting blockers by colour in a table that all of them share, sorted by their order. The
 * head of a queue listens for released objects and passes each one of its colour to the destroy
 * state that it holds privately. Once a hit doesn't bring it back to rest it stops listening, and
 * its Release hands the turn to the next in line.
 */
namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// Rest of a blocker that is hit whenever an object of its colour goes, anywhere on the board.
    /// Of several blockers of a colour only the first in order counts.
    /// </summary>
    public sealed class StayCounter : IStay
    {
        private static readonly Dictionary<int, SortedList<int, StayCounter>> ColorOrders = [];

        private IState? destroy;
        private SortedList<int, StayCounter>? orders;
        private int order = -1, color;
        private bool active;

        /// <summary>It has become the one that counts.</summary>
        public event System.Action? onActive;

        public bool Active
        {
            get => active;
            private set
            {
                // Without this check a repeated true would subscribe twice, and one released
                // object would count as two hits.
                if (active == value) return;
                active = value;
                if (value) Object.onReleaseTrigger += OnReleasedTrigger;
                else Object.onReleaseTrigger -= OnReleasedTrigger;
            }
        }

        public override IState Initialize(State state, Object _object)
        {
            // Nothing but its colour hits it.
            destroy = transtions[(int)State.Destroy];
            transtions[(int)State.Destroy] = null;
            Tile tile = _object.Tile;
            order = tile.FieldPropertyData(Tile.FieldProperty.Order, _object.FieldProperties);
            color = tile.GetProperty<Tile.PropertyCounter>(Tile.Property.Name.Counter).color;
            if (!ColorOrders.TryGetValue(color, out orders)) ColorOrders[color] = orders = [];
            // A taken order moves to the end of the line: with 0, 1 and 4 present, another 1
            // becomes 5.
            if (orders.ContainsKey(order)) order = orders.Keys[^1] + 1;
            orders.Add(order, this);
            // While the board is still being built a lower order may yet join, so the choice of
            // the head waits until the board is created.
            if (!Field.Exists) Field.onCreated += TryActiveCounter;
            return base.Initialize(state, _object);
        }

        public override void Enter()
        {
            base.Enter();
            if (Field.Exists) TryActiveCounter();
        }

        public void TryActiveCounter()
        {
            if (active || orders is not { Count: > 0 } || orders.Keys[0] != order) return;
            Active = true;
            onActive?.Invoke();
        }

        private void OnReleasedTrigger(Object obj)
        {
            if (obj.TileColor != color || _object.Fsm.current != this) return;
            _object.Fsm.Transition(destroy);
            // A blocker with hits left is back at rest by now and keeps listening; orders is null
            // if the transition has already released it.
            if (orders is null || _object.Fsm.IsStay) return;
            onActive = null;
            Active = false;
        }

        public override void Release()
        {
            Field.onCreated -= TryActiveCounter;
            SortedList<int, StayCounter>? line = orders;
            // Cleared first so that this one can't become active again. It must also leave the
            // line before the next is tried, which checks that its own order comes first.
            orders = null;
            line?.Remove(order);
            if (Field.Instance is not null && line is { Count: > 0 }) line.Values[0].TryActiveCounter();
            onActive = null;
            Active = false;
            destroy = null;
            base.Release();
        }
    }
}
