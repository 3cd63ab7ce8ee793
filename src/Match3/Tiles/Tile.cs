namespace Brix.Match3;

/// <summary>
/// One kind of board piece, as the engine asset describes it. Objects point to their tile and never change it; it
/// decides which states they get and how those lead into each other.
/// </summary>
public sealed partial class Tile
{
    [Flags]
    public enum Flag
    {
        None = 0,
        /// <summary>Booster.</summary>
        부스터 = 0x1,
        /// <summary>Each placement has a rotation.</summary>
        회전 = 0x2,
        /// <summary>Hides the colour beneath.</summary>
        차폐 = 0x4,
        /// <summary>Can't be swapped.</summary>
        조작불가 = 0x8,
        /// <summary>Does not fall.</summary>
        고정 = 0x10,
        /// <summary>Takes the objects beneath with it.</summary>
        동반자살 = 0x20,
        /// <summary>Balloon: moves to the pivot of its match.</summary>
        풍선 = 0x40,
        파괴불가 = 0x80,
        /// <summary>Stops line drills.</summary>
        블록 = 0x100,
        /// <summary>Stays until something else removes it.</summary>
        수동제거 = 0x200,
        스탬프 = 0x400,
        /// <summary>Spreads.</summary>
        증식 = 0x800,
        /// <summary>Takes several hits.</summary>
        내구도 = 0x1000,
        더블탭 = 0x2000,
        /// <summary>Leaves the board on a collector cell.</summary>
        수집 = 0x4000,
        영구고정 = 0x8000,
        변환가능 = 0x10000,
        배치불가 = 0x10000000,
    }

    /// <summary>Values that each placement of a tile brings along, in the order in which its list holds them.</summary>
    public enum FieldProperty { GroupPivot, Rotation, Durability, Order, Colors }

    /// <summary>The effect, by name, that a tile shows for an object event.</summary>
    public readonly record struct HierarchyObject(Object.Event _event, string _object);

    public required string Key { get; init; }
    public int Layer { get; init; } = Blackboard.ColorTileLayer;
    [ColorName]
    public int Color { get; init; }

    /// <summary>The picture by name. An object of a tile without one gets no view.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>The effect shown with the view, by name.</summary>
    public string _object { get; set; } = "";

    public Flag flag { get; init; }
    public int Score { get; init; } = 500;
    public Property[] properties { get; init; } = [];
    public HierarchyObject[] hierarchyObjects { get; set; } = [];

    /// <summary>How long an object appears; -1 for the board's own time, which is then kept.</summary>
    public int AppearFrame
    {
        get => field == -1 ? field = Blackboard.appearFrame : field;
        set;
    } = -1;

    public int DestroyFrame { get; private set; }

    /// <summary>Effects by object event: the tile's own, else the board's.</summary>
    public Dictionary<Object.Event, string> HierarchyObjects { get; private set; } = [];

    /// <summary>Makes the view of an object.</summary>
    public Action<Object> CreateHierarchyObject { get; set; } = static _ => { };

    public bool isTileMap { get; private set; }

    /// <summary>All tiles that this one can turn into, itself included.</summary>
    public Tile[] chainTiles { get; private set; } = [];

    /// <summary>Which values a placement brings, in order.</summary>
    public FieldProperty[] FieldProperties { get; private set; } = [];

    /// <summary>Whether matches beside it hit it.</summary>
    public bool IsSolid { get; private set; }

    public bool IsFlag(Flag bits) => (flag & bits) == bits;
    public bool InFlag(Flag bits) => (flag & bits) != 0;

    public bool 영구고정 => IsFlag(Flag.영구고정) || IsFlag(Flag.조작불가 | Flag.고정 | Flag.파괴불가);

    /// <summary>A cover over a coloured tile.</summary>
    public bool 커버타일 => Layer is 6 or 7 or 8 && !IsFlag(Flag.배치불가);

    public bool IsFixedBlock => Layer >= Blackboard.ColorTileLayer && IsFlag(Flag.고정);
    public bool IsBaseColor => Color is >= 1 and <= Blackboard.BaseColorCount;
    public bool HasFieldProperties => InFlag(Flag.회전 | Flag.내구도) || HasPropertyData(Property.Name.ColorGroup);

    /// <summary>The place of a value in the placement lists of this tile; -1 when they have none.</summary>
    public int FieldPropertyIndex(FieldProperty fieldProperty) => Array.IndexOf(FieldProperties, fieldProperty);

    /// <summary>A placement's value; 0 when it brings none.</summary>
    public int FieldPropertyData(FieldProperty fieldProperty, ListObject? fieldData) =>
        fieldData?.Int(FieldPropertyIndex(fieldProperty)) ?? 0;

    public bool ChainTile(Tile tile) => chainTiles.Contains(tile);
    public bool ChainTiles(Tile?[] tiles) => ChainTileIndex(tiles) >= 0;

    /// <summary>The place in the chain of its first tile that is among these; -1 when none is.</summary>
    public int ChainTileIndex(Tile?[] tiles) => Array.FindIndex(chainTiles, tile => tiles.Contains(tile));

    /// <summary>Once, when all tiles are known by key.</summary>
    public void Initialize(bool isTileMap, Action<Object> createHierarchyObject)
    {
        this.isTileMap = isTileMap;
        HierarchyObjects = new(Blackboard.HierarchyObjects);
        foreach (HierarchyObject effect in hierarchyObjects) HierarchyObjects[effect._event] = effect._object;
        DestroyFrame = Blackboard.destroyFrame;
        InitializePropertyData();
        IsSolid = HasPropertyData(Property.Name.Solid);
        FieldProperties = [.. MakeFieldProperties()];
        InitFsmMethods();
        CreateHierarchyObject = createHierarchyObject;
        DestroyFrame = Math.Max(DestroyFrame, 1);
    }

    /// <summary>Once, after all tiles are initialised: what they turn into is known only then.</summary>
    internal void InitializeChain()
    {
        List<Tile> tiles = [];
        AddTransmuteSet(tiles);
        chainTiles = [.. tiles];
    }

    private void AddTransmuteSet(List<Tile> tiles)
    {
        if (tiles.Contains(this)) return;
        tiles.Add(this);
        foreach (PropertyData property in propertyDictionary.Values)
            if (property is SpawnTile spawn)
                foreach (Tile? tile in spawn.Tiles) tile?.AddTransmuteSet(tiles);
    }

    private IEnumerable<FieldProperty> MakeFieldProperties()
    {
        if (HasPropertyData(Property.Name.Size)) yield return FieldProperty.GroupPivot;
        if (IsFlag(Flag.회전)) yield return FieldProperty.Rotation;
        if (IsFlag(Flag.내구도)) yield return FieldProperty.Durability;
        if (HasPropertyData(Property.Name.Counter)) yield return FieldProperty.Order;
        if (HasPropertyData(Property.Name.ColorGroup)) yield return FieldProperty.Colors;
    }

    public override string ToString() => Key;
}
