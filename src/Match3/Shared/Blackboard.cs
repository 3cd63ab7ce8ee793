using System.Numerics;

namespace Brix.Match3;

/// <summary>
/// What all parts of the board share: the tables of the engine asset, its times in frames, and the objects in whose
/// name the board is calling out right now. Those hold only during the call that publishes them.
/// </summary>
public static partial class Blackboard
{
    public const int ColorTileLayer = 5;
    public const int TileEndLayer = 9;
    public const int BaseColorCount = 6;
    public const int LayerSortingStep = 10;

    /// <summary>What a shot tells the chooser of its target.</summary>
    [Flags]
    public enum ChooseFlag { None = 0, First = 1, Breeding = 2 }

    private static readonly IBoardView noView = new NoView();

    private sealed class NoView : IBoardView;

    /// <summary>Who shows the board; setting none leaves it unseen.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static IBoardView View { get => field ??= noView; set; }

    /// <summary>The level of the board to be played.</summary>
    public static DictionaryObject? level { get; set; }

    /// <summary>The booster that a hopeless shuffle places; none lets it reset the board.</summary>
    [BoosterNameAttrubute]
    public static string ShuffleFailedBooster { get; set; } = "Bomb";

    public static Dictionary<string, Tile> TileDictionary { get; } = [];
    public static Dictionary<Colors.Match, Tile> BoosterDictionary { get; } = [];
    public static HashSet<string> BoosterSet { get; } = [];

    /// <summary>The effect that an object event shows by default, by name.</summary>
    public static Dictionary<Object.Event, string> HierarchyObjects { get; } = [];

    /// <summary>Effects of booster combinations; the key is that of both tiles, one after the other.</summary>
    public static Dictionary<string, string> CombineObjects { get; } = [];

    public static Dictionary<string, Tile> CombineTiles { get; } = [];

    public static int fallFrameFieldSpeed { get; internal set; }
    public static int fallFrameFieldAceel { get; internal set; }
    public static int fallFrameFieldMax { get; internal set; }
    public static int destroyFrame { get; internal set; }
    public static int appearFrame { get; internal set; }
    public static int swapFrame { get; internal set; }
    public static int swapRollbackFrame { get; internal set; }

    public static bool EndBonus { get; set; }

    /// <summary>Picks a homing shot's target and takes it off the list.</summary>
    public static Func<ChooseFlag, List<int>, int>? tileDestroyChoose { get; set; }

    /// <summary>The object in whose name the board is calling out.</summary>
    public static Object? Current { get; set; }

    /// <summary>The object whose replacement or product is being made.</summary>
    public static Object? Previous { get; set; }

    /// <summary>The matched object that is setting off a solid blocker.</summary>
    public static Object? Solid { get; set; }

    public static Object? CombineFrom { get; private set; }
    public static Object? CombineTo { get; private set; }
    public static Object? SwapA { get; private set; }
    public static Object? SwapB { get; private set; }
    public static Vector2Int SwapTo { get; private set; }

    /// <summary>The projectile whose hit is being dealt.</summary>
    public static Projectile? LastProject { get; set; }

    /// <summary>The objects of the last match, as many as <see cref="lastMatchCount"/>.</summary>
    public static int[] LastMatchIDs { get; private set; } = new int[32];

    public static int lastMatchCount { get; private set; }

    /// <summary>Set while an action runs for something that carries the spreading layer.</summary>
    public static bool breeding { get; set; }

    /// <summary>What comes with the object event being raised.</summary>
    public static object? eventValue { get; set; }

    public static uint explosionCount { get; private set; }

    /// <summary>
    /// The cells of the explosion being dealt. Every write counts as a step of <see cref="explosionCount"/>.
    /// </summary>
    public static int[]? ExplosionIndexs
    {
        get;
        set
        {
            field = value;
            explosionCount++;
        }
    }

    public static Vector3 MoveToPosition { get; set; }

    /// <summary>The cell that the next event's object moves towards.</summary>
    public static Vector2Int MoveToPivot
    {
        get;
        set
        {
            field = value;
            MoveToPosition = new(value.X + .5f, value.Y + .5f, 0);
        }
    } = new(-1, -1);

    /// <summary>Begins the list of a new match.</summary>
    public static void ClearLastMatch() => lastMatchCount = 0;

    public static void AddLastMatch(int instanceID)
    {
        // Only boards whose width and height add up to more than 32 need the room.
        if (lastMatchCount == LastMatchIDs.Length)
        {
            int[] wider = new int[lastMatchCount * 2];
            LastMatchIDs.CopyTo(wider, 0);
            LastMatchIDs = wider;
        }
        LastMatchIDs[lastMatchCount++] = instanceID;
    }
}
