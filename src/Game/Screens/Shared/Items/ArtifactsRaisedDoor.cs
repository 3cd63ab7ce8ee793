using Engine;

namespace Brix;

/// <summary>Opened by <see cref="ArtifactsSuccessAll.Show"/>.</summary>
internal sealed class ArtifactsRaisedDoor() : Door("ArtifactsRaised", DoorKind.Popup)
{
    public override SceneObject Build() => Widgets.ArtifactsPopup();

    public override void OpenSample() =>
        Doors.Get<ArtifactsSuccessAll>(Name).Show(new ListObject { 0L, 1L, 4L }, failed: 2);
}
