/*
 * Both overloads, with and without a value, pass the listener to the event's own AddOnce.
 */
using Engine;

namespace Brix;

/// <summary>Listeners that have one call.</summary>
public static class EventExtention
{
    public static void AddOnceListener(this SceneEvent target, Action action) => target.AddOnce(action);
    public static void AddOnceListener<T>(this SceneEvent<T> target, Action<T> action) => target.AddOnce(action);
}
