using Engine;

namespace Brix;

/// <summary>
/// Something that is set up one way in a tall window and another way in a wide one. It is told at its start and at
/// every turn.
/// </summary>
public abstract class IOrientation : Component
{
    /// <summary>A square window counts as wide.</summary>
    protected static bool IsLandscape => Screen.Width >= Screen.Height;

    public abstract void OnPortrait();
    public abstract void OnLandscape();

    protected override void OnStarted()
    {
        if (OrientationSystem.Instance is not { } system) return;
        if (IsLandscape) OnLandscape();
        else OnPortrait();
        system.onLandscape.Add(OnLandscape);
        system.onPortrait.Add(OnPortrait);
    }

    protected override void OnDestroyed()
    {
        if (BehaviourManager.ApplicationQuit || !OrientationSystem.Exists) return;
        OrientationSystem.Instance!.onLandscape.Remove(OnLandscape);
        OrientationSystem.Instance.onPortrait.Remove(OnPortrait);
    }
}
