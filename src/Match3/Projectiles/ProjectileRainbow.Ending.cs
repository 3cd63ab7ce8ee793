/*
 * Finishes a sweep once no cell is left to pick and the wait for the last bolt is over. End
 * destroys the picked objects, or swaps them for boosters that then go off, and frees what the
 * picks held. After the OnEnd hook and the onEnd event, Finish counts endFrame down and releases
 * the sweep.
 */
namespace Brix.Match3;

// What a sweep does with all that it has picked.
public partial class ProjectileRainbow
{
    private void End()
    {
        Blackboard.breeding = breeding;
        // Colours under a cover are let go last, when all covers have been hit.
        var covered = new List<Target>();
        // ReadTransmutes fills either all entries or none, so the first one decides for all.
        if (transmutes[0] is null) DestroyTargets(covered);
        else TransmuteTargets(covered);
        foreach (Target target in covered) LetGo(target.Colored, target.ColoredID);
        Blackboard.breeding = false;
        OnEnd();
        onEnd?.Invoke();
        UpdateAction = Finish;
    }

    /// <summary>Runs right after the sweep's own effect.</summary>
    protected virtual void OnEnd() { }

    private void DestroyTargets(List<Target> covered)
    {
        foreach (Target target in targets)
        {
            if (breeding) Breeding.TryBreed(target.Cell.FieldIndex);
            if (target.Cell.TopObject is not { } top) continue;
            TryMatchEvent(target.Cell, top);
            if (top.Tile.Layer == Blackboard.ColorTileLayer) LetGo(target.Colored, target.ColoredID);
            else covered.Add(target);
            // The pick has locked the top, so it is let go before Destroy is asked of it.
            LetGo(target.Top, target.TopID);
            top.Fsm.Transition(Fsm.State.Destroy);
        }
    }

    private void TransmuteTargets(List<Target> covered)
    {
        var made = new Queue<Object>();
        foreach (Target target in targets)
        {
            Cell cell = target.Cell;
            if (cell.TopObject is not { } top) continue;
            if (top.Tile.Layer != Blackboard.ColorTileLayer)
            {
                covered.Add(target);
                TryMatchEvent(cell, top);
                LetGo(target.Top, target.TopID);
                top.Fsm.Transition(Fsm.State.Destroy);
                continue;
            }
            cell.OutObject(top);
            if (breeding) Breeding.TryBreed(cell.FieldIndex);
            // Indexes past the array wrap round: with 32 entries, cell 35 takes entry 3.
            Object booster = Field.Instance!.SpawnTile(
                transmutes[cell.FieldIndex % transmutes.Length]!, null, cell.FieldPosition);
            cell.PushObject(booster);
            made.Enqueue(booster);
            TryMatchEvent(cell, top);
            top.Release();
        }
        onTransmuteObjects?.Invoke(made);
        OnTransmute(made);
        // A pass of its own, so that listeners get the whole queue first and no booster goes off
        // while cells are still being changed.
        foreach (Object booster in made) booster.Fsm.Transition(Fsm.State.Destroy);
    }

    protected virtual void OnTransmute(Queue<Object> objects) { }

    /// <summary>Goals count a swept object like a matched one.</summary>
    private static void TryMatchEvent(Cell cell, Object obj)
    {
        // The last match is cut down to this one object before the cell is told.
        Blackboard.ClearLastMatch();
        Blackboard.AddLastMatch(obj.InstanceID);
        cell.OnMatchObject(obj, combine: false);
    }

    private static void LetGo(Object? obj, int id)
    {
        // An object that no longer lives under the id noted at the pick is left alone.
        if (obj?.Lives(id) != true) return;
        if (obj.Fsm.current is Fsm.ISwap hold) hold.Transition(Fsm.State.Stay);
        else obj.Fsm.lockState = false;
    }
}
