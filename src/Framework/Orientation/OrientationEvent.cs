using Engine;

namespace Brix;

/// <summary>Raises an event for the window's shape, for scenes to listen to.</summary>
public class OrientationEvent : IOrientation
{
    public SceneEvent onPortrait { get; } = new();
    public SceneEvent onLandscape { get; } = new();

    public override void OnPortrait() => onPortrait.Raise();
    public override void OnLandscape() => onLandscape.Raise();
}
