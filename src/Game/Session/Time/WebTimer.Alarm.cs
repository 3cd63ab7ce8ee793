namespace Brix;

public sealed partial class WebTimer
{
    /// <summary>What an alarm's time is compared by.</summary>
    public enum When { Seconds = 0, Days = 9 }

    /// <summary>Where an alarm's time lies: passed, now or ahead.</summary>
    [Flags]
    public enum Condition { Less = 1, Equal = 2, Greater = 4 }

    /// <summary>What happens when an alarm comes to one of the conditions.</summary>
    public readonly record struct AlarmEvent(Condition condition, Engine.SceneEvent onAlarm);

    /// <summary>
    /// Watches a time that stands in the data tree and tells when it is reached, once for every change.
    /// </summary>
    public sealed class Alarm(DataReference data, When when, params AlarmEvent[] alarmEvents)
    {
        private const int Unknown = -2;

        private long end;
        private int compareTo = Unknown;

        internal DataReference Data => data;

        internal void Begin(long now)
        {
            compareTo = Unknown;
            Read(null);
            Compare(now);
        }

        /// <summary>Reads the time again; it is compared with the next second.</summary>
        internal void Read(object? _) => end = InUnit(INumerics.ToLong(data.Value, 0));

        internal void Compare(long now)
        {
            int place = end.CompareTo(InUnit(now));
            if (place == compareTo) return;
            compareTo = place;
            Condition condition = place < 0 ? Condition.Less : place == 0 ? Condition.Equal : Condition.Greater;
            foreach (AlarmEvent alarm in alarmEvents)
                if ((alarm.condition & condition) != 0) alarm.onAlarm.Raise();
        }

        private long InUnit(long epoch) => when == When.Days ? Web.Timer.TotalLocalDays(epoch) : epoch;
    }
}
