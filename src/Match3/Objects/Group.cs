namespace Brix.Match3;

/// <summary>
/// An object that covers several cells: one with the view and all states, which stands in no cell, and a member in each
/// cell that passes on what happens to it. It is hit once by each projectile and explosion, and falls only as a whole.
/// </summary>
public sealed partial class Group : Object
{
    private readonly HashSet<int> lastProjectiles = [];
    private uint lastExplosion;
    private Object?[] members = [];

    public static BoardPool<Object> GroupPool { get; } = new(100, static () => new Group());

    /// <summary>
    /// Those that go first when the group falls stand first. A member that was released alone is none.
    /// </summary>
    public IEnumerable<Object> Members => members.OfType<Object>();

    public override int[] Area
    {
        get
        {
            Vector2Int size = Tile.GetProperty<Tile.PropertySize>(Tile.Property.Name.Size).size;
            int turns = Tile.IsFlag(Tile.Flag.회전)
                ? Tile.FieldPropertyData(Tile.FieldProperty.Rotation, FieldProperties)
                : 0;
            Position turned = new Position(size.X, size.Y).RotationClockwise(turns);
            return Extentions.ToIndexs(TilePosition, new(turned.intX, turned.intY), true, Field.Width, true);
        }
    }

    public override bool SolidEnable
    {
        get => Members.FirstOrDefault()?.SolidEnable == true;
        set
        {
            foreach (Object member in Members) member.SolidEnable = value;
        }
    }

    public Group InitializeGroup(Field field, Tile tile, ListObject? tileProperties, Position fieldPosition)
    {
        Initialize(tile, tile.MakeFsmStates(tileProperties), tileProperties, fieldPosition);
        onReleased += ReleaseMembers;
        int[] area = Area;
        members = new Object?[area.Length];
        Action<Object> makeView = tile.CreateHierarchyObject;
        tile.CreateHierarchyObject = static _ => { };
        for (int i = 0; i < area.Length; i++)
            members[i] = MakeMember(field, Field.Cells[area[i]], tile, tileProperties);
        tile.CreateHierarchyObject = makeView;
        if (Field.GetSafeCell(TilePosition) is { InDirection: var down } && !tile.IsFlag(Tile.Flag.고정))
            members = [.. Members.OrderByDescending(m => m.TilePosition.X * down.X + m.TilePosition.Y * down.Y)];
        return this;
    }

    private Object? MakeMember(Field field, Cell? cell, Tile tile, ListObject? tileProperties)
    {
        if (cell is null) return null;
        Object member = field.SpawnTile(tile, tileProperties, (Position)cell.TilePosition, MakeMemberStates(tile));
        member.MenualTilePosition = true;
        member.onUpdateFieldPosition = null;
        member.onUpdateTilePosition = null;
        member.onUpdateEvent = null;
        cell.PushObject(member);
        member.onReleased += gone =>
        {
            int at = Array.IndexOf(members, gone);
            if (at >= 0) members[at] = null;
        };
        return member;
    }

    private Fsm.IState?[] MakeMemberStates(Tile tile)
    {
        Fsm.IState rest = Fsm.BaseStay.New();
        var hit = (Fsm.IStateEvent)Fsm.StateEvent.New();
        hit.onEvent = OnMemberDestroy;
        hit.Lead(Fsm.State.Stay, rest);
        rest.Lead(Fsm.State.Destroy, hit);
        Fsm.IStateFallEvent? fall = null;
        if (!tile.IsFlag(Tile.Flag.고정))
        {
            fall = (Fsm.IStateFallEvent)Fsm.StateFallEvent.New();
            fall.onEvent = OnMemberFall;
            fall.Lead(Fsm.State.Stay, rest);
            rest.Lead(Fsm.State.Fall, fall);
        }
        return [rest, fall, null, hit, null, null];
    }

    private void ReleaseMembers(Object obj)
    {
        lastExplosion = 0;
        lastProjectiles.Clear();
        foreach (Object member in Members.ToArray()) member.Release();
        members = [];
    }

    /// <summary>
    /// A member was hit: so is the group, unless the same blow has hit it already. While it stands, the member rests
    /// again.
    /// </summary>
    private void OnMemberDestroy(Object member)
    {
        if (IsNewHit(member))
        {
            Fsm.Transition(Fsm.State.Destroy);
            if (!Fsm.IsStay) return;
        }
        member.Fsm.Transition(Fsm.State.Stay);
        if (Tile.IsSolid) member.SolidEnable = true;
        if (Field.GetSafeCell(member.TilePosition) is { } cell && cell.TopObject == member) cell.TryFall(true);
    }

    private bool IsNewHit(Object member)
    {
        if (Blackboard.LastProject is { } projectile) return lastProjectiles.Add(projectile.id);
        if (Blackboard.ExplosionIndexs is not { } cells) return true;
        if (Blackboard.explosionCount == lastExplosion || !cells.Contains(member.FieldIndex)) return false;
        lastExplosion = Blackboard.explosionCount;
        return true;
    }
}
