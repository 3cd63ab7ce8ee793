using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Keeps an element of the interface where something of the world is seen, for every picture that is drawn.
/// </summary>
public sealed class FallowRectTransform : Component
{
    /// <summary>None: the position alone counts.</summary>
    public Transform? target { get; set; }
    public Vector3 position { get; set; }

    protected override void OnEnabled() => CameraEvent.AddEvent(Follow);
    protected override void OnDisabled() => CameraEvent.RemoveEvent(Follow);

    private void Follow(Camera camera)
    {
        if (Cache.MainCamera is not { } main) return;
        Vector3 world = target is { Object.Alive: true } ? target.Position + position : position;
        Vector3 seen = main.WorldToScreen(world);
        Transform.Position = seen with { Z = 0 };
    }
}
