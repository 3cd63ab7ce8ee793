using Engine;

namespace Brix;

/// <summary>
/// The one place where the game hooks into the clock: callbacks for each moment of the frame, one-shot work for the
/// next physics step, timers and routines that belong to no scene. One object carries it for the whole run.
/// </summary>
public sealed partial class BehaviourManager : Component
{
    private static readonly Action<float>?[] onEvents = new Action<float>?[8];
    private static readonly OnceActions fixedOnce = new();
    private static BehaviourManager? instance;

    /// <summary>
    /// Runs once, at the next physics step; while the time scale is 0, in the next frame. May be used from any thread.
    /// </summary>
    public static event Action? FixedOnceUpdate { add => fixedOnce.Add(value); remove => fixedOnce.Remove(value); }

    /// <summary>Runs once, when the application quits.</summary>
    public static event Action? onApplicationQuit;

    /// <summary>Runs once, when the manager is created.</summary>
    public static event Action? onAwaked;

    /// <summary>Set at the end of the run, and never taken back: what would be put away need not be.</summary>
    public static bool ApplicationQuit { get; private set; }

    public static bool Exists => instance.Alive();

    /// <summary>
    /// Registers a callback for every coming pump of that mode, or for the next one only.
    /// A callback added twice runs twice. Before the manager exists the registration waits for it.
    /// </summary>
    public static void AddEvent(Mode mode, Action<float> callback, bool once = false)
    {
        if (ApplicationQuit) return;
        if (!Exists)
        {
            if (mode != Mode.Menual) onAwaked += () => AddEvent(mode, callback, once);
            return;
        }
        if (once)
        {
            Action<float> repeating = callback;
            callback = Once;
            void Once(float seconds)
            {
                onEvents[(int)mode] -= Once;
                repeating(seconds);
            }
        }
        onEvents[(int)mode] += callback;
    }

    /// <summary>Takes out the registration made last. One made for a single pump can't be withdrawn.</summary>
    public static void RemoveEvent(Mode mode, Action<float> callback)
    {
        if (Exists) onEvents[(int)mode] -= callback;
    }

    /// <summary>Runs a routine that outlives scenes. None without a manager.</summary>
    public static Routine? AddCoroutine(IEnumerator<Wait?> routine) => Exists ? instance!.Run(routine) : null;

    public static void RemoveCoroutine(Routine? handle)
    {
        if (Exists) instance!.Stop(handle);
    }

    /// <summary>Calls back once after that many seconds of game time. None without a manager.</summary>
    public static Routine? Alarm(float time, Action onAlarm) => AddCoroutine(WaitFor(time, onAlarm));

    public static void StopAlarm(Routine? handle) => RemoveCoroutine(handle);

    private static IEnumerator<Wait?> WaitFor(float time, Action onAlarm)
    {
        yield return new Wait.Seconds(time);
        onAlarm();
    }
}
