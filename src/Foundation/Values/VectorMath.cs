using System.Numerics;

namespace Brix;

/// <summary>Turning float vectors, which the platform leaves to rotations.</summary>
public static class VectorMath
{
    private const float Short = 1e-5f;

    /// <summary>Turns from one direction to the other while the length goes evenly from one to the other.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float a = from.Length(), b = to.Length();
        return a < Short || b < Short
            ? Vector3.Lerp(from, to, t)
            : Turn(from / a, to / b, Angle(from / a, to / b) * t) * float.Lerp(a, b, t);
    }

    /// <summary>
    /// Turns by at most so many radians and changes the length by at most so much; never past the target.
    /// </summary>
    public static Vector3 RotateTowards(Vector3 current, Vector3 target, float maxRadians, float maxMagnitude)
    {
        float a = current.Length(), b = target.Length();
        if (a < Short || b < Short)
        {
            Vector3 way = target - current;
            return way.Length() <= maxMagnitude ? target : current + Vector3.Normalize(way) * maxMagnitude;
        }
        float length = a + Math.Clamp(b - a, -maxMagnitude, maxMagnitude);
        Vector3 from = current / a, to = target / b;
        // A negative angle turns away, at most to the opposite direction.
        float angle = Angle(from, to);
        return Turn(from, to, Math.Clamp(maxRadians, angle - MathF.PI, angle)) * length;
    }

    /// <summary>Makes three directions of length 1 at right angles; the first keeps its direction.</summary>
    public static void OrthoNormalize(ref Vector3 normal, ref Vector3 tangent, ref Vector3 binormal)
    {
        normal = normal.Length() < Short ? Vector3.UnitX : Vector3.Normalize(normal);
        tangent -= normal * Vector3.Dot(tangent, normal);
        tangent = tangent.Length() < Short ? Perpendicular(normal) : Vector3.Normalize(tangent);
        Vector3 third = Vector3.Cross(normal, tangent);
        binormal = Vector3.Dot(binormal, third) < 0 ? -third : third;
    }

    private static float Angle(Vector3 from, Vector3 to) => MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));

    // Both directions have length 1. Opposite ones leave the plane of the turn open; any will do.
    private static Vector3 Turn(Vector3 from, Vector3 to, float angle)
    {
        Vector3 side = to - from * Vector3.Dot(from, to);
        side = side.Length() < Short
            ? (Vector3.Dot(from, to) > 0 ? Vector3.Zero : Perpendicular(from))
            : Vector3.Normalize(side);
        return side == Vector3.Zero ? from : from * MathF.Cos(angle) + side * MathF.Sin(angle);
    }

    private static Vector3 Perpendicular(Vector3 direction) =>
        Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) < .9f ? Vector3.UnitY : Vector3.UnitX));
}
