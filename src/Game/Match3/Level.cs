using System.Numerics;
using Engine;
using BoardObject = Brix.Match3.Object;

namespace Brix.Match3;

/// <summary>
/// The endless board as a part of the game, open while the component is enabled: it is built from the saved board,
/// takes its new tiles from the rules' reserve, and reports to the rules whenever it rests.
/// </summary>
public sealed partial class Level : Component
{
    /// <param name="goal">Where the tile flies when it is collected, if anywhere.</param>
    public readonly record struct TileGoal(Tile tile, RectTransform? goal);

    private const float GoalAhead = .1f;

    private readonly Dictionary<string, Action<BoardObject>> goalActions = [];
    private Tile?[] indexToTiles = [];
    private TileActions tileActions = null!;
    private Hierarchy? board;
    private SceneObject? shuffleObject;
    private bool started;

    /// <summary>The board's scene object, and what lies over the board during a shuffle.</summary>
    public AssetReference field { get; set; }
    public AssetReference shuffle { get; set; }

    public required TileGoal[] colorGoals { get; init; }

    /// <summary>These boosters go off as soon as they land.</summary>
    public TileGoal[] boostersGoals { get; set; } = [];

    /// <summary>The board's scene object has been made, and starts with the next frame.</summary>
    public SceneEvent<SceneObject> onFieldMade { get; } = new();
    public SceneEvent onFieldStarted { get; } = new();
    public SceneEvent onFieldEnded { get; } = new();

    /// <summary>True when the board comes to rest, false when it moves again.</summary>
    public SceneEvent<bool> onStayTiles { get; } = new();

    /// <summary>The board has judged a swap; one that stands is among the unsent ones by now.</summary>
    public SceneEvent onSwapped { get; } = new();

    /// <summary>An object sets out for its goal.</summary>
    public SceneEvent<BoardObject> onGoal { get; } = new();

    /// <summary>A tile is gone that will be paid for, but flies to no goal.</summary>
    public SceneEvent<Tile> onCleared { get; } = new();

    public bool Shuffle
    {
        get => shuffleObject is { Active: true };
        set
        {
            if (Shuffle == value) return;
            if (value) shuffleObject ??= shuffle.Instantiate(Object);
            shuffleObject!.Active = tileActions.shuffle = value;
            // What a match has cleared meanwhile may have come to rest already.
            if (!value && Blackboard.IsAllStayTiles) SendActions();
        }
    }

    public static void MoveToGoal(RectTransform goal, BoardObject obj)
    {
        Blackboard.MoveToPosition = PositionOf(goal);
        obj.UpdateEvent(BoardObject.Event.Goal);
    }

    /// <summary>
    /// Builds the start board and takes it down again, unseen and unknown to the rules. PERF: its views, their pictures
    /// and the first run of its code are too much for the frame in which the player opens the board.
    /// </summary>
    public void Rehearse()
    {
        if (Hierarchy.Instance is not null) return;
        Blackboard.level = Describe(Table.List("Field", true));
        Hierarchy trial = field.Instantiate().Get<Hierarchy>()!;
        trial.Build();
        _ = Manager.Instance!.Floor?.Sprite?.Texture;
        trial.Release();
        trial.Object.DestroyNow();
        foreach (MapDesign.Object.Pool pool in MapDesign.Blackboard.ObjectPool.Values) pool.Reserve(1);
    }

    public void BoosterOff(string key)
    {
        if (Array.Find(boostersGoals, goal => goal.tile.Key == key).goal?.Object.GetBelow<Toggle>() is { } toggle)
            toggle.IsOn = false;
    }

    public void OnFieldClick()
    {
        if (Controller.Instance is { Enabled: false }) Toast.Show(Words.Find("설명/이동횟수부족") ?? "");
    }

    protected override void OnCreated()
    {
        // A hopeless board gets new tiles from the reserve; a booster out of nowhere would be unknown to the rules.
        Blackboard.ShuffleFailedBooster = "";
        string[] tileKeys = Table.List("TileKeys", true).ConvertArray<string>();
        indexToTiles = Array.ConvertAll(tileKeys, key => Array.Find(Manager.Instance!.Tiles, tile => tile.Key == key));
        tileActions = new(tileKeys);
        tileActions.onDestroyed += tile =>
        {
            if (Field.Exists && !goalActions.ContainsKey(tile.Key)) onCleared.Raise(tile);
        };
    }

    protected override void OnStarted()
    {
        foreach (TileGoal booster in boostersGoals) booster.tile.AppearFrame = 0;
        foreach ((Tile tile, RectTransform? goal) in boostersGoals.Concat(colorGoals))
            if (goal is not null) goalActions.Add(tile.Key, obj => MoveToGoal(goal, obj));
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ => PublishSharedGoal(), once: true);
        started = true;
        Open();
    }

    protected override void OnEnabled()
    {
        if (started) Open();
    }

    protected override void OnDisabled()
    {
        if (!BehaviourManager.ApplicationQuit) Close();
    }

    private static DictionaryObject Table => Data.Root.Dictionary("Match3", true);

    private void Open()
    {
        SceneObject made = field.Instantiate();
        board = made.Get<Hierarchy>()!;
        opensAnew = false;
        board.onStarted.AddOnce(OnFieldStarted);
        onFieldMade.Raise(made);
        ApiGateway.Instance!.SendObject("Match3Start", null, TakeReserve);
        Blackboard.level = Describe(Data.Root.Dictionary("User", true).Dictionary("매치3", true).List("Field", true));
    }

    /// <summary>Tile numbers by cell as a level of the engine.</summary>
    private static DictionaryObject Describe(ListObject cells)
    {
        ListObject size = Table.List("Size", true), keys = Table.List("TileKeys", true);
        return new()
        {
            ["size"] = new Vector2Int(size.Int(0), size.Int(1)),
            ["field"] = new ListObject(cells.Select(tile => Entry(INumerics.ToInt(tile, -1)))),
        };

        DictionaryObject Entry(int tile) =>
            new() { ["tiles"] = tile == -1 ? new ListObject() : new ListObject { keys[tile] } };
    }

    private void OnFieldStarted()
    {
        onFieldStarted.Raise();
        foreach (TileGoal booster in boostersGoals) Field.BindObjectOnField(booster.tile.Key, BoosterOnField);
        BoardObject.onReleaseTrigger += OnReleaseTrigger;
        Blackboard.onShuffle += OnShuffle;
        Blackboard.onReset += OnReset;
        Blackboard.onAllStayTiles += OnStayTiles;
        Blackboard.onActiveObjects += OnActiveTiles;
        tileActions.Initalize();
        Controller.Instance?.onSwapBegin.Add(_ => onSwapped.Raise());
        Field.Instance!.DropTile = OnDropTile;

        foreach (Cell? cell in Field.Cells)
        {
            if (cell is not { TopObject: null }) continue;
            if (cell.IsDropBlock) cell.TryDrop();
            else Cell.TryFall(cell.neighborhoods[(int)MapDesign.Direction8W.Top], sideCheck: false);
        }
    }

    /// <summary>
    /// What has not been sent is dropped: a board saved in the middle of a cascade would open with matches that nothing
    /// resolves.
    /// </summary>
    private void Close()
    {
        if (board is null) return;
        if (ApiGateway.Instance is { Initialized: true } gateway) gateway.SendObject("Match3End");
        board.Release();
        board.Object.DestroyNow();
        shuffleObject?.DestroyNow();
        board = null;
        shuffleObject = null;

        Blackboard.onShuffle -= OnShuffle;
        Blackboard.onAllStayTiles -= OnStayTiles;
        Blackboard.onActiveObjects -= OnActiveTiles;
        Blackboard.onReset -= OnReset;
        BoardObject.onReleaseTrigger -= OnReleaseTrigger;
        tileActions.Dispose();
        usedItems.Clear();
        refused = false;
        foreach (TileGoal booster in boostersGoals) Field.UnBindObjectOnField(booster.tile.Key, BoosterOnField);
        onFieldEnded.Raise();
    }

    private void OnReleaseTrigger(BoardObject obj)
    {
        // The tiles that a reset replaces are not paid.
        if (tileActions.shuffle || !goalActions.TryGetValue(obj.TileKey, out Action<BoardObject>? fly)) return;
        if (PivotObject.ViewOf(obj) is null)
        {
            // An item that was put on it has taken over its view, and nothing flies.
            onCleared.Raise(obj.Tile);
            return;
        }
        PublishSharedGoal();
        onGoal.Raise(obj);
        fly(obj);
    }

    private void BoosterOnField(BoardObject obj) => Action.Method("Hammer", obj.TilePosition);

    private void PublishSharedGoal()
    {
        if (colorGoals is [{ goal: { Object.ActiveInHierarchy: true } first }, ..])
            MatchGoal.GoalPosition = PositionOf(first);
    }

    /// <summary>Where a goal stands now, in cells: the sheet slides and the window changes.</summary>
    private static Vector3 PositionOf(RectTransform goal) =>
        new(BoardCamera.ToBoard(HitTest.MiddleOf(goal.Object)), -GoalAhead);
}
