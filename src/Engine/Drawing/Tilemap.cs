using System.Numerics;
using Brix;

namespace Engine;

/// <summary>What one place of a tile map shows.</summary>
/// <param name="Turns">Quarter turns, clockwise.</param>
public readonly record struct TileData(Sprite? Sprite, Color Color, int Turns = 0);

/// <summary>Decides what the places show at which it is set.</summary>
public interface ITile
{
    TileData GetTileData(Vector2Int position);
}

/// <summary>Shows sprites on a grid, each as large as a cell.</summary>
public sealed class Tilemap : Renderer
{
    private readonly Dictionary<Vector2Int, TileData> tiles = [];

    public Vector2 CellSize { get; set; } = Vector2.One;

    /// <summary>Where in its cell the middle of a sprite lies, 0 to 1 from the lower left corner.</summary>
    public Vector2 Anchor { get; set; } = new(.5f);

    public IReadOnlyDictionary<Vector2Int, TileData> Tiles => tiles;

    /// <summary>Asks the tile at once what the place shows; none clears it.</summary>
    public void SetTile(Vector2Int position, ITile? tile)
    {
        if (tile is null) tiles.Remove(position);
        else tiles[position] = tile.GetTileData(position);
    }

    public void SetColor(Vector2Int position, Color color)
    {
        if (tiles.TryGetValue(position, out TileData tile)) tiles[position] = tile with { Color = color };
    }

    public override void Draw(DrawList list)
    {
        foreach ((Vector2Int position, TileData tile) in tiles)
        {
            if (tile.Sprite is not { } sprite) continue;
            Vector3 middle = new((new Vector2(position.X, position.Y) + Anchor) * CellSize, 0),
                half = new(CellSize / 2, 0);
            Vector3 Corner(int place) => middle + half * ((place + tile.Turns & 3) switch
            {
                0 => new Vector3(-1, -1, 0),
                1 => new Vector3(-1, 1, 0),
                2 => new Vector3(1, 1, 0),
                _ => new Vector3(1, -1, 0),
            });
            list.Quad(
                SharedMaterial, sprite.Texture, Corner(0), Corner(1), Corner(2), Corner(3), sprite.Uv, tile.Color);
        }
    }
}
