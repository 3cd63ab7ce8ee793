namespace Brix.Match3;

// How many live, rest and fall: from this the board knows when it has come to rest.
public partial class Object
{
    private static readonly System.Action checkAllStay = static () =>
        Blackboard.IsAllStayTiles = activeObject == stayObject;
    private static int activeObject, stayObject;

    public static int FallingObject { get; private set; }

    public static int ActiveObject
    {
        get => activeObject;
        set
        {
            activeObject = value;
            SetAllStay();
        }
    }

    public static int StayObject
    {
        get => stayObject;
        set
        {
            stayObject = value;
            SetAllStay();
        }
    }

    /// <summary>Unrest counts at once; rest only when it still holds a frame later.</summary>
    public static void SetAllStay()
    {
        if (!Field.Exists) return;
        if (activeObject != stayObject) Blackboard.IsAllStayTiles = false;
        else Timer.Current?.Invoke(checkAllStay, 1);
    }

    public bool Falling
    {
        get => Is(Flags.Falling);
        set
        {
            if (Falling == value) return;
            Set(Flags.Falling | Flags.MenualTilePosition, value);
            FallingObject += value ? 1 : -1;
            // The last one may have been hit instead of landing; those that landed before it still want their matches.
            if (FallingObject == 0 && Timer.Current is { } clock) clock.checkMatckAll = true;
        }
    }

    internal static void ResetCounters()
    {
        activeObject = 0;
        stayObject = 0;
        FallingObject = 0;
        onObjectInitialized = null;
        onObjectRelease = null;
        onReleaseTrigger = null;
    }
}
