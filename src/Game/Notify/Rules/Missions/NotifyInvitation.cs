using Brix.Server;

namespace Brix;

/// <summary>Lights until the day's gift for an invitation is taken.</summary>
public sealed class NotifyInvitation : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/기록/마스크"];

    protected override void Evaluate() => IsBroadcast = !Player.HasMask(BlackboardNet.UserMask.게임초대보상);
}
