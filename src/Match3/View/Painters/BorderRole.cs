using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>
/// Paints the outline of the cells on the lattice of half cells. One sprite of a family is enough: the others are it,
/// turned.
/// </summary>
public sealed class BorderRole : ITileBase
{
    /// <summary>
    /// The quadrants around a point that no cell covers: inner corners, straight edges, outer corners, diagonals.
    /// </summary>
    public enum Empty
    {
        DotLT = 1, DotRT = 2, DotRB = 4, DotLB = 8,
        LineT = 3, LineR = 6, LineB = 12, LineL = 9,
        EdgeRT = 7, EdgeRB = 14, EdgeLB = 13, EdgeLT = 11,
        DiagonalLTRB = 5, DiagonalRTLB = 10,
    }

    public readonly record struct Border(Empty empty, Sprite? sprite);

    /// <param name="rotation">Quarter turns, clockwise.</param>
    public readonly record struct BorderSpawn(Sprite sprite, int rotation)
    {
        /// <summary>Shows the piece by itself, outside every tile map.</summary>
        public SceneObject Spawn(SceneObject? parent, Vector3 position)
        {
            var element = new SceneObject("Element", parent) { Layer = Blackboard.MapLayer };
            SpriteRenderer picture = element.Add<SpriteRenderer>();
            picture.Sprite = sprite;
            picture.PixelsPerUnit = sprite.Size.X / Half;
            element.Transform.LocalPosition = position;
            element.Transform.LocalRotation = Rotations.Euler(0, 0, -90 * rotation);
            return element;
        }
    }

    private const float Half = .5f;

    private static readonly Empty[][] families =
    [
        [Empty.DotLT, Empty.DotRT, Empty.DotRB, Empty.DotLB],
        [Empty.LineL, Empty.LineT, Empty.LineR, Empty.LineB],
        [Empty.EdgeLT, Empty.EdgeRT, Empty.EdgeRB, Empty.EdgeLB],
        [Empty.DiagonalLTRB, Empty.DiagonalRTLB],
    ];

    public Border[] borders { get; init; } = [];

    public Dictionary<Empty, BorderSpawn> borderDic => field ??= MakeBorders();

    public override void Initialize(Tile.Map map, int orderInLayer)
    {
        base.Initialize(map, orderInLayer);
        tilemap = Utility.CreateTilemap(name, Blackboard.MapPivot, new(Half), orderInLayer, Vector2.Zero);
        Paint(2 * map.w + 1, 2 * map.h + 1, Shows);
    }

    public override TileData GetTileData(Vector2Int position)
    {
        BorderSpawn spawn = borderDic[KeyAt(position)];
        return new(spawn.sprite, Color.White, spawn.rotation);
    }

    /// <param name="flags">One for each point of the lattice, row by row.</param>
    public override void UpdateTiles(bool[] flags) => Repaint(flags, 2 * crossMap.w + 1, Shows);

    private Dictionary<Empty, BorderSpawn> MakeBorders()
    {
        Dictionary<Empty, BorderSpawn> table = [];
        foreach (Border border in borders)
            if (border.sprite is { } sprite) table.TryAdd(border.empty, new(sprite, 0));
        foreach (Empty[] family in families) CaclBorders(table, family);
        return table;
    }

    private static void CaclBorders(Dictionary<Empty, BorderSpawn> table, Empty[] family) =>
        Utility.CompleteFamily(table, family, (drawn, turns) => drawn with { rotation = turns });

    private Empty KeyAt(Vector2Int point) => (Empty)(Tile.ALL - crossMap.GetTileHalfOffset(point.X, point.Y));

    private bool Shows(Vector2Int point) => borderDic.ContainsKey(KeyAt(point));
}
