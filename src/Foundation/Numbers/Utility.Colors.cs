using System.Numerics;

namespace Brix.Core;

// The matrices stand for a column of (r, g, b, a); System.Numerics multiplies rows, so
// transpose them for its Transform.
public static partial class Utility
{
    public static Matrix4x4 SaturationMatrix(float saturation)
    {
        const float Red = .3086f, Green = .6094f, Blue = .0820f;
        float w = 1 - saturation, r = w * Red, g = w * Green, b = w * Blue;
        return new(
            r + saturation, g, b, 0,
            r, g + saturation, b, 0,
            r, g, b + saturation, 0,
            0, 0, 0, 1);
    }

    /// <summary>Applies saturation first, then contrast, then tint and brightness.</summary>
    public static Matrix4x4 ColorAdjMatrix(Color color, float brightness, float contrast, float saturation) =>
        Scale(color.R, color.G, color.B, brightness)
        * Scale(contrast, contrast, contrast, (1 - contrast) * .5f)
        * SaturationMatrix(saturation);

    private static Matrix4x4 Scale(float r, float g, float b, float offset) => new(
        r, 0, 0, offset,
        0, g, 0, offset,
        0, 0, b, offset,
        0, 0, 0, 1);

    /// <summary>The angle opposite side c of a triangle, in radians.</summary>
    public static float CaclAngle(float a, float b, float c) => MathF.Acos((a * a + b * b - c * c) / (2 * a * b));
}
