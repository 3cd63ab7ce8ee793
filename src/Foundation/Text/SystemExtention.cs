namespace Brix;

/// <summary>Between universal times and Unix seconds.</summary>
public static class SystemExtention
{
    public static readonly DateTime BeginEpochTime = DateTime.UnixEpoch;

    /// <summary>Whole seconds, toward zero. The time's zone kind is not looked at: pass universal times.</summary>
    public static long ToEpochSeconds(this DateTime time) =>
        (time.Ticks - BeginEpochTime.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime ToDateTime(this long epochSeconds) =>
        BeginEpochTime.AddTicks(epochSeconds * TimeSpan.TicksPerSecond);
}
