using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>A floor that has connectors.</summary>
public interface IChessConnect
{
    ChessConnect? ConnectMap { get; }
}

/// <summary>Paints the corners between the cells of a floor.</summary>
public sealed class ChessConnect : ITileBase
{
    /// <summary>The quadrants around a corner that cells cover.</summary>
    public enum Mask { Bottom = Tile.B, Left = Tile.L, Top = Tile.T, Right = Tile.R, All = Tile.ALL }

    public readonly record struct Connect(Mask mask, Sprite sprite);

    /// <param name="rotation">Quarter turns, clockwise.</param>
    public readonly record struct Spawn(Sprite sprite, int rotation);

    private static readonly Mask[] sides = [Mask.Bottom, Mask.Left, Mask.Top, Mask.Right];

    /// <summary>Two cells across the corner, and three cells.</summary>
    private static readonly int[] likeAll = [5, 10, 7, 14, 13, 11];

    public Dictionary<Mask, Spawn> connectDic { get; private init; } = [];

    public static ChessConnect CreateInstance(string name, Connect[] connects, float alphaTime = 0) =>
        new() { name = name, alphaTime = alphaTime, connectDic = MakeDictionary(connects) };

    /// <summary>Of several entries for a mask the first counts.</summary>
    public static Dictionary<Mask, Spawn> MakeDictionary(Connect[] connects)
    {
        Dictionary<Mask, Spawn> table = [];
        foreach (Connect connect in connects) table.TryAdd(connect.mask, new(connect.sprite, 0));
        Utility.CompleteFamily(table, sides, (drawn, turns) => drawn with { rotation = turns });
        if (table.TryGetValue(Mask.All, out Spawn all))
            foreach (int mask in likeAll) table.TryAdd((Mask)mask, all);
        return table;
    }

    public override void Initialize(Tile.Map map, int orderInLayer)
    {
        base.Initialize(map, orderInLayer);
        tilemap = Utility.CreateTilemap(name, Blackboard.MapPivot, Vector2.One, orderInLayer, Vector2.Zero);
        Paint(map.w + 1, map.h + 1, Shows);
    }

    public override TileData GetTileData(Vector2Int position)
    {
        Spawn spawn = connectDic[KeyAt(position)];
        return new(spawn.sprite, Faded(position), spawn.rotation);
    }

    /// <param name="flags">One for each corner, row by row.</param>
    public override void UpdateTiles(bool[] flags) => Repaint(flags, crossMap.w + 1, Shows);

    private Mask KeyAt(Vector2Int corner) => (Mask)crossMap.GetTile(corner.X, corner.Y);

    private bool Shows(Vector2Int corner) => connectDic.ContainsKey(KeyAt(corner));
}
