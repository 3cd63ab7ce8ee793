using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>
/// What the views of the board share. The published tile views hold only during the call that spawns an effect.
/// </summary>
public static class Blackboard
{
    public const int floorOrderInLayer = 3;

    public static Vector3 FieldCenter { get; set; }

    /// <summary>The parent of all tile maps, and their layer.</summary>
    public static SceneObject? MapPivot { get; set; }
    public static int MapLayer { get; set; }

    /// <summary>What the camera shows, in cells.</summary>
    public static Rect cameraCulling { get; set; }

    // The parameters of the tile views' animator, which knows them by name.
    public static string animatorFall { get; set; } = "";
    public static string animatorFallX { get; set; } = "";
    public static string animatorFallY { get; set; } = "";
    public static string animatorWaveTrigger { get; set; } = "";
    public static string animatorWaveX { get; set; } = "";
    public static string animatorWaveY { get; set; } = "";

    /// <summary>The view of the object whose effect is being spawned.</summary>
    public static TileObject? current { get; set; }

    /// <summary>The views of two boosters that are being combined.</summary>
    public static TileObject? swapFrom { get; set; }
    public static TileObject? swapTo { get; set; }

    public static Dictionary<SceneObject, ViewObject.Pool> ObjectPool { get; } = [];
    public static Dictionary<string, SceneObject> ObjectNamePool { get; } = [];

    /// <summary>Once, when all templates have their pools: from now on they are found by name.</summary>
    public static void Initialize()
    {
        foreach (SceneObject template in ObjectPool.Keys) ObjectNamePool[template.Name] = template;
    }

    internal static void Reset()
    {
        ObjectPool.Clear();
        ObjectNamePool.Clear();
        Objects.Live.Clear();
        FieldCenter = default;
        MapPivot = null;
        MapLayer = 0;
        cameraCulling = default;
        current = swapFrom = swapTo = null;
        animatorFall = "";
        animatorFallX = "";
        animatorFallY = "";
        animatorWaveTrigger = "";
        animatorWaveX = "";
        animatorWaveY = "";
    }
}
