using System.Numerics;

namespace Brix;

// Lengths, planes, and where lines meet them.
public static partial class VectorExtention
{
    /// <summary>The length and the direction; 0 and zero for a vector too short to have one.</summary>
    public static float ToMagnitude(this Vector3 v, out Vector3 direction)
    {
        float squared = v.LengthSquared(), length = squared > float.Epsilon ? MathF.Sqrt(squared) : 0;
        direction = length > 0 ? v / length : Vector3.Zero;
        return length;
    }

    public static float ToMagnitude(this Vector2 v, out Vector2 direction)
    {
        float squared = v.LengthSquared(), length = squared > float.Epsilon ? MathF.Sqrt(squared) : 0;
        direction = length > 0 ? v / length : Vector2.Zero;
        return length;
    }

    /// <summary>The direction as normal, the length as distance.</summary>
    public static Plane ToMagnitude(this Vector3 v)
    {
        float length = v.ToMagnitude(out Vector3 direction);
        return new(direction, length);
    }

    public static Plane ToPlane(this Vector3 v) => v.ToMagnitude();

    /// <summary>The point of a ray that lies nearest.</summary>
    public static Vector3 GetIntersection(this Vector3 point, (Vector3 From, Vector3 Direction) ray) =>
        ray.From + ray.Direction * MathF.Max(0, Vector3.Dot(ray.Direction, point - ray.From));

    /// <summary>The same on the ray's x and y.</summary>
    public static Vector2 GetIntersection(this Vector2 point, (Vector3 From, Vector3 Direction) ray)
    {
        Vector2 from = new(ray.From.X, ray.From.Y), direction = new(ray.Direction.X, ray.Direction.Y);
        return from + direction * MathF.Max(0, Vector2.Dot(direction, point - from));
    }

    /// <summary>
    /// Where the stretch between two points passes a height. If it doesn't, the end nearer to it, and false.
    /// </summary>
    public static bool CutPlaneY(Vector3 a, Vector3 b, float y, out Vector3 point)
    {
        bool cuts = Cut(ref a, ref b, 1, y, out float t);
        point = cuts ? Vector3.Lerp(a, b, t) with { Y = y } : b.Y > y ? a : b;
        return cuts;
    }

    /// <summary>As <see cref="CutPlaneY"/>, for a depth.</summary>
    public static bool CutPlaneZ(Vector3 a, Vector3 b, float z, out Vector3 point)
    {
        bool cuts = Cut(ref a, ref b, 2, z, out float t);
        point = cuts ? Vector3.Lerp(a, b, t) with { Z = z } : b.Z > z ? a : b;
        return cuts;
    }

    /// <summary>Orders the ends and tells how far along the line the level is.</summary>
    private static bool Cut(ref Vector3 a, ref Vector3 b, int axis, float level, out float t)
    {
        if (a[axis] > b[axis]) (a, b) = (b, a);
        float way = b[axis] - a[axis];
        bool cuts = b[axis] > level && a[axis] < level && way >= float.Epsilon;
        t = cuts ? Math.Clamp((level - a[axis]) / way, 0, 1) : 0;
        return cuts;
    }
}
