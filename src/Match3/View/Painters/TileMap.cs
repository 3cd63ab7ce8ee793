/*
 * Gathers the cells of one tile into a mask map and has two painters draw them, the pattern for
 * the surface and the border for the outline. SpawnTile only marks a cell; Repaint, called in the
 * late frame, handles all marked cells together. The first spawn on a board sets everything up
 * through CreateMap, and the board's end runs DestroyMap, so that the next spawn starts anew.
 */
using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Shows all objects of one tile as a single surface with an outline. It only grows, until the board goes.
/// </summary>
public sealed class TileMap(Tile tile, FloorPattern pattern, BorderRole border)
{
    private MapDesign.Tile.Map map;
    private bool[] tileExists = [], tileUpdate = [], borderUpdate = [], connectUpdate = [];
    private bool needUpdate;

    public Tile tile { get; } = tile;
    public FloorPattern pattern { get; } = pattern;
    public BorderRole border { get; } = border;

    /// <summary>Takes the place of an object's own view.</summary>
    public void SpawnTile(SceneObject? pivot, Object obj)
    {
        if (!pattern.Exists) CreateMap(obj.Tile.Layer * Blackboard.LayerSortingStep);
        tileExists[obj.FieldIndex] = tileUpdate[obj.FieldIndex] = needUpdate = true;
        obj.AddEvent(e => obj.Tile.EffectOf(e)?.DequeuePool(
            Hierarchy.EffectPivot, (Vector3)obj.FieldPosition, NetworkID.FromTilePosition(obj.TilePosition)));
    }

    public void CreateMap(int layer)
    {
        (int width, int height) = Field.Size;
        // Starts without cells. The painters' copies share its mask array, so a later UpdateExists
        // on this one reaches them too.
        map = new(Field.Size, null);
        pattern.Initialize(map, layer);
        border.Initialize(map, layer + 2);
        tileExists = new bool[width * height];
        tileUpdate = new bool[width * height];
        borderUpdate = new bool[(2 * width + 1) * (2 * height + 1)];
        connectUpdate = new bool[(width + 1) * (height + 1)];
        Field.onDestroy += DestroyMap;
        BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Repaint);
    }

    public void DestroyMap()
    {
        tileExists = tileUpdate = borderUpdate = connectUpdate = [];
        needUpdate = false;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Repaint);
        pattern.Release();
        border.Release();
        map.Release();
    }

    private void Repaint(float delta)
    {
        if (!needUpdate) return;
        needUpdate = false;
        // Brings the shared masks up to date before either painter is called.
        map.UpdateExists(tileExists);
        for (int i = 0; i < tileUpdate.Length; i++)
        {
            if (!tileUpdate[i]) continue;
            Vector2Int cell = Extentions.ToTilePosition(i, map.w);
            pattern.SetTileData(cell);
            // A cell touches 3 by 3 half-cell points and 2 by 2 corners: cell (2, 1) flags x 4 to
            // 6 and y 2 to 4 here, then corners x 2 to 3 and y 1 to 2.
            Flag(borderUpdate, 2 * map.w + 1, cell * 2, 3);
            Flag(connectUpdate, map.w + 1, cell, 2);
        }
        border.UpdateTiles(borderUpdate);
        pattern.ConnectMap?.UpdateTiles(connectUpdate);
        Array.Clear(tileUpdate);
        Array.Clear(borderUpdate);
        Array.Clear(connectUpdate);
    }

    /// <summary>Flags a square of points, from its lower left one on.</summary>
    private static void Flag(bool[] points, int columns, Vector2Int corner, int side)
    {
        for (int y = corner.Y; y < corner.Y + side; y++) points.AsSpan(y * columns + corner.X, side).Fill(true);
    }
}
