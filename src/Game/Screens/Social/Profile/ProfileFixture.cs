namespace Brix.Q5;

/// <summary>Lets the profile's door lead to the player's own profile.</summary>
internal sealed class ProfileFixture : Fixture
{
    public override void Install(MainScreen main) => Doors.onOpened.Bind(door =>
    {
        if (door == ProfileDoor.Key) ProfileDoor.Window.OnDoorOpened();
    });
}
