using Brix.Server;

namespace Brix;

/// <summary>Lights while a daily mission can be claimed, or the points open the next box.</summary>
public sealed class NotifyDayMissions : WatchingNotify
{
    /// <summary>A second switch of the same dot, for a scene to set. The rule doesn't look at it.</summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field != value) Broadcast(field = value);
        }
    }

    protected override IEnumerable<string> Watched => ["User/미션/일일"];
    protected override bool LooksWhenEnabled => true;

    protected override void Evaluate()
    {
        if (Player.User.Dictionary("미션").Dictionary("일일") is { IsValid: true } records)
            IsBroadcast = BlackboardNet.CanOpenBox(records, Tables.Of("MissionsPoint"))
                || records.Keys.Any(mission => records.List(mission).Long(0) == BlackboardNet.MissionState.Clear);
    }
}
