/*
 * Carries out commands on the board that arrive as untyped data: a list, a dictionary or a cell's
 * position. The handlers unpack it, look up cells and tiles, and then act on the field, on a
 * cell's top object or on that object's state machine. A tile name goes through FindTile, which
 * logs an unknown one, and the handler then skips the entry or gives up. What the reactions have
 * to know, such as the cells of a blast, lies on the Blackboard only while the call runs.
 */
using Engine;

namespace Brix.Match3;

public static partial class Action
{
    /// <summary>Pairs of a cell's index and a tile: puts the tile there, or turns the object there into it.</summary>
    private static object? TransformTiles(object? data)
    {
        var pairs = (ListObject)data!;
        // Steps by two and needs both halves, so a last entry without a partner is ignored.
        for (int i = 0; i + 1 < pairs.Count; i += 2)
        {
            if (FindCell(pairs.Int(i, -1), "TransformTiles") is not { } cell) continue;
            if (FindTile(pairs.String(i + 1, ""), "TransformTiles") is not { } tile) continue;
            // An empty cell, or one whose top lies on a lower layer, gets the tile on top of what
            // is there. Otherwise the top itself is turned, if it has a colour and offers it, or
            // if its tile allows it; any other top stays as it is.
            if (cell.TopObject is not { } top || top.Tile.Layer < tile.Layer)
            {
                cell.PushObject(Field.Instance!.SpawnTile(tile, null, cell.FieldPosition));
                cell.TryFall(true);
            }
            else if (top.ActiveColor != 0 && top.TileColor != 0 || top.Tile.IsFlag(Tile.Flag.변환가능))
            {
                top.Transmute(tile.Key, appear: false);
                // Transmute leaves the old object alive, so it has to be released here.
                top.Release();
            }
        }
        return null;
    }

    /// <summary>Pairs of a cell's index and an effect's name.</summary>
    private static object? SpawnHierarchyObjects(object? data)
    {
        var pairs = (ListObject)data!;
        for (int i = 0; i + 1 < pairs.Count; i += 2)
        {
            Vector2Int position = Extentions.ToTilePosition(pairs.Int(i));
            // The effect is spawned in the name of the cell's top object, which may be none.
            Blackboard.Current = Field.GetSafeTopObject(position);
            Blackboard.SpawnHierarchyObject(position, pairs.String(i + 1, ""));
            Blackboard.Current = null;
        }
        return null;
    }

    private static object? SwapBegin(object? data)
    {
        var swap = (DictionaryObject)data!;
        Vector2Int a = swap.ConvertValue("a", Vector2Int.Zero), b = swap.ConvertValue("b", Vector2Int.Zero);
        bool forceMove = swap.Bool("forceMove");
        // The larger of the two distances must be 1, so diagonal neighbours pass: from 2,3 to 3,4
        // gives 1. The same cell gives 0 and is refused, as is anything further off, unless the
        // move is forced.
        if (forceMove || Math.Max(Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y)) == 1)
            return Field.Instance!.SwapBegin(a, b, forceMove);
        Log.Warn($"Match3: \"SwapBegin\" is refused, since {b} is not next to {a}.");
        return default(Field.SwapResult);
    }

    private static object? SwapEnd(object? data)
    {
        var swap = (DictionaryObject)data!;
        Field.Instance!.SwapEnd(new(Moved("moveableA"), Moved("moveableB"),
            swap.ConvertValue("a", Vector2Int.Zero), swap.ConvertValue("b", Vector2Int.Zero), swap.Bool("success")));
        return null;

        // The top object of the cell with the named index; none when the index is absent, off the
        // board or without a cell.
        Object? Moved(string name) =>
            swap.Int(name, -1) is >= 0 and var index && index < Field.Cells.Length
                ? Field.Cells[index]?.TopObject
                : null;
    }

    /// <summary>Sets off a booster, or whatever else can be tapped; true when it did.</summary>
    private static object? DoublcClick(object? data)
    {
        if (data is not Vector2Int position || Field.GetSafeTopObject(position) is not { } top) return false;
        if (!top.Tile.InFlag(Tile.Flag.부스터 | Tile.Flag.더블탭)
            || top.Fsm.GetTransition(Fsm.State.Destroy) is not { } destroy)
            return false;
        // Object.Explosion locks the state machine, so the lock is lifted before the destroy state
        // is entered.
        top.Fsm.lockState = false;
        top.Fsm.Transition(destroy);
        Blackboard.DoubleTab();
        return true;
    }

    private static object? ReleaseTile(object? data)
    {
        // Releases only an object that already bears the release mark; one that nothing has
        // destroyed stays.
        if (data is Vector2Int position && Field.GetSafeTopObject(position) is { ReleaseTrigger: true } top)
            top.Release();
        return null;
    }

    private static object? DestroyTile(object? data)
    {
        if (FindCell(data, "DestroyTile") is not { } cell) return null;
        // Breeding is tried before the object goes, and only while the blackboard says so; Hammer
        // tries it regardless.
        if (Blackboard.breeding) Breeding.TryBreed(cell.FieldIndex);
        cell.TopObject?.Fsm.Transition(Fsm.State.Destroy);
        return null;
    }

    private static object? SpawnTile(object? data)
    {
        var spawn = (DictionaryObject)data!;
        Vector2Int position = spawn.ConvertValue("position", Vector2Int.Zero);
        Cell? cell = Field.GetSafeCell(position);
        bool push = spawn.Bool("push");
        // A position off the board is refused in any case, a missing cell only when the object is
        // to be pushed into one.
        if (!IsOnBoard(position, "SpawnTile") || push && cell is null) return null;
        if (FindTile(spawn.String("name", ""), "SpawnTile") is not { } tile) return null;
        Object obj = Field.Instance!.SpawnTile(tile, null, Position.Center(position));
        // Without push the object is made at the cell's centre but joins no stack.
        if (push) cell!.PushObject(obj);
        // Clamped to the valid states: -3 becomes 0, and Max becomes Max - 1.
        obj.Fsm.Transition((Fsm.State)Math.Clamp(spawn.Int("state"), 0, (int)Fsm.State.Max - 1));
        return null;
    }

    private static object? SpawnProjectile(object? data)
    {
        var shot = (DictionaryObject)data!;
        // Each kind of projectile has its own pool, so an unknown kind is found out here.
        if (ProjectilePool.Pool.TryGetValue((ProjectileType)shot.Int("type"), out BoardPool<Projectile>? pool))
            pool.New().Initialize(shot, Projectile.InitFlag.None);
        else Log.Warn(
            $"Match3: \"SpawnProjectile\" is refused, since there is no projectile of kind {shot.Int("type")}.");
        return null;
    }

    /// <summary>A cell, then the extents of the blast around it.</summary>
    private static object? Explosion(object? data)
    {
        Vector2Int[] extents = ((ListObject)data!).ConvertArray<Vector2Int>();
        if (extents.Length == 0 || !IsOnBoard(extents[0], "Explosion")) return null;
        // The first entry is the centre; the extents are read from index 1 on.
        int[] cells = Extentions.ToIndexs(extents[0], 1, extents);
        if (Field.GetSafeTopObject(extents[0]) is { } top)
        {
            // Before the release, which clears the object's flags and Breeding with them.
            if (top.Breeding) Breeding.TryBreeds(cells);
            if (top.ReleaseTrigger) top.Release();
        }
        Blackboard.ExplosionIndexs = cells;
        Field.Instance!.TransitionAll(cells, Fsm.State.Destroy);
        Blackboard.ExplosionIndexs = null;
        return null;
    }

    private static object? Hammer(object? data)
    {
        if (FindCell(data, "Hammer") is not { } cell) return null;
        // Comes before the look at the top object, so an empty cell is tried as well.
        Breeding.TryBreed(cell.FieldIndex);
        if (cell.TopObject is not { } top) return null;
        Blackboard.ExplosionIndexs = [cell.FieldIndex];
        top.Fsm.Transition(Fsm.State.Destroy);
        Blackboard.ExplosionIndexs = null;
        return null;
    }

    /// <summary>
    /// The action's name serves only the message; callers must handle null.
    /// </summary>
    private static Tile? FindTile(string key, string action)
    {
        if (Blackboard.TileDictionary.TryGetValue(key, out Tile? tile)) return tile;
        Log.Warn($"Match3: \"{action}\" is refused, since there is no tile \"{key}\".");
        return null;
    }
}
