/*
 * Drives a NotificationSchedule by hand: the test class is the board it shows on, and HandClock is
 * both its clock and its timer. The schedule sets the timer through Change, Advance calls back
 * once that time is reached, and the titles shown gather in `shown`.
 */
namespace Engine.Tests.Device;

public sealed class NotificationTests : INotificationBoard
{
    private readonly HandClock time = new();
    private readonly List<string> shown = [];
    private readonly NotificationSchedule schedule;

    public NotificationTests() => schedule = new(time, this);

    void INotificationBoard.Show(DeviceNotice notification) => shown.Add(notification.Title);
    void INotificationBoard.Clear() => shown.Clear();

    [Fact]
    public void Each_is_shown_at_its_time_unless_it_was_cancelled()
    {
        DateTimeOffset now = time.GetUtcNow();
        schedule.Schedule("late", "", now.AddDays(3));
        int cancelled = schedule.Schedule("cancelled", "", now.AddMinutes(1));
        schedule.Schedule("early", "", now.AddMinutes(2));
        schedule.Schedule("past", "", now.AddMinutes(-1));
        schedule.Cancel(cancelled);
        // No time passes, but what was due a minute ago is shown at once.
        time.Advance(TimeSpan.Zero);
        Assert.Equal(["past"], shown);
        time.Advance(TimeSpan.FromMinutes(5));
        Assert.Equal(["past", "early"], shown);
        // With the five minutes before, the third day's step passes the time of "late".
        for (int day = 0; day < 3; day++) time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(["past", "early", "late"], shown);

        schedule.Schedule("never", "", now.AddDays(9));
        schedule.CancelAll();
        time.Advance(TimeSpan.FromDays(9));
        // CancelAll clears the board as well, so the three titles shown earlier are gone too.
        Assert.Empty(shown);
        Assert.Empty(schedule.Pending);
    }

    /// <summary>Time that passes when it is told to, with one timer.</summary>
    private sealed class HandClock : TimeProvider, ITimer
    {
        private DateTimeOffset now = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero), due = DateTimeOffset.MaxValue;
        private TimerCallback? callback;

        public override DateTimeOffset GetUtcNow() => now;

        public override ITimer CreateTimer(
            TimerCallback timerCallback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            // `dueTime` and `state` are ignored; the timer rests until Change is called.
            callback = timerCallback;
            return this;
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            due = now + dueTime;
            return true;
        }

        public void Advance(TimeSpan passed)
        {
            now += passed;
            if (now < due) return;
            // Cleared before the call, because the callback may set the next time through Change,
            // which must not be overwritten.
            due = DateTimeOffset.MaxValue;
            callback!(null);
        }

        public void Dispose() { }
        public ValueTask DisposeAsync() => default;
    }
}
