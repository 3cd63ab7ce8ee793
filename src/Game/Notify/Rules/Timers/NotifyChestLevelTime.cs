namespace Brix;

/// <summary>Lights when the chest's next level has taken its time, and can be confirmed.</summary>
public sealed class NotifyChestLevelTime : NotifyAtTime
{
    protected override IEnumerable<string> Watched => ["User/보물상자_시간"];

    protected override long? DueAt => Player.User.Long("보물상자_시간") is > 0 and var end ? end : null;

    public override void Disable()
    {
        if (BehaviourManager.ApplicationQuit) return;
        StopWaiting();
        base.Disable();
    }
}
