using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>Paints every cell that exists, and lets its connectors paint the corners one order above.</summary>
public abstract class FloorPattern : ITileBase, IChessConnect
{
    public ChessConnect.Connect[] connets { get; init; } = [];

    /// <summary>Made for the first board, and kept.</summary>
    public ChessConnect? ConnectMap { get; private set; }

    public override void Initialize(Tile.Map map, int orderInLayer)
    {
        base.Initialize(map, orderInLayer);
        if (Sprite is null) return;
        tilemap = Utility.CreateTilemap(name, Blackboard.MapPivot, Vector2.One, orderInLayer, new(.5f));
        Paint(map.w, map.h, cell => map.exists?.Invoke(cell.Y * map.w + cell.X) == true);
        ConnectMap ??= ChessConnect.CreateInstance(name + "Connect", connets, alphaTime);
        if (connets.Length > 0) ConnectMap.Initialize(map, orderInLayer + 1);
    }

    public override void Release()
    {
        base.Release();
        ConnectMap?.Release();
    }
}

/// <summary>A floor whose sprites take turns: two make a chessboard, more make diagonal stripes.</summary>
public sealed class ChessPattern : FloorPattern
{
    public Sprite[] tiles { get; init; } = [];

    public override Sprite? Sprite => tiles.FirstOrDefault();

    public override TileData GetTileData(Vector2Int position) =>
        new(tiles[(position.X + position.Y) % tiles.Length], Faded(position));
}

/// <summary>A floor of one sprite.</summary>
public sealed class SinglePattern : FloorPattern
{
    public Sprite? tile { get; init; }

    public override Sprite? Sprite => tile;

    public override TileData GetTileData(Vector2Int position) => new(tile, Faded(position));
}
