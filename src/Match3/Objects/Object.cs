namespace Brix.Match3;

/// <summary>
/// One piece on the board: a tile's kind, a state machine, a place in fixed point and in the stack of one cell.
/// Pooled; one life lasts from <see cref="Initialize"/> to <see cref="Release"/>.
/// </summary>
public partial class Object : BrixPool<Object>.IEntity
{
    /// <summary>What an object tells its views and whoever else follows it.</summary>
    public enum Event
    {
        Create, Destroy, FallStart, FallStop, CombineMove, CombineShift, Appear, SwapSuccess, SwapBlock, SwapRollBack,
        SwapFailed, DrillBlock, Damage, TipMove, TipFocus, Goal, Show, Hide, MatchPivot,
        Projectile = 0x40,
        ProductionNear = 0x80,
        ProductionFar,
    }

    [Flags]
    public enum Flags
    {
        None = 0,
        Initialized = 0x1,
        Falling = 0x10,
        /// <summary>Moving does not change the cell.</summary>
        MenualTilePosition = 0x20,
        /// <summary>Taken out of its cell's stack.</summary>
        Outside = 0x40,
        DrillBlock = 0x100,
        ReleaseTrigger = 0x1000,
        SolidEnable = 0x2000,
        Breeding = 0x4000,
        DisableExplosion = 0x8000,
        Match = 0x10000,
        Dead = 0x20000,
        Transmute = 0x40000,
        Stamp = 0x80000,
        Combine = 0x100000,
    }

    public static BoardPool<Object> Pool { get; } = new(0, static () => new Object());

    // Where the board lists the object while it lives.
    internal readonly LinkedListNode<Object> listed;

    // The cell that hears of the release. PERF: a field, since a callback would cost memory in every cell passed.
    internal Cell? home;

    private Flags flags;

    public Object() => listed = new(this);

    /// <summary>None while the object is in the pool.</summary>
    public Tile Tile { get; private set; } = null!;

    public Fsm Fsm { get; } = new();

    /// <summary>The colour offered for matches: the tile's while it rests, else 0.</summary>
    public int ActiveColor { get; set; }

    /// <summary>Unique in the whole run; -1 before the first life.</summary>
    public int InstanceID { get; private set; } = -1;

    /// <summary>What its placement in the level says of it.</summary>
    public ListObject? FieldProperties { get; private set; }

    public virtual Action<Object>? onReleased { get; set; }

    /// <summary>Replaced in place by this new object, which takes over the view.</summary>
    public Action<Object>? onTransform { get; set; }

    public Action<Position>? onUpdateFieldPosition { get; set; }

    /// <summary>Called before the new cell is stored.</summary>
    public Action<Vector2Int>? onUpdateTilePosition { get; set; }

    public Action<Event>? onUpdateEvent { get; set; }

    public Flags _Flags => flags;
    public bool DrillBlock { get => Is(Flags.DrillBlock); set => Set(Flags.DrillBlock, value); }
    public bool Breeding { get => Is(Flags.Breeding); set => Set(Flags.Breeding, value); }
    public bool DisableExplosion { get => Is(Flags.DisableExplosion); set => Set(Flags.DisableExplosion, value); }
    public bool Dead { get => Is(Flags.Dead); set => Set(Flags.Dead, value); }
    public bool Outside { get => Is(Flags.Outside); set => Set(Flags.Outside, value); }
    public bool MenualTilePosition { get => Is(Flags.MenualTilePosition); set => Set(Flags.MenualTilePosition, value); }

    public string TileKey => Tile is null ? "NULL" : Tile.Key;
    public int TileColor => Tile.Color;
    public int FieldIndex => Extentions.ToFieldIndex(TilePosition);

    /// <summary>The cells that the object covers.</summary>
    public virtual int[] Area => [FieldIndex];

    /// <summary>Whether the object fills its cell, being on the colour layer or above.</summary>
    public static bool IsBlock(Object obj) => obj.Tile.Layer >= Blackboard.ColorTileLayer;

    /// <summary>Whether this is still the same life of the object.</summary>
    public bool Lives(int instanceID) => InstanceID == instanceID && Tile is not null;

    public void SetMatched(bool combine) => flags |= combine ? Flags.Match | Flags.Combine : Flags.Match;

    /// <summary>A value of the placement; -1 when it has none.</summary>
    public int IntFieldProperty(Tile.FieldProperty kind) =>
        FieldProperties?.Int(Tile.FieldPropertyIndex(kind), -1) ?? -1;

    public void AddEvent(Action<Event> onAction) => onUpdateEvent += onAction;
    public void RemoveEvent(Action<Event> onAction) => onUpdateEvent -= onAction;

    /// <summary>
    /// Raises an event in the object's name; the value, if any, is to be had from the blackboard meanwhile.
    /// </summary>
    public void UpdateEvent(Event e, object? eventValue = null)
    {
        if (onUpdateEvent is not { } handlers) return;
        Object? current = Blackboard.Current;
        Blackboard.Current = this;
        if (eventValue is not null) Blackboard.eventValue = eventValue;
        handlers(e);
        if (eventValue is not null) Blackboard.eventValue = null;
        Blackboard.Current = current;
    }

    /// <summary>Raises an event on this object and those beneath it, where the condition holds.</summary>
    public void UpdateEvents(Event e, Predicate<Object> condition)
    {
        for (Object? obj = this; obj is not null;)
        {
            Object? below = obj.Prev;
            if (condition(obj)) obj.UpdateEvent(e);
            obj = below;
        }
    }

    private bool Is(Flags bits) => (flags & bits) != 0;
    private void Set(Flags bits, bool value) => flags = value ? flags | bits : flags & ~bits;

    public override string ToString() => $"{TileKey} {TilePosition.X},{TilePosition.Y}";
}
