namespace Brix;

/// <summary>The game's way to its notifications. Its first use takes back what an earlier run left behind.</summary>
public static class NotificationsPlatform
{
    private static ILocalNotification? _Notification;

    public static bool MessagingAutoInit
    {
        get => PlatformServices.Messaging.AutoInit;
        set => PlatformServices.Messaging.AutoInit = value;
    }

    /// <summary>
    /// The game only has something to tell a player who has left.
    /// Where it can't, he is neither asked nor shown a switch.
    /// </summary>
    public static bool CanDeliver => Engine.DeviceServices.Notifications.OutlastProgram;

    internal static ILocalNotification Backend =>
        _Notification
        ?? throw new InvalidOperationException(
            "Notifications aren't ready: call NotificationsPlatform.OnInitialize first.");

    public static void OnInitialize() => OnInitialize(new LocalAndroidNotification());

    public static void CancelAllNotifications()
    {
        OnInitialize();
        Backend.CancelAllNotifications();
    }

    public static void RegisterNotificationChannel(int channelId) => Backend.RegisterNotificationChannel(channelId);

    /// <param name="utc">When it is shown, in universal time.</param>
    public static void SendNotification(
        int channelid, string title, string desc, DateTime utc, string smallicon, string largeIcon) =>
        Backend.SendNotification(title, desc, channelid, utc, smallicon, largeIcon);

    internal static void OnInitialize(ILocalNotification backend)
    {
        if (_Notification is not null) return;
        _Notification = backend;
        _Notification.OnInitlize();
        _Notification.CancelAllNotifications();
    }

    internal static void Reset() => _Notification = null;
}
