/*
 * Runs the production of an ice maker while it rests. A move raises one of three Blackboard events
 * that lead to IceMake, which starts a timer; SpawnIce then waits until all tiles rest, tries
 * PlaceIce and reports through onFinish. making allows one production at a time, cancel lets it
 * end without ice, and life tells timers of an earlier use apart. DamageIceMaker sets cancel and
 * returns to this state; a running production goes on through that change.
 */
using MapDesign;

namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// Rest of a blocker that, some time after each move of the player, puts ice on a coloured neighbour. A hit, or ice
    /// that breaks meanwhile, spares the neighbour.
    /// </summary>
    public sealed class StayIceMaker : IStay
    {
        private Tile.PropertyProduction production = null!;
        private int[] neighborhoods = [];
        private int life;
        private bool making, cancel, stayWait;

        public event System.Action? onStart;

        /// <summary>The production is over; true when there is ice.</summary>
        public event Action<bool>? onFinish;

        public override IState Initialize(State state, Object _object)
        {
            production = _object.Tile.GetProperty<Tile.PropertyProduction>(Tile.Property.Name.Production);
            int[] area = _object.Area;
            // The cells around the whole area, without duplicates, without the area itself and
            // without places beside the board. A single cell amid the board has 8 and a block of 2
            // by 2 has 12. They are worked out once, for the place where the object was made.
            neighborhoods =
            [
                .. (from index in area
                    from side in Enumerable.Range(0, 8)
                    let position = Extentions.ToTilePosition(index) + ((Direction8W)side).ToVector2Int()
                    where Field.GetSafeCell(position) is not null
                    select Extentions.ToFieldIndex(position)).Distinct().Except(area),
            ];
            return base.Initialize(state, _object);
        }

        public override void Enter()
        {
            base.Enter();
            Blackboard.onSwap += OnSwap;
            Blackboard.onDoubleTab += IceMake;
            Blackboard.onCombineBooster += IceMake;
        }

        public override void Exit()
        {
            Blackboard.onSwap -= OnSwap;
            Blackboard.onDoubleTab -= IceMake;
            Blackboard.onCombineBooster -= IceMake;
            Object.onReleaseTrigger -= OnReleaseTrigger;
            base.Exit();
        }

        /// <summary>Lets the present production end without ice.</summary>
        public void Cancel() => cancel = true;

        private void OnSwap(bool forceMove)
        {
            if (!forceMove) IceMake();
        }

        private void IceMake()
        {
            if (making) return;
            onStart?.Invoke();
            making = true;
            cancel = false;
            Object.onReleaseTrigger += OnReleaseTrigger;
            // Release raises life, so a timer still running when the state goes back to its pool
            // finds another number and does nothing.
            int now = life;
            Timer.Current!.Invoke(() => { if (now == life) SpawnIce(); }, production.time);
        }

        private void OnReleaseTrigger(Object obj)
        {
            // Only a tile that ChainTiles relates to the produced ones counts. One is enough, so
            // the handler removes itself.
            if (!obj.Tile.ChainTiles(production.Tiles)) return;
            cancel = true;
            Object.onReleaseTrigger -= OnReleaseTrigger;
        }

        private void SpawnIce()
        {
            // While something still moves, this subscribes SpawnIce to onAllStayTiles and leaves;
            // the event then calls it again. making stays true in the meantime, so further moves
            // start no second production.
            StayWait = !Blackboard.IsAllStayTiles;
            if (stayWait) return;
            making = false;
            Object.onReleaseTrigger -= OnReleaseTrigger;
            bool placed = !cancel && PlaceIce();
            onFinish?.Invoke(placed);
        }

        private bool PlaceIce()
        {
            List<int> open = [.. neighborhoods];
            while (open.Count > 0)
            {
                // The loop ends only because each draw takes its index out of open, so no cell is
                // tried twice.
                Cell cell = Field.Cells[FixedRandom.TakePrivate(open)]!;
                // Stay sets ActiveColor to 0 on leaving, so an ordinary tile that isn't resting is
                // passed over like an uncoloured one.
                if (cell.TopObject is not { ActiveColor: not 0 } top) continue;
                // An empty entry in Tiles is a valid draw and means that this production gives no
                // ice, even if other cells are left.
                if (production.Tiles[FixedRandom.Private(0, production.Tiles.Length)] is not { } ice) return false;
                cell.PushObject(Field.Instance!.SpawnTile(ice, null, top.FieldPosition));
                // The new ice changes a cell that the present tip uses, so the tip has to be found
                // again.
                if (cell.FieldIndex == PlayTips.from || cell.FieldIndex == PlayTips.to) PlayTips.ReMakeTip();
                return true;
            }
            return false;
        }

        /// <summary>
        /// Setting the same value twice does nothing, which keeps SpawnIce subscribed at most once.
        /// </summary>
        private bool StayWait
        {
            set
            {
                if (stayWait == value) return;
                stayWait = value;
                if (value) Blackboard.onAllStayTiles += SpawnIce;
                else Blackboard.onAllStayTiles -= SpawnIce;
            }
        }

        public override void Release()
        {
            StayWait = false;
            making = false;
            cancel = false;
            life++;
            onStart = null;
            onFinish = null;
            base.Release();
        }
    }

    /// <summary>A hit on an ice maker: it only costs it the present production.</summary>
    public sealed class DamageIceMaker : IStateDamage
    {
        public override void Enter()
        {
            if (_object.Fsm.states[(int)State.Stay] is not StayIceMaker stay) return;
            stay.Cancel();
            // Passes the state itself, not a request, so neither a lock nor the table of
            // transitions can refuse the way back.
            _object.Fsm.Transition(stay);
        }

        public override void Damage() { }
    }
}
