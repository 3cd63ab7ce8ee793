namespace Brix.Match3;

// The events through which hints, views and the game mode follow the board, and what is published around them.
public static partial class Blackboard
{
    /// <summary>All objects have come to rest.</summary>
    public static event System.Action? onAllStayTiles;

    public static event System.Action? onOffStayTiles;

    /// <summary>All objects rest and nothing else is going on.</summary>
    public static event System.Action? onFreezeObjects;

    public static event System.Action? onActiveObjects;

    public static event Action<Object>? onReleasedObject;
    public static event Action<Object>? onDamagedObject;

    /// <summary>The flight of an object (by its instance id) to its goal has ended.</summary>
    public static event Action<int>? onGoalArrived;

    /// <summary>The cells of one match.</summary>
    public static event Action<int[]>? onMatchTiles;

    /// <summary>Two objects have traded cells; true when the move was forced.</summary>
    public static event Action<bool>? onSwap;

    public static event System.Action? onCombine;
    public static event System.Action? onDoubleTab;
    public static event System.Action? onCombineBooster;

    /// <summary>A cell has come under the spreading layer.</summary>
    public static event Action<int>? onBreed;

    /// <summary>An effect, by name, is wanted at a cell.</summary>
    public static event Action<Vector2Int, string>? onSpawnHierarchyObject;

    /// <summary>The moves of a shuffle; none when it ended without any.</summary>
    public static event Action<Queue<(int From, int To)>?>? onShuffle;

    /// <summary>The new tile of each cell; null where the object stays.</summary>
    public static event Action<string?[]>? onReset;

    public static bool IsFreeze { get; private set; } = true;

    private static bool allStay = true;

    public static bool IsAllStayTiles
    {
        get => allStay;
        set
        {
            if (allStay == value) return;
            allStay = value;
            if (!Field.Exists) return;
            (value ? onAllStayTiles : onOffStayTiles)?.Invoke();
            FreezeCheck();
        }
    }

    public static void FreezeCheck()
    {
        bool frozen = IsAllStayTiles && Projectile.Count == 0;
        if (frozen == IsFreeze || !Field.Exists) return;
        IsFreeze = frozen;
        (frozen ? onFreezeObjects : onActiveObjects)?.Invoke();
    }

    /// <summary>A board that has just been built rests, whatever the last one left, and nobody is told.</summary>
    internal static void RestNewBoard() => allStay = IsFreeze = true;

    public static void OnMatchTiles(int[] indexs) => onMatchTiles?.Invoke(indexs);

    public static void SetSwap(Object? a, Object? b, Vector2Int swapTo)
    {
        SwapA = a;
        SwapB = b;
        SwapTo = swapTo;
    }

    public static void OnSwap(Object? a, Object? b, Vector2Int swapTo, bool forceMove)
    {
        SetSwap(a, b, swapTo);
        onSwap?.Invoke(forceMove);
        SetSwap(null, null, swapTo);
    }

    public static void OnCombine(Object from, Object to)
    {
        View.BeginCombine(from, to);
        CombineFrom = from;
        CombineTo = to;
        Current = to;
        onCombine?.Invoke();
        CombineFrom = null;
        CombineTo = null;
        Current = null;
        View.EndCombine();
    }

    /// <summary>
    /// Sets off what two boosters make together: a tile that is destroyed at once, else an effect, else nothing.
    /// </summary>
    public static void SpawnCombineBooster(string key, Vector2Int position)
    {
        if (CombineTiles.TryGetValue(key, out Tile? tile))
        {
            onCombineBooster?.Invoke();
            if (Field.Instance is not { } board || Field.GetSafeCell(position) is not { } cell) return;
            Object booster = board.SpawnTile(tile, null, cell.FieldPosition);
            cell.PushObject(booster);
            booster.Fsm.Transition(Fsm.State.Destroy);
        }
        else if (CombineObjects.TryGetValue(key, out string? effect))
        {
            onCombineBooster?.Invoke();
            View.PlayEffect(effect, NetworkID.NewID(CombineTo?.TilePosition ?? position));
        }
    }

    /// <summary>Of the two boosters being combined, the key of the one that is not the target; else nothing.</summary>
    public static string CombineBooster(string target) =>
        OtherBooster(target, CombineFrom?.TileKey ?? "", CombineTo?.TileKey ?? "");

    internal static string OtherBooster(string target, string from, string to) =>
        from != target && BoosterSet.Contains(from) ? from : to != target && BoosterSet.Contains(to) ? to : "";

    public static void DoubleTab() => onDoubleTab?.Invoke();
    public static void Breed(int fieldIndex) => onBreed?.Invoke(fieldIndex);
    public static void DamagedObject(Object obj) => onDamagedObject?.Invoke(obj);
    public static void GoalArrived(int instanceID) => onGoalArrived?.Invoke(instanceID);

    /// <summary>For the view of an object that lets it go.</summary>
    public static void OnReleaseObject(Object obj) => onReleasedObject?.Invoke(obj);

    public static void SpawnHierarchyObject(Vector2Int position, string name) =>
        onSpawnHierarchyObject?.Invoke(position, name);
    public static void Shuffle(Queue<(int From, int To)>? moves) => onShuffle?.Invoke(moves);
    public static void Reset(string?[] resetTiles) => onReset?.Invoke(resetTiles);

    internal static void Reset()
    {
        onAllStayTiles = null;
        onOffStayTiles = null;
        onFreezeObjects = null;
        onActiveObjects = null;
        onReleasedObject = null;
        onDamagedObject = null;
        onGoalArrived = null;
        onMatchTiles = null;
        onSwap = null;
        onCombine = null;
        onDoubleTab = null;
        onCombineBooster = null;
        onBreed = null;
        onSpawnHierarchyObject = null;
        onShuffle = null;
        onReset = null;
        tileDestroyChoose = null;
        TileDictionary.Clear();
        BoosterDictionary.Clear();
        BoosterSet.Clear();
        HierarchyObjects.Clear();
        CombineObjects.Clear();
        CombineTiles.Clear();
        View = null;
        level = null;
        ShuffleFailedBooster = "Bomb";
        EndBonus = false;
        fallFrameFieldSpeed = 0;
        fallFrameFieldAceel = 0;
        fallFrameFieldMax = 0;
        destroyFrame = 0;
        appearFrame = 0;
        swapFrame = 0;
        swapRollbackFrame = 0;
        SetSwap(null, null, default);
        MoveToPivot = new(-1, -1);
        MoveToPosition = default;
        ExplosionIndexs = null;
        explosionCount = 0;
        ClearLastMatch();
        RestNewBoard();
    }
}
