using Engine;

namespace Brix;

/// <summary>Makes a press a drag after the same way of the finger on every screen.</summary>
public sealed class PhysicalDragThreshold : Component
{
    private const float inchToCm = 2.54f;

    public float dragThresholdCM { get; set; } = .5f;

    // The window may have come to another monitor.
    protected override void OnFrame(float delta) =>
        Object.Get<EventSystem>()!.DragThreshold = (int)(dragThresholdCM * Screen.Dpi / inchToCm);
}
