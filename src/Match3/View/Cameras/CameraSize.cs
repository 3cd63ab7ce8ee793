using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Lets the board's camera show a number of tiles on a screen of the reference's shape, and no less on others.
/// </summary>
public sealed class CameraSize : Component
{
    public enum AspectMode { WidthControlsHeight, HeightControlsWidth }

    public AspectMode aspectMode { get; set; }
    public float count { get; set; } = 9.5f;
    public Vector2 referenceResolution { get; set; } = new(9, 16);

    protected override void OnStarted()
    {
        float reference = referenceResolution.Y / referenceResolution.X;
        float screen = BoardCamera.ScreenSize.Y / BoardCamera.ScreenSize.X;
        float factor =
            aspectMode == AspectMode.HeightControlsWidth
                ? MathF.Max(1, screen / reference)
                : MathF.Max(reference, screen);
        BoardCamera.Main?.Size = count * .5f * factor;
    }
}
