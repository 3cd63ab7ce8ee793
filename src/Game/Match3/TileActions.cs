using Brix.Server;

namespace Brix.Match3;

/// <summary>
/// Writes down every change of a cell, as the flat list of codes and data from which the rules keep the saved board. It
/// remembers which object the saved board holds in each cell, and only that object's moves and release are written: so
/// a swap counts once, however many others are under way.
/// </summary>
public sealed class TileActions
{
    private readonly Dictionary<string, int> ToIndex;

    /// <summary>Made inside the board, and in no cell yet. A booster that a shot carries never enters one.</summary>
    private readonly HashSet<Object> made = [];
    private Object?[] saved = [];
    private Vector2Int size;
    private Controller? controller;

    public TileActions(IReadOnlyList<string> tileKeys)
    {
        ToIndex = new(tileKeys.Count);
        foreach (string key in tileKeys) ToIndex.Add(key, ToIndex.Count);
    }

    /// <summary>A tile has been written as destroyed.</summary>
    public event Action<Tile>? onDestroyed;

    public ListObject Actions { get; } = new(100);

    /// <summary>The player's swaps in the list.</summary>
    public int Swaps { get; private set; }

    /// <summary>
    /// While the board is being rearranged nothing is written: other rules tell the saved board of that.
    /// </summary>
    public bool shuffle
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) Remember();
        }
    }

    /// <summary>Begins to follow the board that stands now, which the saved one equals.</summary>
    public void Initalize()
    {
        size = Field.Size;
        Remember();
        foreach (Object obj in saved.OfType<Object>()) Follow(obj);
        Object.onObjectInitialized += OnInitialized;
        Object.onObjectRelease += OnReleaseTrigger;
        Blackboard.onMatchTiles += OnMatch;
        foreach (string key in ToIndex.Keys) Field.BindObjectOnField(key, OnEntered);
        controller = Controller.Instance;
        controller?.onSwapBegin.Add(SwapStart);
    }

    public void Dispose()
    {
        Clear();
        made.Clear();
        shuffle = false;
        saved = [];
        Object.onObjectInitialized -= OnInitialized;
        Object.onObjectRelease -= OnReleaseTrigger;
        Blackboard.onMatchTiles -= OnMatch;
        foreach (string key in ToIndex.Keys) Field.UnBindObjectOnField(key, OnEntered);
        controller?.onSwapBegin.Remove(SwapStart);
        controller = null;
    }

    public void Clear()
    {
        Actions.Clear();
        Swaps = 0;
    }

    private void OnInitialized(Object obj)
    {
        Follow(obj);
        if (shuffle) return;
        if (obj.TilePosition.Y >= size.Y) Place(MatchAction.Drop, Index(obj.TilePosition) - size.X, obj);
        else made.Add(obj);
    }

    private void OnEntered(Object obj)
    {
        if (!made.Remove(obj)) return;
        int cell = Index(obj.TilePosition);
        // What it replaces is paid first.
        Destroy(cell);
        Place(MatchAction.Booster, cell, obj);
    }

    private void OnReleaseTrigger(Object obj)
    {
        made.Remove(obj);
        if (!shuffle && Array.IndexOf(saved, obj) is >= 0 and var cell) Destroy(cell);
    }

    /// <summary>
    /// A shuffle may leave a match, which goes off while the tiles still fly. From there on the board is played again.
    /// </summary>
    private void OnMatch(int[] cells) => shuffle = false;

    /// <summary>
    /// The stacks have changed cells by now. The objects follow at the swap's end, which then writes nothing.
    /// </summary>
    private void SwapStart(Field.SwapResult swap)
    {
        if (!swap.success) return;
        int a = Index(swap.a);
        int b = Index(swap.b);
        Swaps++;
        Move(a, b);
        if (!swap.IsCombineBooster) return;
        Destroy(a);
        Destroy(b);
    }

    private void Follow(Object obj) => obj.onUpdateTilePosition += to =>
    {
        Vector2Int from = obj.TilePosition;
        if (!shuffle && from.Y < size.Y && saved[Index(from)] == obj) Move(Index(from), Index(to));
    };

    private void Move(int from, int to)
    {
        (saved[from], saved[to]) = (saved[to], saved[from]);
        Write(MatchAction.Move, new ListObject { (long)from, (long)to });
    }

    private void Destroy(int cell)
    {
        if (saved[cell] is not { } gone) return;
        saved[cell] = null;
        Write(MatchAction.Destroy, (long)cell);
        onDestroyed?.Invoke(gone.Tile);
    }

    private void Place(MatchAction action, int cell, Object obj)
    {
        saved[cell] = obj;
        Write(action, new ListObject { cell, ToIndex[obj.TileKey] });
    }

    private void Write(MatchAction action, object data)
    {
        Actions.Add((int)action);
        Actions.Add(data);
    }

    private void Remember() => saved = Array.ConvertAll(Field.Cells, cell => cell?.TopObject);

    private int Index(Vector2Int cell) => cell.Y * size.X + cell.X;
}
