namespace Engine.Backend;

/// <summary>Says when the next frame is due, and whether its picture waits for the screen.</summary>
public sealed class FramePace(TimeProvider time)
{
    /// <summary>Frames may begin this much early, so that the wait for the screen sets their exact time.</summary>
    private const double Early = .0015;

    /// <summary>Frames a second while there is nothing to see.</summary>
    public const int Unwatched = 10;

    /// <summary>A frame so little off its time keeps the rhythm; after a longer wait a new one begins.</summary>
    private const double Slack = .005;

    /// <summary>Seconds in which any screen takes a picture, and those until one that didn't is tried again.</summary>
    private const double ScreenWait = .25, ScreenRetry = 60;

    private readonly long start = time.GetTimestamp();
    private double begun, slot, next, handedOver, screenTriedAt;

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

    /// <summary>
    /// Whether the picture that is handed over now waits for the screen. Desktops hold one that nobody sees for a whole
    /// second, and the fight with it: only the window in use may meet that, and not again soon.
    /// </summary>
    public bool AwaitsScreen(bool focused)
    {
        handedOver = Now;
        return focused && handedOver >= screenTriedAt;
    }

    public void Shown()
    {
        if (Now - handedOver > ScreenWait) screenTriedAt = Now + ScreenRetry;
    }

    /// <summary>Seconds until the next frame; 0 or less when it is due.</summary>
    public double Left(int rate)
    {
        next = slot + 1.0 / rate;
        return next - Early - Now;
    }
}
