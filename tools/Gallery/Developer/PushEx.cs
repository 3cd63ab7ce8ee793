/*
 * Clears the app's notifications at the start and at each change of pause, and schedules one when
 * the pause begins; TestBtn only logs an analytics event.
 */
using Brix;
using Brix.Server;
using Engine;

/// <summary>Tries the device's notifications: one comes a minute after the game was paused.</summary>
public sealed class PushEx : Component
{
    private const int Channel = 0;

    public InputField? input { get; set; }

    public void TestBtn() => AnalyticsManager.Instance?.LogEvent("TextBtn", "테스트중");

    protected override void OnStarted() => NotificationsPlatform.CancelAllNotifications();

    protected override void OnPause(bool paused)
    {
        // This runs on resuming too, so coming back within the minute withdraws the notification.
        NotificationsPlatform.CancelAllNotifications();
        if (!paused) return;
        NotificationsPlatform.RegisterNotificationChannel(Channel);
        DateTime soon = BlackboardNet.Clock.GetUtcNow().UtcDateTime.AddMinutes(1);
        NotificationsPlatform.SendNotification(Channel, "타이틀", "내용", soon, "icon_1", "icon_2");
    }
}
