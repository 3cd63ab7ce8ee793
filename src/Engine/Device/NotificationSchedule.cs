/*
 * Holds notices sorted by time and wakes for them with one timer that fires once per setting.
 * Schedule inserts a notice and sets the timer for the first in the list; ShowDue then takes out
 * what is due, sets the timer for the rest and passes the due ones to the board. The gate guards
 * the list, the last id and the timer's setting, while the board is called outside it.
 */
namespace Engine;

/// <summary>Keeps notifications until their time. It lives and ends with the program.</summary>
internal sealed class NotificationSchedule : INotifications
{
    /// <summary>Timers can't wait for much longer; they are set anew.</summary>
    private static readonly TimeSpan longestWait = TimeSpan.FromDays(1);

    private readonly Lock gate = new();
    private readonly List<DeviceNotice> pending = [];
    private readonly TimeProvider time;
    private readonly INotificationBoard? board;
    private readonly ITimer timer;
    private int lastId;

    public NotificationSchedule(TimeProvider time, INotificationBoard? board)
    {
        this.time = time;
        this.board = board;
        timer = time.CreateTimer(_ => ShowDue(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    public bool OutlastProgram => false;

    public IReadOnlyList<DeviceNotice> Pending
    {
        get
        {
            lock (gate) return [.. pending];
        }
    }

    public int Schedule(string title, string text, DateTimeOffset at)
    {
        lock (gate)
        {
            // Inserting before the first later notice keeps equal times in the order they were
            // scheduled.
            int place = pending.FindIndex(n => n.At > at);
            pending.Insert(place < 0 ? pending.Count : place, new(++lastId, title, text, at));
            SetTimer();
            return lastId;
        }
    }

    public void Cancel(int id)
    {
        // The timer may still fire for a cancelled notice; ShowDue then finds nothing due and sets
        // it anew.
        lock (gate) pending.RemoveAll(n => n.Id == id);
    }

    public void CancelAll()
    {
        lock (gate) pending.Clear();
        board?.Clear();
    }

    private void ShowDue()
    {
        DeviceNotice[] due;
        lock (gate)
        {
            DateTimeOffset now = time.GetUtcNow();
            due = [.. pending.TakeWhile(n => n.At <= now)];
            pending.RemoveRange(0, due.Length);
            SetTimer();
        }
        foreach (DeviceNotice notification in due) board?.Show(notification);
    }

    /// <summary>
    /// Callers hold the gate. A notice three days off wakes the timer after one day, shows nothing
    /// and waits again; one already past fires at once.
    /// </summary>
    private void SetTimer()
    {
        if (pending.Count == 0) return;
        TimeSpan left = pending[0].At - time.GetUtcNow();
        timer.Change(
            left < TimeSpan.Zero ? TimeSpan.Zero : left > longestWait ? longestWait : left, Timeout.InfiniteTimeSpan);
    }
}
