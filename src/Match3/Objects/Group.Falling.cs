namespace Brix.Match3;

public sealed partial class Group
{
    /// <summary>All members count as falling, so the match check waits for the whole group.</summary>
    public bool GroupFalling
    {
        set
        {
            Falling = value;
            foreach (Object member in Members) member.Falling = value;
        }
    }

    public Position GroupFieldPosition
    {
        set
        {
            Position way = value - FieldPosition;
            if (way == Position.Zero) return;
            FieldPosition = value;
            foreach (Object member in Members)
            {
                // Each by itself: a member stands on its cell's corner, what it carries in the middle.
                for (Object? obj = member; obj is not null; obj = Carried(obj)) obj.Shift(way);
            }
        }
    }

    public void GroupTransition(Fsm.State state)
    {
        foreach (Object member in Members) member.Fsm.Transition(state);
        Fsm.Transition(state);
    }

    /// <summary>
    /// The cell beneath a member is free: the group falls when that holds for all of it, else everyone rests again.
    /// </summary>
    private void OnMemberFall(Object member, Vector2Int direction, Cell? cell)
    {
        var leading = new Queue<Object>();
        if (Fsm.GetTransition(Fsm.State.Fall) is Fsm.GroupFall fall && direction.X * direction.Y == 0
            && Members.All(m => m == member || CanFall(m, direction, leading)))
        {
            leading.Enqueue(member);
            Fsm.Transition(fall);
            fall.fallMembers = leading;
            fall.BeginFall(direction, Field.GetSafeCell(TilePosition));
            return;
        }
        foreach (Object m in Members)
            if (m.Fsm.current is Fsm.IStateFallEvent) m.Fsm.Transition(Fsm.State.Stay);
    }

    private bool CanFall(Object member, Vector2Int direction, Queue<Object> leading)
    {
        if (Field.GetSafeCell(member.TilePosition) is not { OutCell: { } next } cell) return false;
        if (cell.InDirection != direction || cell.TopObject != member) return false;
        // a turn or a teleport, which groups don't take
        if (next.TilePosition != member.TilePosition + direction) return false;
        if (member.Fsm.GetTransition(Fsm.State.Fall) is not { } fall) return false;
        if (next.Find(obj => members.Contains(obj)) is null)
        {
            if (next.HasBlock) return false;
            leading.Enqueue(member);
        }
        member.Fsm.Transition(fall); // without beginning it: the group moves the member
        return true;
    }

    /// <summary>The next object beneath that goes along with a member.</summary>
    private static Object? Carried(Object above)
    {
        Object? below = above.Prev;
        while (below is { Tile.IsFixedBlock: true }) below = below.Prev;
        return below is not null && IsBlock(below) ? below : null;
    }

    /// <summary>
    /// Moves every member one step with what it carries; the cells they leave fill up when all have gone.
    /// </summary>
    internal void MoveMembers(Vector2Int step)
    {
        var left = new List<(Cell Cell, Object Member)>();
        foreach (Object member in Members)
        {
            Cell old = Field.GetSafeCell(member.TilePosition)!, next = Field.GetSafeCell(member.TilePosition + step)!;
            member.TilePosition += step;
            while (Carried(member) is { } carried)
            {
                old.OutObject(carried);
                next.PushObject(carried);
            }
            old.OutObject(member);
            old.UpdateColor();
            next.PushObject(member);
            left.Add((old, member));
        }
        foreach ((Cell old, Object member) in left) old.DetachObjectOut(member);
    }

    /// <summary>The cells of a group that has landed show their colours again, and those may match.</summary>
    internal void ShowColors()
    {
        foreach (Object member in Members)
        {
            Cell cell = Field.GetSafeCell(member.TilePosition)!;
            cell.UpdateColor();
            if (cell.CurrentColor != 0) Field.Instance?.UpdateNeedCheckMatch(cell.TilePosition);
        }
    }
}
