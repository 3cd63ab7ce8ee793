using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Looks for the best move whenever the board is at peace and shows it after a while; any movement calls that off.
/// Without a move it points at a booster, and without one it asks for a shuffle.
/// </summary>
public static partial class PlayTips
{
    private static bool enable = true, play, initialize, quiet;
    private static float delay;

    // The clock of the board that owes a shuffle.
    private static Timer? asked;

    /// <summary>Raised whenever <see cref="Enable"/> is written.</summary>
    public static event System.Action? onDisable;

    /// <summary>The next board frame begins with a shuffle.</summary>
    public static bool ShuffleAsked => asked is not null && asked == Timer.Current;

    public static bool Enable
    {
        get => enable;
        set
        {
            enable = value;
            onDisable?.Invoke();
            if (value) Initialize();
            else Release();
        }
    }

    /// <summary>Nothing is pointed at meanwhile; a board without a move is shuffled all the same.</summary>
    public static bool Quiet
    {
        get => quiet;
        set
        {
            if (quiet == value) return;
            quiet = value;
            onDisable?.Invoke();
            ReMakeTip();
        }
    }

    /// <summary>Follows the board in play; without one, it will when the next is built.</summary>
    public static void Initialize()
    {
        if (!enable || initialize || !Field.Exists || Record.Play) return;
        initialize = true;
        Blackboard.onFreezeObjects += MakeTip;
        Blackboard.onActiveObjects += CancelTip;
        Blackboard.onShuffle += OnShuffle;
        MakeTip();
    }

    public static void Release()
    {
        if (!initialize) return;
        initialize = false;
        Play = false;
        Blackboard.onFreezeObjects -= MakeTip;
        Blackboard.onActiveObjects -= CancelTip;
        Blackboard.onShuffle -= OnShuffle;
    }

    /// <summary>Finds a hint for a board at peace and begins to wait.</summary>
    public static void MakeTip()
    {
        if (play || !initialize || !Blackboard.IsFreeze) return;
        BuildTip();
        Play = true;
    }

    public static void CancelTip() => Play = false;

    public static void ReMakeTip()
    {
        CancelTip();
        MakeTip();
    }

    public static void OnShuffle(Queue<(int From, int To)>? moves) => CancelTip();

    private static bool Play
    {
        set
        {
            if (play == value) return;
            play = value;
            if (value) delay = to == -1 ? Manager.Instance!.shuffleTime : Manager.Instance!.playTipTime;
            if (value) BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Delay);
            else BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Delay);
        }
    }

    private static void Delay(float dt)
    {
        delay -= dt;
        if (delay > 0) return;
        Play = false;
        if (!initialize || !Blackboard.IsFreeze) return;
        if (to != -1) ShowMove();
        else if (!ShowBooster()) AskForShuffle();
    }

    private static void AskForShuffle()
    {
        asked = Timer.Current;
        Action.Method("Shuffle", new DictionaryObject(), static _ => asked = null);
    }

    private static void ShowMove()
    {
        Blackboard.MoveToPivot = Extentions.ToTilePosition(to);
        Move(Field.Cells[from]?.TopObject);
        foreach (int index in combination.Indexes)
            if (index != from && index != to) Focus(Field.Cells[index]?.TopObject);
    }

    /// <summary>
    /// Points at two boosters side by side, else at the last one, else at the last tile that can be tapped.
    /// </summary>
    private static bool ShowBooster()
    {
        Object? booster = null, tap = null;
        foreach (int index in Field.Instance!.CellIndexs)
        {
            if (Field.Cells[index]!.TopObject is not { } top) continue;
            if (top.Tile.IsFlag(Tile.Flag.더블탭)) tap = top;
            if (!top.Tile.IsFlag(Tile.Flag.부스터)) continue;
            booster = top;
            for (Direction side = Direction.Left; side < Direction.Max; side++)
            {
                Object? near = Field.GetSafeTopObject(top.TilePosition + side.ToVector2Int());
                if (near is null || !near.Tile.IsFlag(Tile.Flag.부스터)) continue;
                Blackboard.MoveToPivot = top.TilePosition;
                Focus(top);
                Move(near);
                return true;
            }
        }
        Focus(booster ?? tap);
        return booster is not null || tap is not null;
    }

    private static void Move(Object? obj)
    {
        if (!quiet) obj?.UpdateEvents(Object.Event.TipMove, IsLoose);
    }

    private static void Focus(Object? obj)
    {
        if (!quiet) obj?.UpdateEvents(Object.Event.TipFocus, Object.IsBlock);
    }

    private static bool IsLoose(Object obj) => !obj.Tile.IsFlag(Tile.Flag.고정);

    internal static void Reset()
    {
        Release();
        enable = true;
        quiet = false;
        from = -1;
        to = -1;
        onDisable = null;
        delay = 0;
    }
}
