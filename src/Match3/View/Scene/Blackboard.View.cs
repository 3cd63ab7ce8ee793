using Engine;

namespace Brix.Match3;

public static partial class Blackboard
{
    /// <summary>The parent of the objects' views, while a board is shown.</summary>
    public static SceneObject? Hierarchy { get; set; }

    public static ViewObject.Pool? pivotPools { get; internal set; }

    /// <summary>Tells that an object's view has gone, or has gone over to another object.</summary>
    public static void OnReleaseObject(TileObject? view, Object obj, bool release)
    {
        ViewBlackboard.current = view;
        if (release) view?._object.Release();
        OnReleaseObject(obj);
        ViewBlackboard.current = null;
    }
}
