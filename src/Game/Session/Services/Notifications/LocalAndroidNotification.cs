using System.Globalization;
using Engine;

namespace Brix;

/// <summary>A kind of notification that the player can silence by itself.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description, int Importance);

/// <summary>
/// Hands notifications to the device. A desktop shows them without channels and with the program's own icon.
/// </summary>
public sealed class LocalAndroidNotification : ILocalNotification
{
    private const int DefaultImportance = 3;

    private readonly Dictionary<string, NotificationChannel> channels = [];

    public IReadOnlyCollection<NotificationChannel> Channels => channels.Values;

    public void OnInitlize() { }

    public void CancelAllNotifications() => DeviceServices.Notifications.CancelAll();

    public void CancelNotification(int id) => DeviceServices.Notifications.Cancel(id);

    public void RegisterNotificationChannel(int channelid)
    {
        string id = NameOf(channelid);
        channels[id] = new(id, "Default" + id, "Notfications" + id, DefaultImportance);
    }

    /// <param name="time">In universal time.</param>
    public void SendNotification(
        string title, string desc, int channelid, DateTime time, string smallicon, string largeIcon)
    {
        if (!channels.ContainsKey(NameOf(channelid)))
            throw new InvalidOperationException(
                $"There is no channel {channelid} yet: call RegisterNotificationChannel first.");
        if (!PermissionRequest.MayNotify) return;
        DateTime utc = time.Kind == DateTimeKind.Local
            ? time.ToUniversalTime()
            : DateTime.SpecifyKind(time, DateTimeKind.Utc);
        DeviceServices.Notifications.Schedule(title, desc, utc);
    }

    private static string NameOf(int channel) => channel.ToString(CultureInfo.InvariantCulture);
}
