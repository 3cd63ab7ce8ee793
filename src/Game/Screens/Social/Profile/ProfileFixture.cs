namespace Brix.Q5;

/// <summary>Lets the profile's door lead to the player's own profile, and tells of new hats for it.</summary>
internal sealed class ProfileFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        main.Keep(nameof(HatNews)).Add<HatNews>();
        Doors.onOpened.Bind(door =>
        {
            if (door == ProfileDoor.Key) ProfileDoor.Window.OnDoorOpened();
        });
    }
}
