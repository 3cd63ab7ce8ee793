namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// The last state of every object: marked for release, and taking its stack along when its tile does so.
    /// </summary>
    public abstract class IStateDestroy : IState
    {
        /// <summary>The cell where the match makes a booster; -1 when it makes none.</summary>
        public int combinePivot = -1;

        /// <summary>The tile that the object turns into.</summary>
        public string transmute = "";

        public override void Enter()
        {
            Object obj = _object;
            obj.ReleaseTrigger = true;
            if (!obj.Dead)
            {
                Blackboard.DamagedObject(obj);
                obj.UpdateEvent(Object.Event.Damage);
            }
            if (!obj.Tile.IsFlag(Tile.Flag.동반자살) || obj.Next is not null) return;
            for (Object? below = obj.Prev; below is not null && Object.IsBlock(below);)
            {
                Object? next = below.Prev;
                below.Fsm.Transition(State.Destroy);
                below = next;
            }
        }

        public override void Exit()
        {
            combinePivot = -1;
            transmute = "";
        }
    }

    /// <summary>
    /// Destruction: tells the views, becomes the booster of its match or what its tile turns into, explodes, or just
    /// goes.
    /// </summary>
    public sealed class Destroy : IStateDestroy
    {
        public override void Enter()
        {
            Object obj = _object;
            Tile tile = obj.Tile;
            var explosion = obj.DisableExplosion
                ? null
                : tile.GetPropertyData(Tile.Property.Name.Explosion) as Tile.PropertyExplosion;
            Spread(explosion is not null || tile.IsFlag(Tile.Flag.부스터));
            Announce();

            if (transmute.Length > 0) obj.Transmute(transmute, appear: true);
            else TransformProperty();

            if (explosion is not null) obj.Explosion(explosion);
            else if (!tile.IsFlag(Tile.Flag.수동제거)) obj.ReleaseOnDestroyFrame();
            base.Enter();
        }

        private void Spread(bool carries)
        {
            if (carries && Breeding.OnActive(_object.FieldIndex)) _object.Breeding = true;
            if (_object.Breeding) Breeding.TryBreed(_object.FieldIndex);
        }

        private void Announce()
        {
            Object obj = _object;
            if (combinePivot == -1)
            {
                obj.UpdateEvent(obj.DrillBlock ? Object.Event.DrillBlock : Object.Event.Destroy);
                return;
            }
            Blackboard.MoveToPivot = Extentions.ToTilePosition(combinePivot);
            bool pivot = obj.FieldIndex == combinePivot;
            obj.UpdateEvents(pivot ? Object.Event.CombineShift : Object.Event.CombineMove, IsColorLayer);
            if (pivot || obj.Tile.Layer <= Blackboard.ColorTileLayer) return;
            // The coloured tile beneath a cover shows again.
            if (!obj.Tile.IsFlag(Tile.Flag.동반자살)) obj.UpdateEvents(Object.Event.Show, IsColorLayer);
            obj.UpdateEvent(Object.Event.Destroy);
        }

        private static bool IsColorLayer(Object obj) => obj.Tile.Layer == Blackboard.ColorTileLayer;

        /// <summary>Turns the object into what its tile names, at once or after a while.</summary>
        public void TransformProperty()
        {
            if (_object.Tile.GetPropertyData(Tile.Property.Name.Transform) is not Tile.PropertyTile property) return;
            if (((Tile.SpawnTile)property).Select is not { } tile) return;
            Object obj = _object;
            int id = obj.InstanceID;
            if (property.time == 0) obj.Transmute(tile.Key, appear: false);
            else Timer.Current!.Invoke(
                () => { if (obj.Lives(id)) obj.Transmute(tile.Key, appear: false); }, property.frame);
        }
    }
}
