using Engine;

namespace Brix.IdleGame;

/// <summary>
/// The clock of the battle: on every fixed step it runs projectiles and timed skills first, then the
/// states and movement of creatures. It also holds the engine's time scale, so a stopped battle stands
/// still with everything in it.
/// </summary>
public static partial class Timer
{
    private static readonly Phase projectiles = new(), states = new();
    private static bool stop;
    private static int pause;
    private static float timeScale = 1;

    /// <summary>The first phase of every step.</summary>
    public static event Action? OnProjectileUpdate
    {
        add => projectiles.Add(value);
        remove => projectiles.Remove(value);
    }

    /// <summary>The second phase of every step.</summary>
    public static event Action? OnFixedUpdate { add => states.Add(value); remove => states.Remove(value); }

    /// <summary>Steps since <see cref="Initialize"/>, −1 before it.</summary>
    public static int Frame { get; private set; } = -1;

    /// <summary>How many callbacks hang on the clock.</summary>
    internal static int Callbacks => projectiles.Count + states.Count;

    public static bool Stop
    {
        get => stop;
        set
        {
            stop = value;
            ApplyScale();
        }
    }

    /// <summary>The battle is paused while this is above 0.</summary>
    public static int PauseCount
    {
        get => pause;
        set
        {
            pause = value;
            ApplyScale();
        }
    }

    /// <summary>How fast the battle runs when nothing holds it.</summary>
    public static float TimeScale
    {
        get => timeScale;
        set
        {
            timeScale = value;
            ApplyScale();
        }
    }

    /// <summary>Hangs the clock on the update pump, for the whole run.</summary>
    public static void Initialize()
    {
        if (Frame >= 0)
            throw new InvalidOperationException(
                "The battle clock runs already: start it once, or every step would count twice.");
        Frame = 0;
        BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, Step);
    }

    /// <summary>Runs once, in the second phase of the next step.</summary>
    public static void AddOnceFixedUpdate(Action action)
    {
        OnFixedUpdate += Once;
        void Once()
        {
            OnFixedUpdate -= Once;
            action();
        }
    }

    /// <summary>Runs once, after that many seconds of game time.</summary>
    public static void AddTimer(float time, Action alarm)
    {
        double begin = Clock.Time;
        OnProjectileUpdate += Wait;
        void Wait()
        {
            if (time > Clock.Time - begin) return;
            OnProjectileUpdate -= Wait;
            alarm();
        }
    }

    /// <summary>Takes the clock off the pump: nobody fights any more, while the game's time goes on.</summary>
    internal static void Unhook() => BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, Step);

    internal static void Reset()
    {
        projectiles.Clear();
        states.Clear();
        stop = false;
        pause = 0;
        timeScale = 1;
        Frame = -1;
    }

    private static void Step(float _)
    {
        projectiles.Run();
        states.Run();
        Frame++;
    }

    private static void ApplyScale() => Clock.TimeScale = stop || pause > 0 ? 0 : timeScale;
}
