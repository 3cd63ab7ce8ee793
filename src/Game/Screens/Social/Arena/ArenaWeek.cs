using Brix.Server;

namespace Brix;

/// <summary>The arena's seasons: weeks of local time, counted from the start in its table.</summary>
internal static class ArenaWeek
{
    private const long Seconds = 7 * BlackboardNet.DaySeconds;

    private static long Start => Tables.Of("Arena").Long("시작");

    /// <summary>Counted from 1.</summary>
    public static long Number(long localEpoch) => (localEpoch - Start) / Seconds + 1;

    /// <summary>When this week ends, on the server's clock. In the moment it does, that is a week later.</summary>
    public static long End()
    {
        long now = Web.Timer.Epoch;
        return now + Seconds - (Web.Timer.ToLocalEpoch(now) - Start) % Seconds;
    }
}
