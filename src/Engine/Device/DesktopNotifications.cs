/*
 * Sends notices to the desktop's notification service over the session bus, and remembers the ids
 * it answers with so that Clear can close them. Show and Clear both start their work through
 * SessionBus.Try and return without waiting for it. The list of ids is what they share, and it
 * serves as its own lock.
 */
using Tmds.DBus.Protocol;

namespace Engine;

/// <summary>Shows notifications on the desktop, where it offers that. Elsewhere they pass unseen.</summary>
internal sealed class DesktopNotifications : INotificationBoard
{
    private const string Service = "org.freedesktop.Notifications", Place = "/org/freedesktop/Notifications";

    private readonly List<uint> shown = [];

    public void Show(DeviceNotice notification) => _ = SessionBus.Try(async bus =>
    {
        uint id = await bus.CallMethodAsync(
            Request(bus, notification), static (message, _) => message.GetBodyReader().ReadUInt32(), null)
            .ConfigureAwait(false);
        // Runs once the answer is in, perhaps on another thread than the one that called Show.
        lock (shown) shown.Add(id);
    });

    public void Clear()
    {
        uint[] ids;
        // Copying and emptying under one lock hands each id to a single Clear, and the calls that
        // follow are awaited without the lock.
        lock (shown)
        {
            ids = [.. shown];
            shown.Clear();
        }
        if (ids.Length == 0) return;
        _ = SessionBus.Try(async bus =>
        {
            foreach (uint id in ids) await bus.CallMethodAsync(CloseRequest(bus, id)).ConfigureAwait(false);
        });
    }

    private static MessageBuffer Request(DBusConnection bus, DeviceNotice notification)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        // The signature fixes the order and types of the writes below; a change to one needs the
        // other.
        writer.WriteMethodCallHeader(Service, Place, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(DeviceServices.ProgramName);
        // Zero means that no earlier notification is replaced.
        writer.WriteUInt32(0);
        writer.WriteString("");
        writer.WriteString(notification.Title);
        // The desktop reads marks in the text.
        writer.WriteString(notification.Text.Replace("&", "&amp;").Replace("<", "&lt;"));
        writer.WriteArray(Array.Empty<string>());
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        // With -1 the desktop decides how long it stays.
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }

    private static MessageBuffer CloseRequest(DBusConnection bus, uint id)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Place, Service, "CloseNotification", "u");
        writer.WriteUInt32(id);
        return writer.CreateMessage();
    }
}
