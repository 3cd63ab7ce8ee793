namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// Answers a hit on a tile that takes several: back to rest while hits are left, else on to its destruction.
    /// </summary>
    public class IStateDamage : IState
    {
        public int hp = 1;

        /// <summary>The end; it has no slot of its own.</summary>
        public IState? destroy;

        public override IState Initialize(State state, Object _object)
        {
            destroy?.Initialize(state, _object);
            return base.Initialize(state, _object);
        }

        public override void Enter()
        {
            Object obj = _object;
            Damage();
            if (hp == 0)
            {
                obj.Fsm.Transition(destroy);
                return;
            }
            obj.Fsm.Transition(State.Stay);
            if (!obj.Fsm.IsStay) return;
            obj.ReleaseTrigger = false; // set by a match that it has survived
            if (obj.Tile.IsSolid) obj.SolidEnable = true;
            // It may have been hit in mid-fall, or while the cell beneath emptied.
            if (Field.GetSafeCell(obj.TilePosition) is { } cell && cell.TopObject == obj) cell.TryFall(true);
        }

        /// <summary>One hit. The last one is told by the destruction.</summary>
        public virtual void Damage()
        {
            if (--hp != 0) Tell(null);
        }

        public override void Release()
        {
            destroy?.Release();
            destroy = null;
            hp = 1;
            base.Release();
        }

        protected void Tell(object? value)
        {
            Blackboard.DamagedObject(_object);
            _object.UpdateEvent(Object.Event.Damage, value);
        }
    }

    /// <summary>
    /// Hits on a blocker that matches beside it set off: one for each match, however many of its tiles touch.
    /// </summary>
    public class DamageSolid : IStateDamage
    {
        private int lastMatchFirst = -1;

        public override IState Initialize(State state, Object _object)
        {
            lastMatchFirst = -1;
            return base.Initialize(state, _object);
        }

        public override void Damage()
        {
            if (IsNewHit()) base.Damage();
        }

        protected bool IsNewHit()
        {
            if (Blackboard.Solid is not { } trigger) return true;
            ReadOnlySpan<int> match = Blackboard.LastMatchIDs.AsSpan(0, Blackboard.lastMatchCount);
            if (!match.Contains(trigger.InstanceID)) return true;
            if (match[0] == lastMatchFirst) return false;
            lastMatchFirst = match[0];
            return true;
        }
    }

    /// <summary>
    /// Hits on a blocker that shows several colours: a match takes its own colour, anything else the lowest left.
    /// </summary>
    public sealed class DamageColors : DamageSolid
    {
        private const int AllColors = (1 << Blackboard.BaseColorCount) - 1;

        private int colors;
        private int[] colorArray = [];

        public override IState Initialize(State state, Object _object)
        {
            colors = _object.IntFieldProperty(Tile.FieldProperty.Colors);
            colorArray = _object.Tile.GetProperty<Tile.PropertyColors>(Tile.Property.Name.ColorGroup).colors;
            return base.Initialize(state, _object);
        }

        public override void Damage()
        {
            int color;
            if (Blackboard.Solid is { } trigger)
            {
                if (!IsNewHit()) return;
                color = trigger.FindTileColor;
                if (color is < 1 or > Blackboard.BaseColorCount || (colors >> (color - 1) & 1) == 0) return;
            }
            else if ((colors & AllColors) == 0)
            {
                if (hp == 0) _object.Dead = true;
                return;
            }
            else color = System.Numerics.BitOperations.TrailingZeroCount(colors) + 1;
            colors &= ~(1 << (color - 1));
            hp--;
            if (hp >= 0) Tell(Array.IndexOf(colorArray, color));
            if (hp == 0) _object.Dead = true;
        }
    }
}
