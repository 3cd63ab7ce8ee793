using System.Numerics;
using Engine;

namespace Brix;

/// <summary>What a camera sees at its far end, and on a level of the ground.</summary>
public static class CameraExtention
{
    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public static void CalculateFrustumCornerWorlds(this Camera camera, Span<Vector3> corners) =>
        camera.ViewCorners(camera.Far, corners);

    /// <summary>
    /// Where the lines from the camera to its far corners meet a height. Bit i of the result is set when corner i does;
    /// otherwise the far corner itself is written.
    /// </summary>
    public static int CalculateFrustumCornersProjectionY(this Camera camera, float y, Span<Vector3> corners)
    {
        camera.CalculateFrustumCornerWorlds(corners);
        int crossed = 0;
        for (int i = 0; i < 4; i++)
        {
            if (!VectorExtention.CutPlaneY(camera.Transform.Position, corners[i], y, out Vector3 point)) continue;
            corners[i] = point;
            crossed |= 1 << i;
        }
        return crossed;
    }
}
