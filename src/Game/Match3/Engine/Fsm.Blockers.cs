namespace Brix.Match3;

// States of blockers that cover several cells, count or make ice.
public sealed partial class Fsm
{
    public sealed class GroupFall : IStateFall
    {
        public override void BeginFall(Vector2Int forward, Cell? cell) { }
    }

    public sealed class StayCounter : IStay;

    public sealed class StayIceMaker : IStay;

    public sealed class DamageIceMaker : IStateDamage;
}
