using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Sizes and places the camera so that a number of tiles fits a panel of the interface, with the board in its middle.
/// </summary>
public sealed class CameraRectTransform : CameraTransform
{
    public Vector2 count { get; set; } = new(9.5f, 11.5f);
    public required RectTransform rectTransform { get; init; }
    public bool fitOnStart { get; set; } = true;

    public override void InitPosition()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectTransform.WorldCorners(corners);
        Canvas canvas = rectTransform.Object.GetUp<Canvas>(inactive: true)!;
        Vector2 low = BoardCamera.ToScreen(canvas.ToScreen(corners[0])),
            high = BoardCamera.ToScreen(canvas.ToScreen(corners[2]));

        Vector2 tilesPerPixel = count / (high - low);
        _camera!.Size = MathF.Max(tilesPerPixel.X, tilesPerPixel.Y) * BoardCamera.ScreenSize.Y / 2;

        float z = Transform.Position.Z;
        Transform.Position = new(0, 0, z);
        Vector3 middle = _camera.ScreenToWorld(new((low + high) / 2, 0));
        Transform.Position = initPosition = new(Field.Center.X - middle.X, Field.Center.Y - middle.Y, z);
    }

    protected override void OnStarted()
    {
        if (fitOnStart) InitPosition();
    }
}
