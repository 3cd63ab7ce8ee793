using Engine;

namespace Brix.Match3;

/// <summary>
/// The engine asset: the tiles, the boosters and what they make together, and the times of the board, which it turns
/// into the tables and frame counts of the <see cref="Blackboard"/>. It also builds the boards.
/// </summary>
public sealed partial class Manager : InitializeAsset
{
    /// <summary>The tile that a match of that shape makes.</summary>
    public readonly record struct Booster(Colors.Match match, Tile tile);

    /// <summary>The effect, by name, of combining a booster with any of the others.</summary>
    public readonly record struct Combine(string from, string[] to, string _object);

    /// <summary>The tile that combining a booster with any of the others sets off.</summary>
    public readonly record struct CombineTile(string from, string[] to, Tile tile);

    /// <summary>Tiles that count as one goal.</summary>
    public readonly record struct Assorted(string key, string sprite, Tile[] tiles);

    public static Manager? Instance { get; private set; }

    /// <summary>Stands in the header of every recording.</summary>
    public int version { get; init; }

    // Speeds in cells a second, times in seconds.
    public float fallSpeed { get; init; }
    public float fallSpeedAccel { get; init; } = 9.8f;
    public float fallSpeedMax { get; init; } = 8;
    public float destroyTime { get; init; } = .3f;
    public float appearTime { get; init; } = .3f;
    public float swapTime { get; init; } = .3f;
    public float swapRollbackTime { get; init; } = .6f;

    /// <summary>Rest before a hint.</summary>
    public float playTipTime { get; init; } = 1;

    /// <summary>Rest before the shuffle of a board without a move.</summary>
    public float shuffleTime { get; init; } = .1f;

    public Tile[] Tiles { get; init; } = [];
    public Booster[] boosters { get; init; } = [];
    public Combine[] combineHierarchyObjects { get; init; } = [];
    public CombineTile[] combineTiles { get; init; } = [];
    public Tile.HierarchyObject[] defaultHierarchyObjects { get; init; } = [];
    public Assorted[] AssortedTiles { get; init; } = [];

    /// <summary>Sets up the engine, once and before any board.</summary>
    public override void Initialize() => Initialize(tileObject is null ? null : new SceneObject("Match3Manager"));

    /// <param name="pool">
    /// The parent of all free views; none leaves the board to whoever has been set to show it.
    /// </param>
    public void Initialize(SceneObject? pool)
    {
        if (Instance is not null)
            throw new InvalidOperationException(
                "Match3.Manager is set up already. One engine asset serves the whole run.");
        Instance = this;
        if (pool is not null) Blackboard.View = new Views(this, pool);
        Blackboard.fallFrameFieldSpeed = FrameSpeed(fallSpeed);
        Blackboard.fallFrameFieldAceel = FrameSpeed(fallSpeedAccel);
        Blackboard.fallFrameFieldMax = Math.Max(FrameSpeed(fallSpeedMax), Blackboard.fallFrameFieldSpeed);
        Blackboard.destroyFrame = Frames(destroyTime);
        Blackboard.appearFrame = Frames(appearTime);
        Blackboard.swapFrame = Frames(swapTime);
        Blackboard.swapRollbackFrame = Frames(swapRollbackTime);

        foreach (Booster booster in boosters)
        {
            Blackboard.BoosterDictionary.Add(booster.match, booster.tile);
            Blackboard.BoosterSet.Add(booster.tile.Key);
        }
        foreach (Tile.HierarchyObject effect in defaultHierarchyObjects)
            Blackboard.HierarchyObjects.Add(effect._event, effect._object);
        foreach (Combine combine in combineHierarchyObjects)
            foreach (string to in combine.to)
                Blackboard.CombineObjects[combine.from + to] =
                    Blackboard.CombineObjects[to + combine.from] = combine._object;
        foreach (CombineTile combine in combineTiles)
            foreach (string to in combine.to)
                Blackboard.CombineTiles[combine.from + to] = Blackboard.CombineTiles[to + combine.from] = combine.tile;

        foreach (Tile tile in Tiles) Blackboard.TileDictionary.Add(tile.Key, tile);
        foreach (Tile tile in Tiles) tile.Initialize(Blackboard.View.IsTileMap(tile), Blackboard.View.MakeView);
        foreach (Tile tile in Tiles) tile.InitializeChain();
        Blackboard.View.Prepare(this);
    }

    /// <summary>Builds the next board, with a clock and a recording of its own.</summary>
    public Field CreateField(DictionaryObject level)
    {
        Record.Start();
        var field = new Field(level);
        NetworkID.Reset();
        Blackboard.View.ShowBoard(field);
        return field;
    }

    private static int Frames(float seconds) => (int)(seconds * Timer.FrameCount);
    private static int FrameSpeed(float speed) => Position.FloatToPosition(speed) / Timer.FrameCount;

    /// <summary>Forgets the engine asset and the board, so that one test cannot reach the next.</summary>
    internal static void Reset()
    {
        Field.Reset();
        Instance = null;
        Blackboard.Reset();
        Object.ResetCounters();
        Projectile.Reset();
        PlayTips.Reset();
        Record.Reset();
        ResetViews();
    }
}
