using Brix.Server;

namespace Brix;

public sealed partial class Web
{
    /// <summary>
    /// The server's clock: its time at the login and the real time since.
    /// The player's local days begin at his own midnight.
    /// </summary>
    public static class Timer
    {
        private const long BeginEpoch = 62135596800;

        private static long beginTime, localSeconds;

        /// <summary>What the elapsed time is read from; set it before the login.</summary>
        public static TimeProvider Time { get; set; } = SteadyTime.Instance;

        /// <summary>The server's time at the login, 0 without one.</summary>
        public static long Begin { get; private set; }

        public static long Epoch => Begin + AccessTime;
        public static long LocalEpoch => ToLocalEpoch(Epoch);

        /// <summary>Whole seconds since the login.</summary>
        public static long AccessTime => (long)Time.GetElapsedTime(beginTime).TotalSeconds;

        public static void Initialize(long epoch, int localHours, int localMinutes = 0)
        {
            Begin = epoch;
            localSeconds = localHours * 3600L + localMinutes * 60L;
            beginTime = Time.GetTimestamp();
        }

        public static void Release() => Begin = 0;

        /// <summary>The number of the local day in which the time lies, counted from the year 1.</summary>
        public static long TotalLocalDays(long epoch) => (epoch + BeginEpoch + localSeconds) / BlackboardNet.DaySeconds;

        /// <summary>Whether the time lies on an earlier local day than now.</summary>
        public static bool IsLocalAnotherDay(long epoch) => TotalLocalDays(epoch) < TotalLocalDays(Epoch);

        public static long ToLocalEpoch(long epoch) => epoch + localSeconds;

        /// <summary>When the next local day begins.</summary>
        public static long NextDay => Epoch + BlackboardNet.DaySeconds - LocalEpoch % BlackboardNet.DaySeconds;

        internal static void Reset()
        {
            Time = SteadyTime.Instance;
            Begin = 0;
            beginTime = 0;
            localSeconds = 0;
        }
    }
}
