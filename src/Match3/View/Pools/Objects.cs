using Brix;
using Engine;

namespace MapDesign;

/// <summary>The root of a board's scene: all views that are live go back to their pools with it.</summary>
public class Objects : Component
{
    /// <summary>The views that have been handed out and not released, the oldest first.</summary>
    public static List<ViewObject> Live { get; } = [];

    public SceneEvent onRelease { get; } = new();

    public virtual void Release()
    {
        ReleaseAll();
        onRelease.Raise();
    }

    protected override void OnDisabled()
    {
        if (!BehaviourManager.ApplicationQuit) ReleaseAll();
    }

    private static void ReleaseAll()
    {
        while (Live is [var first, ..])
        {
            first.Release();
            // One that somebody else has switched off doesn't leave by itself.
            Live.Remove(first);
        }
    }
}
