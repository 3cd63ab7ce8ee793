using Engine;

namespace Brix.UI;

/// <summary>
/// Brings the reward for time away up once the player is free: after the start, a pause, and when the connection is
/// back. What he hasn't seen by the next time away comes with that.
/// </summary>
internal sealed class OfflineFixture : Fixture
{
    public override void Install(MainScreen main) => main.Keep("TimeAway").Add<Watch>();

    private sealed class Watch : Component
    {
        private static readonly string[] timeAway = ["User", "오프라인", "시간"];

        private static bool Pays => OfflineReward.Away.Long("시간") >= OfflineReward.Limits.Long("최소클리어시간");

        protected override void OnEnabled()
        {
            DataUpdateEvent.Add(Offer, timeAway);
            Offer(null);
        }

        protected override void OnDisabled() => DataUpdateEvent.Remove(Offer, timeAway);

        private static void Offer(object? update)
        {
            if (Pays) Arrivals.Add(Open, () => Doors.IsOpen(OfflineDoor.DoorName));
        }

        // One that came before it in the queue may have claimed it all.
        private static void Open()
        {
            if (Pays) Doors.Open(OfflineDoor.DoorName);
        }
    }
}
