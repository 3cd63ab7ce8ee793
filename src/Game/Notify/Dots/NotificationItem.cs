using Engine;

namespace Brix;

/// <summary>
/// One path to which a badge listens. A key "{Name}" stands for the name of the badge's object while it does.
/// </summary>
public struct NotificationItem(string authored)
{
    public DataReference path = DataReference.Parse(authored);
    private Action<string[], bool>? action;
    private Action<bool>? notify;

    /// <summary>Raised with whether the path counts as on.</summary>
    public SceneEvent<bool> onNotification { get; } = new();

    public void Enable(Action<string[], bool> action, string name)
    {
        this.action = action;
        path.Replace("{Name}", name);
        // The listener holds a copy of this value: only the very same one can be removed again.
        onNotification.Add(notify = Notify);
        Notifications.Instance?.AddEvent(onNotification.Raise, path.Keys);
    }

    public void Disable()
    {
        if (notify is null) return;
        onNotification.Remove(notify);
        action = null;
        notify = null;
        Notifications.Instance?.RemoveEvent(onNotification.Raise, path.Keys);
        path.Restore();
    }

    public readonly void Notify(bool isOn) => action?.Invoke(path.Keys ?? [], isOn);

    /// <summary>The player has seen what the dot pointed at.</summary>
    public readonly void Confirm() => Notifications.Instance?.RemoveNotification(path.Keys);
}
