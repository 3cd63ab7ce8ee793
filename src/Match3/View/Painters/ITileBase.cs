using Brix;
using Engine;

namespace MapDesign;

/// <summary>
/// Paints one tile map from which cells of the board exist.
/// A painter serves every board of the run, one at a time; what it adds after the first painting fades in.
/// </summary>
public abstract class ITileBase : ITile
{
    private readonly List<Vector2Int> fading = [];
    private Dictionary<Vector2Int, float>? alphas;

    protected Tile.Map crossMap;

    public string name { get; init; } = "";

    /// <summary>Seconds in which added tiles fade in; 0 for at once.</summary>
    public float alphaTime { get; init; }

    /// <summary>None before the first board and after each.</summary>
    public Tilemap? tilemap { get => field.OrNull(); protected set; }

    public bool Exists => tilemap is not null;

    /// <summary>A sprite that stands for the painter.</summary>
    public virtual Sprite? Sprite => null;

    public abstract TileData GetTileData(Vector2Int position);

    public virtual void Initialize(Tile.Map map, int orderInLayer)
    {
        Release();
        if (alphaTime > 0) alphas = [];
        crossMap = map;
    }

    public virtual void Release()
    {
        tilemap?.Object.DestroyNow();
        tilemap = null;
        alphas = null;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Fade);
        crossMap.Release();
    }

    public virtual void SetTileData(Vector2Int position)
    {
        if (alphas is { Count: 0 }) BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Fade);
        alphas?[position] = 0;
        tilemap?.SetTile(position, this);
        tilemap?.SetColor(position, Faded(position));
    }

    /// <summary>Paints the flagged points again.</summary>
    public virtual void UpdateTiles(bool[] flags) { }

    public float GetAlpha(Vector2Int position) => alphas?.GetValueOrDefault(position, 1) ?? 1;

    protected Color Faded(Vector2Int position) => Color.White.WithAlpha(GetAlpha(position));

    /// <summary>Paints at once the points of a grid that have something to show.</summary>
    protected void Paint(int columns, int rows, Predicate<Vector2Int> shows)
    {
        for (int y = 0; y < rows; y++)
            for (int x = 0; x < columns; x++)
                if (shows(new(x, y))) tilemap!.SetTile(new(x, y), this);
    }

    /// <summary>Clears the flagged points of a grid, and lets those fade in that have something to show.</summary>
    protected void Repaint(bool[] flags, int columns, Predicate<Vector2Int> shows)
    {
        if (tilemap is not { } map) return;
        for (int i = 0; i < flags.Length; i++)
        {
            if (!flags[i]) continue;
            Vector2Int point = new(i % columns, i / columns);
            map.SetTile(point, null);
            if (shows(point)) SetTileData(point);
        }
    }

    private void Fade(float delta)
    {
        if (alphas is null) return;
        fading.Clear();
        fading.AddRange(alphas.Keys);
        foreach (Vector2Int position in fading)
        {
            float alpha = alphas[position] = MathF.Min(alphas[position] + delta / alphaTime, 1);
            tilemap?.SetColor(position, Faded(position));
            if (alpha == 1) alphas.Remove(position);
        }
        if (alphas.Count == 0) BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Fade);
    }
}
