using System.Numerics;

namespace Engine;

/// <summary>
/// A box with rounded edges. Without size it is a sphere, with one length a capsule, without roundness a plain box.
/// </summary>
internal readonly record struct HitShape(Vector3 Center, Vector3 X, Vector3 Y, Vector3 Z, Vector3 Half, float Roundness)
{
    public static HitShape Sphere(Vector3 center, float radius) =>
        new(center, default, default, default, default, radius);

    public static HitShape Capsule(Vector3 from, Vector3 to, float radius)
    {
        float length = Vector3.Distance(from, to);
        return new(
            (from + to) / 2, length > 0 ? (to - from) / length : default,
            default, default, new(length / 2, 0, 0), radius);
    }

    public static HitShape Box(Vector3 center, Vector3 half, Quaternion rotation) => new(center,
        Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation),
        Vector3.Transform(Vector3.UnitZ, rotation), half, 0);

    public Bounds Bounds =>
        new(Center,
            2 * (Vector3.Abs(X) * Half.X + Vector3.Abs(Y) * Half.Y + Vector3.Abs(Z) * Half.Z + new Vector3(Roundness)));

    public bool Touches(in CylinderCollider.Body body)
    {
        // The shortest way between two convex bodies is found by going back and forth to the nearest point of the
        // other. For everything that stands upright the first way is the shortest.
        Vector3 there = body.Foot with { Y = body.Foot.Y + body.Height / 2 };
        for (int i = 0; i < 64; i++)
        {
            Vector3 here = ClosestPoint(there), back = body.ClosestPoint(here);
            if (Vector3.DistanceSquared(here, back) <= Roundness * Roundness + 1e-8f) return true;
            if (Vector3.DistanceSquared(there, back) < 1e-10f) return false;
            there = back;
        }
        return false;
    }

    private Vector3 ClosestPoint(Vector3 point)
    {
        Vector3 off = point - Center;
        return Center
            + X * Math.Clamp(Vector3.Dot(off, X), -Half.X, Half.X)
            + Y * Math.Clamp(Vector3.Dot(off, Y), -Half.Y, Half.Y)
            + Z * Math.Clamp(Vector3.Dot(off, Z), -Half.Z, Half.Z);
    }
}
