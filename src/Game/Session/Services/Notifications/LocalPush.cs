using Engine;

namespace Brix;

/// <summary>
/// Soon after the start clears what an earlier run left, and asks whether the game may notify the player.
/// </summary>
public sealed class LocalPush : Component
{
    private const float Delay = 2;

    /// <summary>Runs the question once the player has time for it.</summary>
    public required Action<Action> WhenFree { get; init; }

    public void SetPermissionRequest()
    {
        if (PermissionRequest.IsDue) WhenFree(PermissionRequest.OnInitialize);
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, _ => SetNotificationsPlatform(), once: true);
    }

    public void SetNotificationsPlatform()
    {
        NotificationsPlatform.OnInitialize();
        NotificationsPlatform.CancelAllNotifications();
    }

    protected override void OnStarted() => BehaviourManager.Alarm(Delay, SetPermissionRequest);
}
