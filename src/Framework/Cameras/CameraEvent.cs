using Engine;

namespace Brix;

/// <summary>
/// Work before each camera draws, in order. What it does to the camera's placement and lens is gone after the picture,
/// so a shake never adds up.
/// </summary>
public static class CameraEvent
{
    private static readonly List<Action<Camera>> onBeginRenders = new(5), onLastBeginRenders = new(5), temp = new(5);
    private static bool hooked;

    /// <param name="order">-1 comes before all others, above 0 after them.</param>
    public static void AddEvent(Action<Camera> onBeginRender, int order = 0)
    {
        if (!hooked) Camera.Beginning += Begin;
        hooked = true;
        if (order > 0) onLastBeginRenders.Add(onBeginRender);
        else if (order == -1) onBeginRenders.Insert(0, onBeginRender);
        else onBeginRenders.Add(onBeginRender);
    }

    public static void RemoveEvent(Action<Camera> onBeginRender)
    {
        if (!onBeginRenders.Remove(onBeginRender)) onLastBeginRenders.Remove(onBeginRender);
    }

    internal static void Reset()
    {
        hooked = false;
        onBeginRenders.Clear();
        onLastBeginRenders.Clear();
    }

    private static void Begin(Camera camera)
    {
        Run(onBeginRenders, camera);
        Run(onLastBeginRenders, camera);
    }

    /// <summary>Works on the list as it stood, so that callbacks may come and go.</summary>
    private static void Run(List<Action<Camera>> callbacks, Camera camera)
    {
        temp.AddRange(callbacks);
        foreach (Action<Camera> callback in temp)
        {
            try { callback(camera); }
            catch (Exception fault) { Log.Error(fault, camera.Object); }
        }
        temp.Clear();
    }
}
