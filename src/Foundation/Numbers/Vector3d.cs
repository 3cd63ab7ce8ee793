/*
 * Holds the three doubles of a spatial vector, with its constructors, component access, length,
 * operators, equality and text; the struct's geometry builds on these. Tiny differences are
 * forgiven in two places: normalized cuts off at kEpsilon, and == uses the squared tolerance of
 * Vector2d, so changing that constant changes both types. Equals and GetHashCode go by exact
 * components instead. The fields are public and can be changed in place, but operators leave their
 * operands alone and return new vectors.
 */
using System.Globalization;
using System.Numerics;

namespace Brix;

/// <summary>A point or direction in space, in double precision.</summary>
public partial struct Vector3d(double x, double y, double z) : IEquatable<Vector3d>
{
    public const double kEpsilon = 9.999999747378752e-06;

    public double x = x;
    public double y = y;
    public double z = z;

    /// <summary>
    /// The cast selects the double constructor; without it the call would bind to this same
    /// constructor, which doesn't compile.
    /// </summary>
    public Vector3d(float x, float y, float z) : this((double)x, y, z) { }
    public Vector3d(Vector3 v) : this((double)v.X, v.Y, v.Z) { }
    public Vector3d(double x, double y) : this(x, y, 0d) { }

    public static Vector3d zero => default;
    /// <summary>
    /// 1d picks the double constructor, since whole-number arguments alone would prefer the float
    /// one.
    /// </summary>
    public static Vector3d one => new(1d, 1, 1);
    public static Vector3d forward => new(0d, 0, 1);
    public static Vector3d fwd => forward;
    public static Vector3d back => new(0d, 0, -1);
    public static Vector3d up => new(0d, 1, 0);
    public static Vector3d down => new(0d, -1, 0);
    public static Vector3d left => new(-1d, 0, 0);
    public static Vector3d right => new(1d, 0, 0);

    public double this[int index]
    {
        readonly get => index switch
        {
            0 => x,
            1 => y,
            2 => z,
            _ => throw new IndexOutOfRangeException("Invalid index!"),
        };
        set
        {
            if (index == 0) x = value;
            else if (index == 1) y = value;
            else if (index == 2) z = value;
            else throw new IndexOutOfRangeException("Invalid index!");
        }
    }

    public void Set(double newX, double newY, double newZ)
    {
        x = newX;
        y = newY;
        z = newZ;
    }

    public readonly double magnitude => Math.Sqrt(sqrMagnitude);
    public readonly double sqrMagnitude => x * x + y * y + z * z;
    public static double Magnitude(Vector3d v) => v.magnitude;
    public static double SqrMagnitude(Vector3d v) => v.sqrMagnitude;

    /// <summary>The direction of length 1; zero when it is too short to have one.</summary>
    public readonly Vector3d normalized => magnitude is var length && length > kEpsilon ? this / length : zero;

    public static Vector3d Normalize(Vector3d v) => v.normalized;
    /// <summary>
    /// A vector no longer than kEpsilon becomes zero rather than staying as it was.
    /// </summary>
    public void Normalize() => this = normalized;

    public static Vector3d operator +(Vector3d a, Vector3d b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Vector3d operator -(Vector3d a, Vector3d b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Vector3d operator -(Vector3d v) => new(-v.x, -v.y, -v.z);
    public static Vector3d operator *(Vector3d v, double factor) => new(v.x * factor, v.y * factor, v.z * factor);
    public static Vector3d operator *(double factor, Vector3d v) => v * factor;
    public static Vector3d operator /(Vector3d v, double divisor) => new(v.x / divisor, v.y / divisor, v.z / divisor);

    /// <summary>
    /// Nearly the same place, as for <see cref="Vector2d"/>; <see cref="Equals(Vector3d)"/> is exact.
    /// </summary>
    public static bool operator ==(Vector3d a, Vector3d b) => (a - b).sqrMagnitude < Vector2d.EPSILON_MAGNITUDE_SQR;
    /// <summary>
    /// A vector with a NaN component is unequal even to itself here, while Equals calls it equal.
    /// </summary>
    public static bool operator !=(Vector3d a, Vector3d b) => !(a == b);

    /// <summary>
    /// A float holds about 7 digits, so 16777217 becomes 16777216. The Vector3 constructor leads
    /// back, without the lost digits.
    /// </summary>
    public static explicit operator Vector3(Vector3d v) => new((float)v.x, (float)v.y, (float)v.z);

    public readonly bool Equals(Vector3d other) => x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z);
    public override readonly bool Equals(object? other) => other is Vector3d v && Equals(v);
    /// <summary>
    /// Shifts bind tighter than ^, so this is x ^ (y &lt;&lt; 2) ^ (z &gt;&gt; 2), which lets the
    /// order of the components count.
    /// </summary>
    public override readonly int GetHashCode() => x.GetHashCode() ^ y.GetHashCode() << 2 ^ z.GetHashCode() >> 2;

    /// <summary>
    /// The invariant culture keeps the decimal point on every device, as in "(1.5, 0, -2)".
    /// </summary>
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x}, {y}, {z})");
}
