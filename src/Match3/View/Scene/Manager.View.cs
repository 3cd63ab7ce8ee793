using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

// The view's half of the engine asset: templates and painters. Without a tile view the board runs unseen.
public sealed partial class Manager
{
    /// <summary>What a cell can be marked for.</summary>
    public enum Property { Break, In, Out, InOut, Collector }

    public readonly record struct PropertyObject(Property property, SceneObject origin);

    private const int BorderOrderInLayer = 40;

    public ITileBase? Floor { get; set; }
    public BorderRole? border { get; set; }

    public string animatorFall { get; set; } = "Fall";
    public string animatorFallX { get; set; } = "FallX";
    public string animatorFallY { get; set; } = "FallY";
    public string animatorWaveTrigger { get; set; } = "Wave";
    public string animatorWaveX { get; set; } = "WaveX";
    public string animatorWaveY { get; set; } = "WaveY";

    /// <summary>Holds the sprites that tiles name.</summary>
    public SpriteAtlas? tileAtlas { get; set; }

    [ObjectCheck]
    public SceneObject? tileObject { get; set; }

    /// <summary>The templates that tiles, events and combinations name.</summary>
    [ObjectCheck]
    public SceneObject[] templates { get; set; } = [];

    public TileMap[] tileMaps { get; set; } = [];
    public PropertyObject[] propertyObjects { get; set; } = [];

    /// <summary>The view of an object that no tile map shows.</summary>
    public static void CreateHierarchyObject(SceneObject pivot, Object obj) =>
        ((PivotObject)Blackboard.pivotPools!.Dequeue(pivot, (Vector3)obj.FieldPosition, -1)).AddObject(obj);

    /// <summary>Hands out the tile view of the current object.</summary>
    public ViewObject CreateObject(Tile tile, SceneObject parent)
    {
        ViewObject view = tileObject!.DequeuePool(parent, Vector3.Zero, -1);
        if (view.Object.Get<TileObject>() is not { } shown) return view;
        shown.pivot = parent.Transform;
        if (tile.Sprite.Length > 0) Dress(shown, Blackboard.Current!, tile);
        return view;
    }

    internal static void Dress(TileObject view, Object obj, Tile tile) => view.SetSprite(obj, tile.Picture,
        ViewBlackboard.ObjectNamePool.GetValueOrDefault(tile._object), tile.Layer * Blackboard.LayerSortingStep);

    private static void ResetViews()
    {
        ViewBlackboard.Reset();
        PivotObject.ObjectPivots.Clear();
        Hierarchy.Reset();
        BoardCamera.Reset();
        Blackboard.Hierarchy = null;
        Blackboard.pivotPools = null;
        MatchGoal.GoalPosition = default;
    }

    /// <summary>Answers the simulation with the asset's views.</summary>
    /// <param name="pool">Where free views wait.</param>
    private sealed class Views(Manager asset, SceneObject pool) : IBoardView
    {
        public Rect CameraCulling => ViewBlackboard.cameraCulling;

        public void Prepare(Manager engine)
        {
            Scenes.KeepAcrossScenes(pool);
            ViewBlackboard.animatorFall = asset.animatorFall;
            ViewBlackboard.animatorWaveTrigger = asset.animatorWaveTrigger;
            ViewBlackboard.animatorFallX = asset.animatorFallX;
            ViewBlackboard.animatorFallY = asset.animatorFallY;
            ViewBlackboard.animatorWaveX = asset.animatorWaveX;
            ViewBlackboard.animatorWaveY = asset.animatorWaveY;
            asset.tileObject.InitializePool(pool);
            foreach (SceneObject template in asset.templates) template.InitializePool(pool);
            foreach (PropertyObject marker in asset.propertyObjects) marker.origin.InitializePool(pool);
            Blackboard.pivotPools = new(pool, 0, PivotObject.CreateOrigin(pool));
            ViewBlackboard.Initialize();
        }

        public bool IsTileMap(Tile tile) => MapOf(tile) is not null;

        public void MakeView(Object obj)
        {
            if (Blackboard.Hierarchy is not { } root) return;
            if (obj.Tile.isTileMap) MapOf(obj.Tile)!.SpawnTile(root, obj);
            else CreateHierarchyObject(root, obj);
        }

        public void ShowBoard(Field board)
        {
            ViewBlackboard.FieldCenter = new(Field.Center, 0);
            if (!ViewBlackboard.MapPivot.Alive()) return;
            var map = new MapDesign.Tile.Map(Field.Size, index => Field.Cells[index] is not null);
            asset.Floor?.Initialize(map, ViewBlackboard.floorOrderInLayer);
            asset.border?.Initialize(map, BorderOrderInLayer);
        }

        public void HideBoard() => EndCombine();

        public void BeginCombine(Object from, Object to)
        {
            ViewBlackboard.swapFrom = PivotObject.ViewOf(from);
            ViewBlackboard.current = ViewBlackboard.swapTo = PivotObject.ViewOf(to);
        }

        public void EndCombine() => ViewBlackboard.current = ViewBlackboard.swapFrom = ViewBlackboard.swapTo = null;

        public void PlayEffect(string effect, int id) =>
            ViewBlackboard.ObjectNamePool.GetValueOrDefault(effect)?.DequeuePool(
                Hierarchy.EffectPivot, Vector3.Zero, id);

        public Vector3 ScreenToWorld(Vector3 screen) => BoardCamera.Main?.ScreenToWorld(screen) ?? screen;

        private TileMap? MapOf(Tile tile) => Array.Find(asset.tileMaps, map => map.tile == tile);
    }
}
