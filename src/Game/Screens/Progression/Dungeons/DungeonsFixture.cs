namespace Brix;

/// <summary>What dungeons bring is gathered from the start.</summary>
internal sealed class DungeonsFixture : Fixture
{
    public override void Install(MainScreen main) =>
        main.Keep(nameof(DungeonSpoils)).Add(new DungeonSpoils { Popup = Doors.Get<Reward>(nameof(Reward)) });
}
