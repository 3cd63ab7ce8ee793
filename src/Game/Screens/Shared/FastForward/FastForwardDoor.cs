using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>
/// Shows the time skip by its name. Screens use <see cref="FastForward.ShowFastForward"/>, which lays it above all
/// popups.
/// </summary>
internal sealed class FastForwardDoor() : Door(nameof(FastForward), DoorKind.Popup)
{
    private const string SampleEnd = "Sample/End";

    public override bool Kept => false;

    public override SceneObject Build() => Widgets.FastForwardPopup();

    public override void OpenSample()
    {
        DataReference.Parse(SampleEnd).Set(Web.Timer.Epoch + 9000);
        Doors.Get<FastForward>(Name).TimePath = SampleEnd;
        Doors.Open(Name);
    }
}
