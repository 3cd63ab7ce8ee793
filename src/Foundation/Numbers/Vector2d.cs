/*
 * Holds plane coordinates as two doubles and does vector arithmetic on them. Distances and lengths
 * come down to sqrMagnitude, angles to the Dot of two normalized vectors, and scalar helpers come
 * from Mathd. Operators and static methods return new values, while Set, Normalize, the instance
 * Scale and the indexer's setter change the vector they are called on. Two notions of sameness
 * live side by side: == and != allow a small gap, Equals and GetHashCode go by exact components.
 * Conversions tie it to the single-precision Vector2 and to Vector3d.
 */
using System.Numerics;

namespace Brix;

/// <summary>A point or direction in the plane, in double precision.</summary>
public struct Vector2d(double x, double y) : IEquatable<Vector2d>
{
    public const double EPSILON_MAGNITUDE = 9.99999974737875e-06;
    /// <summary>
    /// The square of EPSILON_MAGNITUDE, so that == can compare squared distances without taking a
    /// root; change the two together.
    /// </summary>
    public const double EPSILON_MAGNITUDE_SQR = 9.999999494757506e-11;
    public const double kEpsilon = 1e-05;

    public double x = x;
    public double y = y;

    public static Vector2d zero => default;
    public static Vector2d one => new(1, 1);
    public static Vector2d up => new(0, 1);
    public static Vector2d right => new(1, 0);

    public double this[int index]
    {
        readonly get => index switch
        {
            0 => x,
            1 => y,
            _ => throw new IndexOutOfRangeException("Invalid Vector2d index!"),
        };
        set
        {
            if (index == 0) x = value;
            else if (index == 1) y = value;
            else throw new IndexOutOfRangeException("Invalid Vector2d index!");
        }
    }

    public void Set(double newX, double newY)
    {
        x = newX;
        y = newY;
    }

    public readonly double magnitude => Math.Sqrt(sqrMagnitude);
    /// <summary>
    /// The squares overflow to infinity for components beyond about 1.3e154, and magnitude with
    /// them.
    /// </summary>
    public readonly double sqrMagnitude => x * x + y * y;
    public static double SqrMagnitude(Vector2d v) => v.sqrMagnitude;

    /// <summary>The direction of length 1; zero when it is too short to have one.</summary>
    public readonly Vector2d normalized => magnitude is var length && length > EPSILON_MAGNITUDE ? this / length : zero;

    public void Normalize() => this = normalized;

    /// <summary>
    /// Divides by any length above zero, whereas normalized gives up at EPSILON_MAGNITUDE: (3e-6,
    /// 4e-6) returns 5e-6 with the normal (0.6, 0.8) here, but normalized makes it zero.
    /// </summary>
    public readonly double ToMagnitude(out Vector2d normal)
    {
        double length = magnitude;
        normal = length >= double.Epsilon ? this / length : zero;
        return length;
    }

    public static Vector2d operator +(Vector2d a, Vector2d b) => new(a.x + b.x, a.y + b.y);
    public static Vector2d operator -(Vector2d a, Vector2d b) => new(a.x - b.x, a.y - b.y);
    public static Vector2d operator -(Vector2d v) => new(-v.x, -v.y);
    public static Vector2d operator *(Vector2d v, double factor) => new(v.x * factor, v.y * factor);
    public static Vector2d operator *(double factor, Vector2d v) => v * factor;
    public static Vector2d operator /(Vector2d v, double divisor) => new(v.x / divisor, v.y / divisor);

    /// <summary>Nearly the same place; <see cref="Equals(Vector2d)"/> is exact.</summary>
    public static bool operator ==(Vector2d a, Vector2d b) => (a - b).sqrMagnitude < EPSILON_MAGNITUDE_SQR;
    public static bool operator !=(Vector2d a, Vector2d b) => !(a == b);

    public readonly bool Equals(Vector2d other) => x.Equals(other.x) && y.Equals(other.y);
    public override readonly bool Equals(object? other) => other is Vector2d v && Equals(v);
    /// <summary>
    /// Must agree with the exact Equals, not with ==: two vectors that == calls equal can have
    /// different hashes. The shift binds tighter than ^ and keeps (1, 2) and (2, 1) apart.
    /// </summary>
    public override readonly int GetHashCode() => x.GetHashCode() ^ y.GetHashCode() << 2;

    public static Vector2d Lerp(Vector2d a, Vector2d b, double t) => a + (b - a) * Mathd.Clamp01(t);

    public static Vector2d MoveTowards(Vector2d current, Vector2d target, double maxDistance)
    {
        double distance = Distance(current, target);
        // From (0, 0) to (3, 4) with maxDistance 2, the distance is 5 and the result (1.2, 1.6). A
        // negative maxDistance moves away from the target, and the test for 0 then prevents 0 / 0.
        return distance <= maxDistance || distance == 0
            ? target
            : current + (target - current) / distance * maxDistance;
    }

    public static Vector2d Scale(Vector2d a, Vector2d b) => new(a.x * b.x, a.y * b.y);
    public void Scale(Vector2d scale) => this = Scale(this, scale);

    public static double Dot(Vector2d a, Vector2d b) => a.x * b.x + a.y * b.y;
    public static double Distance(Vector2d a, Vector2d b) => (a - b).magnitude;
    public static Vector2d Min(Vector2d a, Vector2d b) => new(Mathd.Min(a.x, b.x), Mathd.Min(a.y, b.y));
    public static Vector2d Max(Vector2d a, Vector2d b) => new(Mathd.Max(a.x, b.x), Mathd.Max(a.y, b.y));

    /// <summary>In degrees.</summary>
    public static double Angle(Vector2d a, Vector2d b) =>
        Math.Acos(Mathd.Clamp(Dot(a.normalized, b.normalized), -1, 1)) * Mathd.Rad2Deg;

    public static Vector2d ClampMagnitude(Vector2d v, double maxLength) =>
        v.sqrMagnitude > maxLength * maxLength ? v.normalized * maxLength : v;

    /// <summary>Turned counter-clockwise by an angle in radians.</summary>
    public readonly Vector2d Rotate(double angle)
    {
        (double sin, double cos) = Math.SinCos(angle);
        return new(x * cos - y * sin, x * sin + y * cos);
    }

    public static implicit operator Vector2d(Vector2 v) => new(v.X, v.Y);
    public static explicit operator Vector2(Vector2d v) => new((float)v.x, (float)v.y);
    /// <summary>
    /// Drops z without a cast, so a Vector3d passed where a Vector2d is expected is measured in the
    /// plane only.
    /// </summary>
    public static implicit operator Vector2d(Vector3d v) => new(v.x, v.y);
    public static implicit operator Vector3d(Vector2d v) => new(v.x, v.y);

    public override readonly string ToString() => "not implemented";
    public readonly string ToString(string format) => ToString();
}
