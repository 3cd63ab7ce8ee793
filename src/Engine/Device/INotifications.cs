namespace Engine;

/// <summary>A message that the device shows at its time, outside of the game's window.</summary>
public sealed record DeviceNotice(int Id, string Title, string Text, DateTimeOffset At);

/// <summary>Messages for a player who looks elsewhere.</summary>
public interface INotifications
{
    /// <summary>Whether they are shown when the program has ended by their time.</summary>
    bool OutlastProgram { get; }

    /// <summary>Those whose time has not come yet, the next one first.</summary>
    IReadOnlyList<DeviceNotice> Pending { get; }

    /// <summary>Gives the number to cancel it by.</summary>
    int Schedule(string title, string text, DateTimeOffset at);

    void Cancel(int id);

    /// <summary>Takes back those that are to come, and those that are still shown.</summary>
    void CancelAll();
}

/// <summary>Where notifications are shown.</summary>
internal interface INotificationBoard
{
    void Show(DeviceNotice notification);
    void Clear();
}
