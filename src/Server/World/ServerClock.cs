namespace Brix.Host;

/// <summary>
/// The time that all sessions follow.
/// It starts from the machine's clock and then moves on with the real time, like that of the devices.
/// </summary>
internal sealed class ServerClock(TimeProvider time)
{
    private readonly long begin = time.GetTimestamp();
    private readonly DateTimeOffset start = time.GetUtcNow();

    /// <summary>Unix seconds.</summary>
    public long Now => (start + time.GetElapsedTime(begin)).ToUnixTimeSeconds();

    /// <summary>Now, as the machine's clock tells it and as its steady one does, which outlasts the server.</summary>
    public Moment Moment => new(Now, time.GetTimestamp() / time.TimestampFrequency);

    /// <summary>Time since the server's start, for what is limited in its rate.</summary>
    public TimeSpan Running => time.GetElapsedTime(begin);
}
