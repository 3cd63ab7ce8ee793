using MapDesign;

namespace Brix.Match3;

// From matches to destruction.
public sealed partial class Field
{
    private static readonly int matchShapes = Enum.GetValues<Colors.Match>().Length;

    // Cells to measure when nothing falls any more, in the order they were added. PERF: the marks save a search.
    private readonly List<int> needCheckMatch = [];
    private readonly bool[] marked;

    /// <summary>
    /// Destroys what a match holds and places its booster. Pivot -1 leaves the booster's cell to the shape.
    /// </summary>
    public void Match(Colors.Combination combination, int pivot)
    {
        if (combination.match == Colors.Match.None) return;
        if (pivot == -1) pivot = combination.CaclDefaultPivot();
        if (pivot == -1) return;
        Tile? booster = Blackboard.BoosterDictionary.GetValueOrDefault(combination.match);
        List<(Object Object, Fsm.IState State)> taken = LockTransitions(combination.Indexes, Fsm.State.Destroy);
        Blackboard.OnMatchTiles(combination.Indexes);
        Blackboard.ClearLastMatch();
        foreach ((Object obj, _) in taken) Blackboard.AddLastMatch(obj.InstanceID);
        foreach ((Object obj, Fsm.IState state) in taken)
        {
            bool onPivot = obj.FieldIndex == pivot, balloon = booster is null && obj.Tile.IsFlag(Tile.Flag.풍선);
            if ((booster is not null || balloon) && state is Fsm.IStateDestroy destroy)
            {
                destroy.combinePivot = pivot;
                if (onPivot && booster is not null) destroy.transmute = booster.Key;
            }
            GetSafeCell(obj.TilePosition)?.OnMatchObject(obj, booster is not null || balloon);
            if (balloon && !onPivot) obj.DisableExplosion = true;
        }
        UnLockTransitions(taken);
    }

    /// <summary>
    /// Locks the top objects that would accept the request, so that nothing else takes them meanwhile.
    /// </summary>
    public static List<(Object Object, Fsm.IState State)> LockTransitions(int[] indexs, Fsm.State state)
    {
        var taken = new List<(Object, Fsm.IState)>(indexs.Length);
        foreach (int index in indexs)
        {
            if (cells[index]?.TopObject is not { } top || top.Fsm.GetTransition(state) is not { } next) continue;
            top.Fsm.lockState = true;
            taken.Add((top, next));
        }
        return taken;
    }

    public static void UnLockTransitions(List<(Object Object, Fsm.IState State)> objects)
    {
        foreach ((Object obj, Fsm.IState state) in objects)
        {
            if (!obj.Fsm.lockState) continue; // released by what became of another one
            obj.Fsm.lockState = false;
            obj.Fsm.Transition(state);
        }
    }

    public void TransitionAll(int[] indexs, Fsm.State state) => UnLockTransitions(LockTransitions(indexs, state));

    public void TransitionAll(IEnumerable<Object> objects, Fsm.State state)
    {
        Object[] all = [.. objects];
        foreach (Object obj in all) obj.Fsm.lockState = true;
        foreach (Object obj in all)
        {
            if (!obj.Fsm.lockState) continue;
            obj.Fsm.lockState = false;
            obj.Fsm.Transition(state);
        }
    }

    /// <summary>Notes the cell and the runs of its colour for the next match check, when it has any.</summary>
    public void UpdateNeedCheckMatch(Vector2Int pivot)
    {
        int index = Extentions.ToFieldIndex(pivot), color = Colors.Current[index];
        int left = Run(-1, pivot.X), right = Run(1, width - 1 - pivot.X);
        int down = Run(-width, pivot.Y), up = Run(width, height - 1 - pivot.Y);
        if (left + right + down + up == 0) return;
        Note(index);
        for (int i = 1; i <= left; i++) Note(index - i);
        for (int i = 1; i <= up; i++) Note(index + i * width);
        for (int i = 1; i <= right; i++) Note(index + i);
        for (int i = 1; i <= down; i++) Note(index - i * width);

        int Run(int step, int room)
        {
            int n = 0;
            while (n < room && Colors.Current[index + (n + 1) * step] == color) n++;
            return n;
        }
    }

    private void Note(int index)
    {
        if (marked[index]) return;
        marked[index] = true;
        needCheckMatch.Add(index);
    }

    /// <summary>An object has landed; with the last one the match check is due.</summary>
    public void StopFallObject(Object? obj)
    {
        if (obj is not null) UpdateNeedCheckMatch(obj.TilePosition);
        if (Object.FallingObject == 0) Timer.Current!.checkMatckAll = true;
    }

    /// <summary>
    /// Applies the noted matches, the greatest shapes first. Each is measured again, since those before it took cells.
    /// </summary>
    public void CheckMatchAll()
    {
        if (needCheckMatch.Count == 0) return;
        var found = new List<int>?[matchShapes];
        foreach (int index in needCheckMatch)
        {
            marked[index] = false;
            Colors.Match shape = Measure(index).match;
            if (shape != Colors.Match.None) (found[(int)shape] ??= []).Add(index);
        }
        needCheckMatch.Clear();
        for (int shape = matchShapes - 1; shape > 0; shape--)
            foreach (int index in found[shape] ?? []) Match(Measure(index), -1);
    }

    private static Colors.Combination Measure(int index) =>
        new(Extentions.ToTilePosition(index), Colors.Current[index]);

    /// <summary>
    /// Something has left a cell: what it covered may match; else the cell fills from outside or from above.
    /// </summary>
    private void OnDetachObject(Cell cell, Object detachObject)
    {
        if (!Object.IsBlock(detachObject)) return;
        if (cell.HasBlock)
        {
            Colors.Combination combination = cell.Combination();
            if (combination.match != Colors.Match.None) Match(combination, cell.FieldIndex);
            return;
        }
        cell.TryDrop();
        if (!cell.TryFeed() && !Cell.TryFall(cell.neighborhoods[(int)Direction8W.LT], true))
            Cell.TryFall(cell.neighborhoods[(int)Direction8W.RT], true);
    }
}
