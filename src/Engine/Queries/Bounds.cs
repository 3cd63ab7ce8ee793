using System.Numerics;

namespace Engine;

/// <summary>An upright box in space, its faces included.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Min => Center - Size / 2;
    public Vector3 Max => Center + Size / 2;

    public bool Contains(Vector3 point) => ClosestPoint(point) == point;
    public Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    /// <summary>
    /// How far along a ray its surface lies: the way in, or from inside the way out. Null when the ray misses it.
    /// </summary>
    public float? Hit(Vector3 origin, Vector3 direction)
    {
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            float low = Min[axis] - origin[axis], high = Max[axis] - origin[axis];
            if (direction[axis] == 0)
            {
                if (low > 0 || high < 0) return null;
                continue;
            }
            float a = low / direction[axis], b = high / direction[axis];
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        if (enter > leave || leave < 0 || float.IsInfinity(leave)) return null;
        return enter >= 0 ? enter : leave;
    }

    /// <summary>Whether some of it lies on the positive side of every plane, as with the planes of a camera.</summary>
    public bool IsInFrontOf(ReadOnlySpan<Plane> planes)
    {
        foreach (Plane plane in planes)
            if (Plane.DotCoordinate(plane, Center) + Vector3.Dot(Vector3.Abs(plane.Normal), Size / 2) < 0) return false;
        return true;
    }
}
