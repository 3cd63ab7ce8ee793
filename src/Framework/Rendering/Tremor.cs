using Engine;

namespace Brix;

/// <summary>
/// The few blows that shake the picture of the world. They are felt rather than seen: the game is open all day beside
/// somebody's work.
/// </summary>
public static class Tremor
{
    public enum Strength { Slight, Firm, Heavy }

    /// <summary>For so many seconds only a stronger one follows.</summary>
    private const float Rest = 15;

    private static readonly CameraPulse pulse = new()
    {
        impulse = [Fading(.16f, .03f), Fading(.24f, .045f), Fading(.36f, .07f)],
    };

    private static (Strength Strength, double Time) last = (default, -Rest);

    public static void Feel(Strength strength)
    {
        // A shake waits while it is switched off or nobody sees the window, and would come long after its blow.
        if (CameraPulse.DisableShake || Screen.Unseen) return;
        if (strength <= last.Strength && Clock.Time < last.Time + Rest) return;
        last = (strength, Clock.Time);
        pulse.Pulse((int)strength);
    }

    internal static void Reset() => last = (default, -Rest);

    /// <param name="amount">In units of the world, of which the field is ten wide.</param>
    private static CameraPulse.Impulse Fading(float seconds, float amount) =>
        new(seconds, default, new(amount), new(new(0, 1), new(1, 0)), step: .04f);
}
