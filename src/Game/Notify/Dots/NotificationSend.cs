using Engine;

namespace Brix;

/// <summary>Lets a scene's events turn red-dot paths on and off.</summary>
public sealed class NotificationSend : Component
{
    public void AddNotification(string path) => Notifications.Instance?.AddNotification(path.ToCachedKeys());

    public void RemoveNotification(string path) => Notifications.Instance?.RemoveNotification(path.ToCachedKeys());
}
