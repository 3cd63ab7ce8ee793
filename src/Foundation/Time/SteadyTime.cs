/*
 * Gives the rest of the program one shared TimeProvider whose timestamps are ticks of 100
 * nanoseconds. Windows supplies milliseconds that are scaled up; elsewhere clock_gettime fills a
 * UnixTime from the clock chosen once for the platform, and a non-zero result becomes an
 * exception.
 */
using System.Runtime.InteropServices;

namespace Brix;

/// <summary>
/// Counts the real time that passes, sleep of the device included, whatever is done to the device's clock.
/// </summary>
public sealed partial class SteadyTime : TimeProvider
{
    private const int LinuxBootTime = 7, MacMonotonic = 6;

    private static readonly int clock = OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime;

    private SteadyTime() { }

    public static SteadyTime Instance { get; } = new();

    /// <summary>
    /// Must name the unit that GetTimestamp returns, since TimeProvider divides by it to get
    /// elapsed time.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        if (OperatingSystem.IsWindows()) return (long)GetTickCount64() * TimeSpan.TicksPerMillisecond;
        if (GetTime(clock, out UnixTime time) != 0)
            throw new PlatformNotSupportedException("This system has no clock that goes on while the device sleeps.");
        // 2 seconds and 350 nanoseconds give 20,000,003 ticks; the odd 50 nanoseconds are cut off.
        return time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick;
    }

    [LibraryImport("kernel32")]
    private static partial ulong GetTickCount64();

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out UnixTime time);

    private struct UnixTime
    {
        public nint Seconds, Nanoseconds;
    }
}
