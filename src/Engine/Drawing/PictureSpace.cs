using System.Numerics;

namespace Engine;

/// <summary>
/// Pictures of the world are flat and stand upright, facing the camera that looks down on them.
/// 70 px make one unit to the right, 56 px one unit upwards, for seen from above heights are shortened.
/// </summary>
public static class PictureSpace
{
    public const float PixelsPerUnit = 70, PixelsPerHeight = 56, PixelsPerDepth = 42;

    /// <summary>How long one px is in the world.</summary>
    public static readonly Vector2 Pixel = new(1 / PixelsPerUnit, 1 / PixelsPerHeight);

    /// <summary>Leads from px, y up, to the world.</summary>
    public static readonly Matrix4x4 ToWorld = Matrix4x4.CreateScale(Pixel.X, Pixel.Y, 1);

    /// <summary>Where a point of the world is seen, in px from where its origin is. Depth is shortened too.</summary>
    public static Vector2 Seen(Vector3 point) =>
        new(point.X * PixelsPerUnit, point.Y * PixelsPerHeight + point.Z * PixelsPerDepth);
}
