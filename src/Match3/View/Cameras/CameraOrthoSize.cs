using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Lets the virtual camera of its object show a number of tiles along the shorter side of the screen.
/// </summary>
public sealed class CameraOrthoSize : Component
{
    public int tileCount { get; set; } = 8;

    protected override void OnEnabled()
    {
        Vector2 screen = BoardCamera.ScreenSize;
        VirtualCamera camera = Object.Get<VirtualCamera>()!;
        camera.Lens = camera.Lens with { Size = tileCount * .5f / MathF.Min(1, screen.X / screen.Y) };
    }
}
