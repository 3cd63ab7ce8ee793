using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// The root of all that the board shows. In its first frame it builds the board of the level that has been set.
/// </summary>
public sealed class Hierarchy : Objects
{
    private SceneObject? maps;

    public static Hierarchy? Instance { get; private set; }

    /// <summary>The parent of effects and markers.</summary>
    public static SceneObject? EffectPivot { get; private set; }

    public int match3Layer { get; set; }
    public SceneEvent onStayTiles { get; } = new();

    /// <summary>The board stands.</summary>
    public SceneEvent onStarted { get; } = new();

    /// <summary>The parent of the objects' views.</summary>
    public SceneObject pivotRoot { get; private set; } = null!;

    public override void Release()
    {
        Blackboard.onCombine -= OnCombine;
        Blackboard.onAllStayTiles -= onStayTiles.Raise;
        Blackboard.onSpawnHierarchyObject -= OnSpawnNamed;
        Field.Instance?.Destroy();
        maps.OrNull()?.DestroyNow();
        base.Release();
    }

    public void OnCombine()
    {
        BoardObject from = Blackboard.CombineFrom!;
        BoardObject to = Blackboard.CombineTo!;
        Blackboard.SpawnCombineBooster(from.TileKey + to.TileKey, to.TilePosition);
    }

    public void OnSpawnHierarchyObject(Vector2Int tilePosition, SceneObject template) =>
        template.DequeuePool(EffectPivot, new(Extentions.ToFieldVector(tilePosition), 0),
            NetworkID.FromTilePosition(tilePosition));

    /// <summary>Lays a marker, drawn for downward gravity, on each of the cells.</summary>
    public void SpawnTeleport(List<Cell> cells, SceneObject template)
    {
        foreach (Cell cell in cells)
        {
            ViewObject marker =
                template.DequeuePool(EffectPivot, template.Transform.Position + (Vector3)cell.FieldPosition, -1);
            marker.Transform.LocalRotation = Rotations.Euler(0, 0, (Direction.Bottom - cell.direction) * 90);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        Blackboard.Hierarchy = pivotRoot = new("Tiles", Object);
        EffectPivot = new("Effects", Object);
    }

    protected override void OnStarted() => Build();

    /// <summary>Builds the board of the level that is set, unless there is a board.</summary>
    internal void Build()
    {
        if (Field.Exists || Blackboard.level is not { } level) return;
        ViewBlackboard.MapPivot = maps = new("Maps", Object) { Layer = match3Layer };
        ViewBlackboard.MapLayer = match3Layer;
        Manager.Instance!.CreateField(level);
        foreach (Manager.PropertyObject marker in Manager.Instance.propertyObjects)
            if (CellsWith(marker.property) is { } cells) SpawnTeleport(cells, marker.origin);

        Blackboard.onCombine += OnCombine;
        Blackboard.onAllStayTiles += onStayTiles.Raise;
        Blackboard.onSpawnHierarchyObject += OnSpawnNamed;
        onStarted.Raise();
    }

    protected override void OnDisabled()
    {
        if (Instance == this)
        {
            Instance = null;
            Blackboard.Hierarchy = null;
        }
        base.OnDisabled();
    }

    internal static void Reset()
    {
        Instance = null;
        EffectPivot = null;
    }

    private void OnSpawnNamed(Vector2Int tilePosition, string name)
    {
        if (ViewBlackboard.ObjectNamePool.TryGetValue(name, out SceneObject? template))
            OnSpawnHierarchyObject(tilePosition, template);
        else Log.Warn($"Match3: there is no effect \"{name}\".");
    }

    private static List<Cell>? CellsWith(Manager.Property property) => property switch
    {
        Manager.Property.Break => Field.Breaks,
        Manager.Property.In => Field.TeleportIn,
        Manager.Property.Out => Field.TeleportOut,
        Manager.Property.InOut => Field.TeleportInOut,
        Manager.Property.Collector => Field.Collectors,
        _ => null,
    };
}
