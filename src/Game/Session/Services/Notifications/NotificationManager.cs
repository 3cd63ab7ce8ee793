/*
 * Forwards a scene's notification calls to the static NotificationsPlatform. Creating the
 * component also prepares the backend there, without which registering a channel or sending
 * throws; Instance points to the component created last, until that one is destroyed or Reset
 * runs.
 */
using Engine;

namespace Brix;

/// <summary>Lets scenes reach the notifications.</summary>
public sealed class NotificationManager : Component
{
    public static NotificationManager? Instance { get; private set; }

    public bool MessagingAutoInit
    {
        get => NotificationsPlatform.MessagingAutoInit;
        set => NotificationsPlatform.MessagingAutoInit = value;
    }

    public void CancelAllNotifications() => NotificationsPlatform.CancelAllNotifications();

    public void RegisterNotificationChannel(int channelid) =>
        NotificationsPlatform.RegisterNotificationChannel(channelid);

    public void SendNotification(
        int channelid, string title, string desc, DateTime time, string smallicon, string largeIcon) =>
        NotificationsPlatform.SendNotification(channelid, title, desc, time, smallicon, largeIcon);

    public void NotificationShow() { }

    protected override void OnCreated()
    {
        Instance = this;
        NotificationsPlatform.OnInitialize();
    }

    protected override void OnDestroyed()
    {
        // A later component may have taken Instance over, and destroying the older one must not
        // clear it.
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
