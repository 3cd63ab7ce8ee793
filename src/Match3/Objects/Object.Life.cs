namespace Brix.Match3;

// Beginning and end of an object.
public partial class Object
{
    /// <summary>The id handed out last; it grows through the whole run.</summary>
    internal static int instanceCount { get; private set; }

    // The object being made replaces another in place and takes over its view.
    private static bool transforming;

    public static event Action<Object>? onObjectInitialized;
    public static event Action<Object>? onObjectRelease;

    /// <summary>An object has been marked for release.</summary>
    public static event Action<Object>? onReleaseTrigger;

    public Object Initialize(Tile tile, Fsm.IState?[] states, ListObject? fieldProperties, Position fieldPosition)
    {
        Blackboard.Current = this;
        activeObject++; // not through the property: nobody asks for rest while an object is being made
        InstanceID = ++instanceCount;
        Tile = tile;
        FieldProperties = fieldProperties;
        this.fieldPosition = fieldPosition;
        tilePosition = fieldPosition.TilePosition;
        ActiveColor = tile.Color;
        Fsm.Start(this, states);
        if (!transforming && tile.Sprite.Length > 0) tile.CreateHierarchyObject(this);
        Blackboard.Current = null;

        if (tile.IsFlag(Tile.Flag.스탬프)) IsStamp = true;
        if (tile.IsFlag(Tile.Flag.증식) && Extentions.IsInField(tilePosition)) Match3.Breeding.Breed(tile, FieldIndex);
        tile.InitializedObject(this);
        flags |= Flags.Initialized;
        if (Field.Exists) UpdateEvent(Event.Create);
        onObjectInitialized?.Invoke(this);
        return this;
    }

    public void Release()
    {
        if (!Is(Flags.Initialized)) return; // already going
        ReleaseTrigger = true;
        flags &= ~Flags.Initialized;
        bool board = Field.Instance is not null;
        if (board) IsStamp = SolidEnable = false;
        solidNeighborhood.Clear();
        Fsm.Release();
        Falling = false; // members of a group fall without a state that would say so
        onObjectRelease?.Invoke(this);
        if (board && Outside) Field.GetSafeCell(TilePosition)?.OnOutsideRelease(this);

        onReleased?.Invoke(this);
        listed.List?.Remove(listed);
        Cell? cell = home;
        home = null;
        if (board) cell?.OnReleaseObject(this);

        Detache();
        Tile = null!;
        FieldProperties = null;
        onUpdateEvent = null;
        onTransform = null;
        onUpdateFieldPosition = null;
        onUpdateTilePosition = null;
        flags = Flags.None;
        ActiveObject--;
    }

    /// <summary>
    /// The mark of an object that is about to go.
    /// A tile that takes its stack along also marks the object beneath it, when that one could be destroyed.
    /// </summary>
    public bool ReleaseTrigger
    {
        get => Is(Flags.ReleaseTrigger);
        set
        {
            if (!Field.Exists || ReleaseTrigger == value) return;
            Set(Flags.ReleaseTrigger, value);
            if (!value) return;
            Field.GetSafeCell(TilePosition)?.ReleaseTrigger(this);
            onReleaseTrigger?.Invoke(this);
            if (Next is not null || !Tile.IsFlag(Tile.Flag.동반자살)) return;
            if (Prev is { } below && IsBlock(below) && below.Fsm.CheckTransition(Fsm.State.Destroy))
                below.ReleaseTrigger = true;
        }
    }

    /// <summary>Releases the object after its tile's time, unless something else does before.</summary>
    public void ReleaseOnDestroyFrame()
    {
        ReleaseTrigger = true;
        int id = InstanceID;
        Timer.Current!.Invoke(() => { if (Lives(id)) Release(); }, Tile.DestroyFrame);
    }
}
