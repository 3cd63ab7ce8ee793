namespace Brix.Match3;

// States that hold an object still, and those that only pass on what is asked of it.
public sealed partial class Fsm
{
    /// <summary>Being swapped. Also holds an object still for producers and sweeps.</summary>
    public sealed class ISwap : IState
    {
        public bool forceMove;

        public override void Enter() => _object.Fsm.lockState = true;
        public override void Exit() => forceMove = false;

        /// <summary>
        /// Puts the object down at the end of a swap: a booster goes off, a match is made, or it tries to fall.
        /// </summary>
        public void Finish(Cell toCell, bool swapSuccess)
        {
            Object obj = _object;
            Fsm fsm = obj.Fsm;
            fsm.lockState = false;
            bool detonate = swapSuccess && !forceMove && obj.Tile.IsFlag(Tile.Flag.부스터);
            obj.FieldPosition = toCell.FieldPosition;
            detonate = detonate && fsm.Transition(State.Destroy) is not null;
            if (!detonate) fsm.Transition(State.Stay);
            Colors.Combination combination = toCell.Combination();
            if (combination.match != Colors.Match.None) Field.Instance?.Match(combination, toCell.FieldIndex);
            else if (!detonate) toCell.TryFall(true);
        }

        /// <summary>Ends the hold with a request.</summary>
        public void Transition(State state)
        {
            Fsm fsm = _object.Fsm;
            fsm.lockState = false;
            fsm.Transition(state);
        }
    }

    /// <summary>Coming into being: held still for the tile's time.</summary>
    public sealed class Appear : IState
    {
        private int times;

        /// <summary>Runs once, when the state is left.</summary>
        public event System.Action? onExit;

        public override void Enter()
        {
            int time = ++times;
            _object.Fsm.lockState = true;
            _object.UpdateEvent(Object.Event.Appear);
            Timer.Current!.Invoke(() => Finish(time), _object.Tile.AppearFrame);
        }

        public override void Exit()
        {
            times++;
            System.Action? exit = onExit;
            onExit = null;
            exit?.Invoke();
        }

        private void Finish(int time)
        {
            if (time != times) return; // left early
            Object obj = _object;
            obj.Fsm.lockState = false;
            obj.Fsm.Transition(State.Stay);
            Field.GetSafeCell(obj.TilePosition)?.TryFall(true);
        }
    }

    /// <summary>Only tells that it was entered.</summary>
    public sealed class IStateEvent : IState
    {
        public Action<Object>? onEvent;

        public override void Enter() => onEvent?.Invoke(_object);

        public override void Release()
        {
            onEvent = null;
            base.Release();
        }
    }

    /// <summary>Only tells that a fall was begun; moves nothing itself.</summary>
    public sealed class IStateFallEvent : IStateFall
    {
        public Action<Object, Vector2Int, Cell?>? onEvent;

        public override void BeginFall(Vector2Int forward, Cell? cell) => onEvent?.Invoke(_object, forward, cell);

        public override void Release()
        {
            onEvent = null;
            base.Release();
        }
    }
}
