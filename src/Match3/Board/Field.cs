namespace Brix.Match3;

/// <summary>
/// The board: a rectangle of cells, some of them holes, and every object alive on it.
/// There is one at a time, and all parts of the engine find it here.
/// </summary>
public sealed partial class Field
{
    private static readonly Dictionary<string, Action<Object>> OnFieldObject = [];

    // The cells by index; a hole is none. PERF: fields, since every step of the simulation reads them.
    private static Cell?[] cells = [];
    private static int width, height;

    /// <summary>Raised once, when the next board stands; then the subscribers are dropped.</summary>
    public static event System.Action? onCreated;

    /// <summary>Raised once, when the board goes; then the subscribers are dropped.</summary>
    public static event System.Action? onDestroy;

    public static Field? Instance { get; private set; }

    /// <summary>True from the end of the building until the board goes.</summary>
    public static bool Exists { get; private set; }

    /// <summary>How many boards there have been before this one.</summary>
    internal static int Gone { get; private set; }

    public static Cell?[] Cells => cells;
    public static int Width => width;
    public static int Height => height;
    public static Vector2Int Size => new(width, height);
    public static System.Numerics.Vector2 Center => new(width * .5f, height * .5f);
    public static Vector2Int End => new(width - 1, height - 1);

    // Cells by property, for the markers on the board.
    public static List<Cell> Breaks { get; } = new(200);
    public static List<Cell> TeleportIn { get; } = new(200);
    public static List<Cell> TeleportOut { get; } = new(200);
    public static List<Cell> TeleportInOut { get; } = new(200);
    public static List<Cell> Collectors { get; } = new(200);

    /// <summary>The cells that exist, in order.</summary>
    public int[] CellIndexs { get; private set; } = [];

    /// <summary>All live objects in the order they came.</summary>
    public LinkedList<Object> Objects { get; } = [];

    /// <summary>The distinct tiles that the level placed.</summary>
    public Tile[] Tiles { get; private set; } = [];

    /// <summary>The next tile to enter the board; none when there is no more.</summary>
    public Func<Tile?> DropTile { get; set; }

    /// <summary>The cell there; none outside, at a hole and without a board.</summary>
    public static Cell? GetSafeCell(Vector2Int position) =>
        (uint)position.X < (uint)width && (uint)position.Y < (uint)height && cells.Length > 0
            ? cells[position.Y * width + position.X]
            : null;

    public static Object? GetSafeTopObject(Vector2Int position) => GetSafeCell(position)?.TopObject;

    /// <summary>Calls back whenever an object of that tile enters a cell, on this board and later ones.</summary>
    public static void BindObjectOnField(string tileKey, Action<Object> callback) =>
        OnFieldObject[tileKey] = OnFieldObject.GetValueOrDefault(tileKey) + callback;

    public static void UnBindObjectOnField(string tileKey, Action<Object> callback)
    {
        if (!OnFieldObject.TryGetValue(tileKey, out Action<Object>? callbacks)) return;
        if (callbacks - callback is { } rest) OnFieldObject[tileKey] = rest;
        else OnFieldObject.Remove(tileKey);
    }

    internal static void EnteredField(Object obj)
    {
        if (OnFieldObject.Count > 0 && OnFieldObject.TryGetValue(obj.TileKey, out Action<Object>? callbacks))
            callbacks(obj);
    }

    /// <summary>Brings an object to the board. Whoever calls puts it into a cell.</summary>
    public Object SpawnTile(Tile tile, ListObject? fieldProperties, Position position) =>
        SpawnTile(tile, fieldProperties, position, tile.MakeFsmStates(fieldProperties));

    public Object SpawnTile(Tile tile, ListObject? fieldProperties, Position position, Fsm.IState?[] states) =>
        List(Object.Pool.New().Initialize(tile, states, fieldProperties, position));

    /// <summary>Brings an object that covers several cells, with all its members in them.</summary>
    public Object SpawnTileGroup(Tile tile, ListObject? fieldProperties, Position position) =>
        List(((Group)Group.GroupPool.New()).InitializeGroup(this, tile, fieldProperties, position));

    private Object List(Object obj)
    {
        Objects.AddLast(obj.listed);
        return obj;
    }

    public void Destroy()
    {
        PlayTips.Release();
        Exists = false;
        Instance = null;
        Gone++;
        onCreated = null;
        System.Action? destroyed = onDestroy;
        onDestroy = null;
        destroyed?.Invoke();
        Projectile.Clear();
        foreach (Cell? cell in cells) cell?.Release();
        cells = [];
        foreach (Object obj in Objects.ToArray()) obj.Release();
        Colors.Destroy();
        foreach (List<Cell> marked in (ReadOnlySpan<List<Cell>>)
        [
            Breaks, TeleportIn, TeleportOut, TeleportInOut, Collectors,
        ])
            marked.Clear();
        Blackboard.Current = null;
        Blackboard.View.HideBoard();
        Blackboard.IsAllStayTiles = true;
        Timer.Current?.Release();
        FixedRandom.Seed();
    }

    internal static void Reset()
    {
        Instance?.Destroy();
        width = 0;
        height = 0;
        Object.Pool.Clear();
    }
}
