using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Keeps small children of a figure on its named points. They move in battle steps only: projectiles set out from
/// them, and where they do must not depend on the frame rate.
/// </summary>
public sealed class FigureSockets : Component
{
    private readonly List<(Transform Child, string Point)> followers = [];
    private bool facesLeft;

    public required Puppet Puppet { get; init; }

    /// <summary>Makes a child that stays on a point.</summary>
    public Transform Follow(string name, string point)
    {
        followers.Add((new SceneObject(name, Object).Transform, point));
        return followers[^1].Child;
    }

    // On the pump, for a component's own steps begin only once a frame has started it.
    protected override void OnEnabled()
    {
        Place(0);
        BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, Place);
    }

    protected override void OnDisabled() => BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, Place);

    private void Place(float _)
    {
        if (!EnabledInHierarchy) return;
        // The picture may have been mirrored between two steps; that must leave no trace here.
        Puppet.FacesLeft = facesLeft = Upright.FacesLeft(Transform.Parent!.Forward, facesLeft);
        foreach ((Transform child, string point) in followers)
            child.LocalPosition = new(Puppet.Socket(point) * PictureSpace.Pixel, 0);
    }
}
