namespace Brix.Match3;

/// <summary>
/// Something that boosters let fly. It has no picture, is stepped by the board's clock and can be found by its id.
/// While one lives, the board is not at peace.
/// </summary>
public abstract class Projectile : BrixPool<Projectile>.IEntity
{
    [Flags]
    public enum InitFlag { None = 0, Breeding = 1 }

    private static readonly Dictionary<int, Projectile> Projectiles = [];
    private static readonly Dictionary<int, Action<Projectile>> AwakeEvents = [];
    private static int extraCount;

    private System.Action? updateAction;

    public int id { get; private set; }
    public Position position { get; protected set; }

    /// <summary>The cell; -1 where a kind has given it up.</summary>
    public int fieldIndex { get; protected set; }

    /// <summary>Whether it carries the spreading layer to the cells it hits.</summary>
    public bool breeding { get; protected set; }

    public Action<Projectile>? onReleased { get; set; }

    /// <summary>Live projectiles and whatever else keeps the board from its peace.</summary>
    public static int Count => Projectiles.Count + extraCount;

    /// <summary>What runs once a board frame; a new one begins with the next frame.</summary>
    protected System.Action? UpdateAction
    {
        set
        {
            if (Timer.Current is { } clock)
            {
                if (updateAction is not null) clock.onUpdateProjectile -= updateAction;
                if (value is not null) clock.onUpdateProjectile += value;
            }
            updateAction = value;
        }
    }

    public virtual void Initialize(DictionaryObject data, InitFlag flag)
    {
        id = data.Int("id");
        Vector2Int cell = NetworkID.ToTilePosition(id);
        fieldIndex = Extentions.ToFieldIndex(cell);
        position = Position.Center(cell);
        Projectiles.Add(id, this);
        FreezeCheck(true);
        breeding = (flag & InitFlag.Breeding) != 0 || Breeding.OnActive(cell) || Blackboard.Current?.Breeding == true;
        if (breeding && Extentions.IsInField(cell)) Breeding.TryBreed(fieldIndex);
        if (AwakeEvents.Remove(id, out Action<Projectile>? awake)) awake(this);
    }

    /// <summary>Ends the projectile. Whoever comes second changes nothing.</summary>
    public void Release()
    {
        if (!Projectiles.Remove(id)) return;
        OnRelease();
        FreezeCheck(false);
        UpdateAction = null;
        onReleased?.Invoke(this);
    }

    /// <summary>What a kind has to clear when it ends.</summary>
    protected virtual void OnRelease() { }

    public virtual void Fire() { }

    /// <summary>Lets a booster that came along go off over a cell.</summary>
    protected void SetOff(Tile tile, Cell cell)
    {
        Object booster = Field.Instance!.SpawnTile(tile, null, cell.FieldPosition);
        if (breeding) booster.Breeding = true;
        booster.Fsm.Transition(Fsm.State.Destroy);
    }

    /// <summary>The tile that a shot brings along, if any.</summary>
    protected static Tile? ReadTile(string key)
    {
        if (Blackboard.TileDictionary.TryGetValue(key, out Tile? tile) || key.Length == 0) return tile;
        Engine.Log.Warn($"Match3: a projectile brings the tile \"{key}\", which there isn't. It brings none.");
        return null;
    }

    /// <summary>For a view that knows an id before its projectile exists: calls back as soon as it does.</summary>
    public static void OnInitialized(int id, Action<Projectile> callback)
    {
        if (Projectiles.TryGetValue(id, out Projectile? projectile)) callback(projectile);
        else if (NetworkID.CurrentID(id)) AwakeEvents.Add(id, callback);
    }

    /// <summary>Counts an activity beside the board that has begun, or ended.</summary>
    public static void ExtraCount(bool add)
    {
        extraCount += add ? 1 : -1;
        FreezeCheck(add);
    }

    /// <summary>Releases every projectile when the board goes.</summary>
    public static void Clear()
    {
        foreach (Projectile projectile in Projectiles.Values.ToArray()) projectile.Release();
        AwakeEvents.Clear();
    }

    private static void FreezeCheck(bool add)
    {
        if (Count == (add ? 1 : 0)) Blackboard.FreezeCheck();
    }

    internal static void Reset()
    {
        Clear();
        extraCount = 0;
        ProjectileHoming.ForgetTargets();
    }
}
