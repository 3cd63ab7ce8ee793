namespace Engine;

/// <summary>Game time, advanced by the scene loop alone. Scaled time stands still at time scale 0.</summary>
public static class Clock
{
    private static double frameTime, stepTime;
    private static float frameDelta;

    public const float DefaultStep = 1 / 60f;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Time { get; private set; }

    /// <summary>Unscaled seconds since the start, as handed to the loop.</summary>
    public static double RealTime { get; private set; }

    public static float Delta { get; private set; }
    public static float UnscaledDelta { get; private set; }
    public static long Frame { get; private set; }

    /// <summary>Frames a second that the program aims at.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    public static float FixedStep
    {
        get;
        set => field = value > 0 && float.IsFinite(value) ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value,
                "The fixed step must be a length of time above 0.");
    } = DefaultStep;

    public static float TimeScale
    {
        get;
        set => field = value >= 0 && float.IsFinite(value) ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value,
                "The time scale must be 0 or more; 0 stops the game.");
    } = 1;

    /// <param name="played">The part of the real time that the game plays.</param>
    internal static void BeginFrame(float realSeconds, float played)
    {
        Frame++;
        UnscaledDelta = realSeconds;
        RealTime += realSeconds;
        frameDelta = played * TimeScale;
        frameTime += frameDelta;
        EndSteps();
    }

    /// <summary>Goes on to the next fixed step, if it is due. Within it, time and delta are the step's own.</summary>
    internal static bool BeginStep()
    {
        // The tolerance is far below a step: sums of rounded times must not lose one.
        if (TimeScale == 0 || stepTime + FixedStep > frameTime + 1e-6) return false;
        Time = stepTime += FixedStep;
        Delta = FixedStep;
        return true;
    }

    internal static void EndSteps()
    {
        Time = frameTime;
        Delta = frameDelta;
    }

    internal static void Reset()
    {
        frameTime = 0;
        stepTime = 0;
        frameDelta = 0;
        Time = 0;
        RealTime = 0;
        Delta = 0;
        UnscaledDelta = 0;
        Frame = 0;
        TargetFrameRate = 60;
        FixedStep = DefaultStep;
        TimeScale = 1;
    }
}
