namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>Base of all rest states: the board counts who rests.</summary>
    public class IStay : IState
    {
        public override void Enter() => Object.StayObject++;
        public override void Exit() => Object.StayObject--;
    }

    /// <summary>Rest of an ordinary tile, which offers its colour for matches.</summary>
    public class Stay : IStay
    {
        public override void Enter()
        {
            base.Enter();
            _object.ActiveColor = _object.TileColor;
            Field.GetSafeCell(_object.TilePosition)?.UpdateColor();
        }

        public override void Exit()
        {
            _object.ActiveColor = 0;
            Field.GetSafeCell(_object.TilePosition)?.UpdateColor();
            base.Exit();
        }
    }

    /// <summary>Rest of a tile that leaves the board on a collector cell, as soon as nothing lies on it.</summary>
    public sealed class StayCollector : Stay
    {
        private Cell? collectorCell;

        public override void Enter()
        {
            base.Enter();
            if (Field.GetSafeCell(_object.TilePosition) is not { } cell || !cell.IsProperty(Cell.Property.Collector))
                return;
            if (cell.TopObject == _object) Collect();
            else
            {
                collectorCell = cell;
                cell.onDetachObject += CheckCollector;
            }
        }

        public override void Exit()
        {
            StopWaiting();
            base.Exit();
        }

        private void CheckCollector(Cell cell, Object obj)
        {
            if (cell.TopObject != _object) return;
            StopWaiting();
            Collect();
        }

        private void StopWaiting()
        {
            if (collectorCell is not null) collectorCell.onDetachObject -= CheckCollector;
            collectorCell = null;
        }

        private void Collect()
        {
            _object.Fsm.lockState = true;
            _object.ReleaseOnDestroyFrame();
        }
    }
}
