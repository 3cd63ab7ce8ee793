using Engine;

namespace Brix.UI;

/// <summary>
/// Brings the reward for time away up once the player is free: after the start, a pause, and when the connection is
/// back. What he hasn't seen by the next time away comes with that, unless both are more than is paid at once.
/// </summary>
internal sealed class OfflineFixture : Fixture
{
    public override void Install(MainScreen main) => main.Keep("TimeAway").Add<Watch>();

    private sealed class Watch : Component
    {
        private static readonly string[] timeAway = ["User", "오프라인", "시간"];

        protected override void OnEnabled()
        {
            DataUpdateEvent.Add(Offer, timeAway);
            ApiGateway.Instance?.onPause.Add(OfflineReward.ClaimBefore);
            Offer(null);
        }

        protected override void OnDisabled()
        {
            DataUpdateEvent.Remove(Offer, timeAway);
            ApiGateway.Instance?.onPause.Remove(OfflineReward.ClaimBefore);
        }

        private static void Offer(object? update)
        {
            if (OfflineReward.Pays) Arrivals.Add(Open, Arrivals.When.AfterScreen);
        }

        // One that came before it in the queue may have claimed it all.
        private static void Open()
        {
            if (OfflineReward.Pays) Doors.Open(OfflineDoor.DoorName);
        }
    }
}
