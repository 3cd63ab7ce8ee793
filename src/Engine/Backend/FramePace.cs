namespace Engine.Backend;

/// <summary>Says when the next frame is due.</summary>
public sealed class FramePace(TimeProvider time)
{
    /// <summary>Frames may begin this much early, so that the wait for the screen sets their exact time.</summary>
    private const double Early = .0015;

    /// <summary>Frames a second while there is nothing to see.</summary>
    public const int Unwatched = 10;

    /// <summary>A frame so little off its time keeps the rhythm; after a longer wait a new one begins.</summary>
    private const double Slack = .005;

    private readonly long start = time.GetTimestamp();
    private double begun, slot, next;

    private double Now => time.GetElapsedTime(start).TotalSeconds;

    /// <summary>
    /// Frames a second, at most: what the game asks for while the player is at it, enough to look at beside other
    /// work, and few while nobody sees it.
    /// </summary>
    public static int Rate(int asked, bool seen, bool focused) =>
        Math.Clamp(asked, 1, !seen ? Unwatched : focused ? int.MaxValue : 30);

    /// <summary>Begins a frame and tells how many seconds have passed since the last one began.</summary>
    public float Begin()
    {
        double now = Now, passed = now - begun;
        begun = now;
        slot = Math.Abs(next - now) < Slack ? next : now;
        return (float)passed;
    }

    /// <summary>Seconds until the next frame; 0 or less when it is due.</summary>
    public double Left(int rate)
    {
        next = slot + 1.0 / rate;
        return next - Early - Now;
    }
}
