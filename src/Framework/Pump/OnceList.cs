using Engine;

namespace Brix;

/// <summary>Runs lists of actions that have one chance each.</summary>
public static class OnceList
{
    /// <summary>
    /// Empties the list, then runs what it held. There is no second time, so a failing action costs only itself.
    /// </summary>
    public static void Run(ref Action? list) => Run(Interlocked.Exchange(ref list, null));

    internal static void Run(Action? list)
    {
        foreach (Action action in Delegate.EnumerateInvocationList(list))
        {
            try { action(); }
            catch (Exception fault) { Log.Error(fault); }
        }
    }
}
