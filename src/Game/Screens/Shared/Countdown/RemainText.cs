using Brix.Server;

namespace Brix;

/// <summary>Time that is left, as text.</summary>
public static class RemainText
{
    private const long Hour = 3600;

    /// <summary>
    /// A clock below one day; from there on days, of which a begun one counts from its first full hour.
    /// </summary>
    public static string GetRemain(long totalSeconds)
    {
        if (totalSeconds < BlackboardNet.DaySeconds) return Clock(totalSeconds);
        (long days, long rest) = Math.DivRem(totalSeconds, BlackboardNet.DaySeconds);
        return Words.Of("시간/x일", rest >= Hour ? days + 1 : days);
    }

    /// <summary>As the other one, where the time alone could be a date or an age.</summary>
    public static string Left(long totalSeconds) => Words.Of("시간/남음", GetRemain(totalSeconds));

    /// <summary>"45 s" below a minute, then "1:01" and "1:01:01"; whole days only if they are asked for.</summary>
    public static string Countdown(long seconds, bool days = false) => seconds is >= 0 and < 60
        ? Words.Of("시간/x초", seconds)
        : seconds.ToTimeString(days ? Words.Of("시간/x일") : "");

    /// <summary>"01:01", without the whole hours; never below zero.</summary>
    public static string Minutes(long totalSeconds) => $@"{TimeSpan.FromSeconds(Math.Max(0, totalSeconds)):mm\:ss}";

    /// <summary>"01:01:01", however many hours there are; never below zero.</summary>
    public static string Clock(long totalSeconds)
    {
        long left = Math.Max(0, totalSeconds);
        return $"{left / Hour:D2}:{left / 60 % 60:D2}:{left % 60:D2}";
    }
}
