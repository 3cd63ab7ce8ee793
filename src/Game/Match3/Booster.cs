using Engine;

namespace Brix.Match3;

/// <summary>
/// The player's items, on the board's picture: the selected one is put on the cell that is tapped, and goes off at
/// once. Also chooses what homing shots go for.
/// </summary>
public sealed partial class Booster : Component, IPointerDown, IPointerUp
{
    private Vector2Int down;
    private Routine? watch;

    public static Booster? instance { get; private set; }

    /// <summary>The tile that homing shots prefer.</summary>
    public string chooseHoming { get; set; } = "박스";
    public required Item[] items { get; init; }

    /// <summary>No item can be used meanwhile.</summary>
    public bool Shuffle { get; set; }

    /// <summary>The tile of the selected item; empty for none.</summary>
    public string item { get; private set; } = "";

    /// <summary>Where the last item was used.</summary>
    public Vector2Int choosePosition { get; private set; }

    public SceneEvent onOutCell { get; } = new();
    public SceneEvent onDragCell { get; } = new();

    /// <summary>The selected item was put on a booster, which takes none.</summary>
    public SceneEvent onBooster { get; } = new();

    /// <summary>An item, by its tile, has come to the board.</summary>
    public SceneEvent<string> onUsed { get; } = new();

    public void UseItem(int index) => item = items[index].tramsmuteTile;

    public void CancelFocusItem() => item = "";

    public void CancelItem(int index)
    {
        if (item == items[index].tramsmuteTile) item = "";
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Field.Exists) return;
        down = BoardCamera.ToCell(pointer.Position);
        Stop(watch);
        if (Extentions.IsInField(down)) watch = Run(Watch(pointer));
        else onOutCell.Raise();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // A flick may be over before a frame has seen it.
        if (watch is { Done: false }) HasLeft(pointer);
        Stop(watch);
        if (Shuffle || PlayTips.ShuffleAsked || item.Length == 0 || !Field.Exists) return;
        if (Field.GetSafeCell(BoardCamera.ToCell(pointer.Position)) is not { } cell) onOutCell.Raise();
        else if (cell.TopObject is { Fsm.IsStay: true } top)
        {
            if (top.Tile.IsFlag(Tile.Flag.부스터)) onBooster.Raise();
            else Use(cell);
        }
    }

    /// <summary>
    /// Takes a preferred tile that lies neither beside nor above the last item's cell; else the first cell.
    /// </summary>
    public int TileChoose(Blackboard.ChooseFlag flag, List<int> randomIndexs)
    {
        if (randomIndexs.Count == 0) return -1;
        int at = Math.Max(0, randomIndexs.FindIndex(IsPreferred));
        int chosen = randomIndexs[at];
        randomIndexs.RemoveAt(at);
        return chosen;
    }

    protected override void OnCreated()
    {
        instance = this;
        Blackboard.tileDestroyChoose = TileChoose;
        foreach (Item owned in items) owned.Initialize();
    }

    protected override void OnDestroyed()
    {
        foreach (Item owned in items) owned.Dispose();
        // A screen made anew stands before the old one has gone.
        if (instance == this)
        {
            instance = null;
            Blackboard.tileDestroyChoose = null;
        }
    }

    private bool IsPreferred(int cell) => Field.Cells[cell]?.TopObject is { } top && top.TileKey == chooseHoming
        && (Math.Abs(top.TilePosition.X - choosePosition.X) > 1 || top.TilePosition.Y < choosePosition.Y);

    private IEnumerator<Wait?> Watch(PointerEvent pointer)
    {
        do yield return null;
        while (Input.Held && !HasLeft(pointer));
    }

    private bool HasLeft(PointerEvent pointer)
    {
        Vector2Int cell = BoardCamera.ToCell(pointer.Position);
        if (cell == down) return false;
        (Extentions.IsInField(cell) ? onDragCell : onOutCell).Raise();
        return true;
    }

    private void Use(Cell cell)
    {
        // The last one cancels the selection when it is counted.
        string tile = item;
        Item used = Array.Find(items, owned => owned.tramsmuteTile == tile)!;
        choosePosition = cell.TilePosition;
        bool hints = PlayTips.Enable;
        PlayTips.Enable = false;
        used.Use();
        Action.Method("TransformTiles", new ListObject { cell.FieldIndex, tile }, _ =>
        {
            // An earlier action of the same frame may have taken the gem.
            if (cell.TopObject is { Fsm.IsStay: true } top && top.TileKey == tile) onUsed.Raise(tile);
            else used.GiveBack();
        });
        Action.Method("Hammer", cell.TilePosition);
        PlayTips.Enable = hints;
    }
}
