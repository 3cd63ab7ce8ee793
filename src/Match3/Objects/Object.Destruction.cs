namespace Brix.Match3;

// What becomes of an object when it is destroyed: another tile in its place, or a blast around it.
public partial class Object
{
    /// <summary>
    /// Puts an object of another tile into the cell and returns it; this one still has to be released.
    /// On another layer the new one comes beside this one, unless that layer is taken: then there is none.
    /// </summary>
    public Object? Transmute(string tile, bool appear)
    {
        Tile newTile = Blackboard.TileDictionary[tile];
        // What another tile has driven out of its cell turns into nothing.
        if (Outside || Field.Instance is not { } board || Field.GetSafeCell(TilePosition) is not { } cell) return null;
        flags |= Flags.Transmute;
        bool sameLayer = newTile.Layer == Tile.Layer;
        if (sameLayer)
        {
            Object? carried = ReleaseTrigger && Tile.IsFlag(Tile.Flag.동반자살) ? prev : null;
            cell.OutObject(this);
            while (carried is not null && IsBlock(carried))
            {
                Object? below = carried.prev;
                cell.OutObject(carried);
                carried.DestroyOutside();
                carried = below;
            }
        }
        else if (cell.FindTile(t => t.Layer == newTile.Layer) is { } other)
        {
            if (Tile.IsFlag(Tile.Flag.동반자살) && other.Fsm.GetTransition(Fsm.State.Destroy) is Fsm.IStateDestroy destroy)
                destroy.transmute = tile;
            return null;
        }

        Blackboard.Previous = this;
        bool ownView = !sameLayer || appear || newTile.IsFlag(Tile.Flag.고정) != Tile.IsFlag(Tile.Flag.고정)
            || newTile.isTileMap || Tile.isTileMap;
        transforming = !ownView;
        Object made = board.SpawnTile(newTile, FieldProperties, cell.FieldPosition);
        transforming = false;
        if (!ownView)
        {
            Blackboard.Current = made;
            onTransform?.Invoke(made);
            Blackboard.Current = null;
        }
        Blackboard.Previous = null;
        cell.PushObject(made);
        if (appear && Tile.AppearFrame > 0) made.Fsm.Transition(Fsm.State.Appear);
        else cell.TryFall(true);
        return made;
    }

    /// <summary>
    /// Destroys what lies around after the property's time. The object goes with the blast, unless its tile says
    /// otherwise.
    /// </summary>
    public void Explosion(Tile.PropertyExplosion propertyExplosion)
    {
        Fsm.lockState = true;
        bool hasTime = Tile.HasPropertyData(Tile.Property.Name.DestroyTime);
        bool releaseAfter = !hasTime && !Tile.IsFlag(Tile.Flag.수동제거);
        if (hasTime) ReleaseOnDestroyFrame();
        int id = InstanceID;
        Timer clock = Timer.Current!;
        bool atOnce = true;
        clock.Invoke(Blast, propertyExplosion.time);
        atOnce = false;

        void Blast()
        {
            if (!Lives(id)) return;
            int[] cells = propertyExplosion.ToIndexs(TilePosition);
            if (Breeding) Match3.Breeding.TryBreeds(cells);
            Blackboard.ExplosionIndexs = cells;
            Field.Instance?.TransitionAll(cells, Fsm.State.Destroy);
            Blackboard.ExplosionIndexs = null;
            // A blast without delay runs inside the destroy state, which still needs its object.
            if (releaseAfter) clock.Invoke(() => { if (Lives(id)) Release(); }, atOnce ? 1 : 0);
        }
    }

    /// <summary>The end of an object that has no cell any more, whatever it could still take.</summary>
    private void DestroyOutside()
    {
        Fsm.Transition(Fsm.State.Destroy);
        if (Fsm.current is not Fsm.IStateDestroy) ReleaseOnDestroyFrame();
    }
}
