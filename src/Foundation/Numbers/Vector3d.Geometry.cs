/*
 * Gives Vector3d its geometry: following a target, products and projections, angles and turns. The
 * double-precision methods build on Dot, magnitude and normalized; a vector too short to normalise
 * counts as zero, which puts it at 90 degrees to another finite vector. Slerp, RotateTowards and
 * OrthoNormalize instead convert to Vector3, let VectorMath do the work and widen the result, so
 * they carry only single precision. SmoothDamp depends on state between calls: the velocity, which
 * its caller keeps and hands back at the next step.
 */
using System.Numerics;

namespace Brix;

public partial struct Vector3d
{
    public static Vector3d Lerp(Vector3d a, Vector3d b, double t) => a + (b - a) * Mathd.Clamp01(t);

    public static Vector3d MoveTowards(Vector3d current, Vector3d target, double maxDistance)
    {
        double distance = Distance(current, target);
        return distance <= maxDistance || distance == 0
            ? target
            : current + (target - current) / distance * maxDistance;
    }

    public static Vector3d SmoothDamp(
        Vector3d current, Vector3d target, ref Vector3d velocity,
        double smoothTime, double maxSpeed = Mathd.Infinity) =>
        SmoothDamp(current, target, ref velocity, smoothTime, maxSpeed, FrameTime.Delta);

    /// <summary>Follows the target like a damped spring that never shoots past it.</summary>
    public static Vector3d SmoothDamp(
        Vector3d current, Vector3d target, ref Vector3d velocity, double smoothTime, double maxSpeed, double deltaTime)
    {
        // The floor keeps omega finite when smoothTime is zero or negative.
        smoothTime = Mathd.Max(.0001, smoothTime);
        double omega = 2 / smoothTime;
        double decay = Mathd.SpringDecay(omega * deltaTime);
        // change points from the target to current. Shortening it limits the pull, and current -
        // change is then a nearer goal on the same line.
        Vector3d change = ClampMagnitude(current - target, maxSpeed * smoothTime);
        Vector3d rest = (velocity + omega * change) * deltaTime;
        Vector3d output = current - change + (change + rest) * decay;
        // A positive product means that output lies beyond the target as seen from current, so the
        // move ends there and the speed is dropped.
        if (Dot(target - current, output - target) > 0)
        {
            velocity = zero;
            return target;
        }
        // On one axis, with current 10, target 0, no velocity, omega 2 and deltaTime 0.1, rest is
        // 2, output 12 * decay and the new velocity -4 * decay.
        velocity = (velocity - omega * rest) * decay;
        return output;
    }

    public static Vector3d Scale(Vector3d a, Vector3d b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public void Scale(Vector3d scale) => this = Scale(this, scale);

    /// <summary>
    /// Order matters: right with up gives forward, up with right gives back.
    /// </summary>
    public static Vector3d Cross(Vector3d a, Vector3d b) =>
        new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public static double Dot(Vector3d a, Vector3d b) => a.x * b.x + a.y * b.y + a.z * b.z;
    public static double Distance(Vector3d a, Vector3d b) => (a - b).magnitude;
    /// <summary>
    /// The normal must have length 1: (1, -1, 0) off (0, 1, 0) gives (1, 1, 0).
    /// </summary>
    public static Vector3d Reflect(Vector3d direction, Vector3d normal) =>
        direction - 2 * Dot(normal, direction) * normal;
    public static Vector3d Min(Vector3d a, Vector3d b) =>
        new(Mathd.Min(a.x, b.x), Mathd.Min(a.y, b.y), Mathd.Min(a.z, b.z));
    public static Vector3d Max(Vector3d a, Vector3d b) =>
        new(Mathd.Max(a.x, b.x), Mathd.Max(a.y, b.y), Mathd.Max(a.z, b.z));

    public static Vector3d ClampMagnitude(Vector3d v, double maxLength) =>
        v.sqrMagnitude > maxLength * maxLength ? v.normalized * maxLength : v;

    public static Vector3d Project(Vector3d v, Vector3d onNormal)
    {
        // This is the squared length, so onNormal needn't be a unit vector: (2, 3, 0) onto (4, 0,
        // 0) is (4, 0, 0) * 8 / 16 = (2, 0, 0).
        double length = Dot(onNormal, onNormal);
        return length < 1.40129846432482e-45 ? zero : onNormal * Dot(v, onNormal) / length;
    }

    /// <summary>What is left of fromThat without its part along excludeThis.</summary>
    public static Vector3d Exclude(Vector3d excludeThis, Vector3d fromThat) =>
        fromThat - Project(fromThat, excludeThis);

    /// <summary>In degrees.</summary>
    public static double Angle(Vector3d a, Vector3d b) => AngleBetween(a, b) * Mathd.Rad2Deg;

    /// <summary>In radians.</summary>
    public static double AngleBetween(Vector3d a, Vector3d b) =>
        Math.Acos(Mathd.Clamp(Dot(a.normalized, b.normalized), -1, 1));

    // The angles of the three turns are in radians.

    public static Vector3d RotateYaw(Vector3d v, double angle)
    {
        (double sin, double cos) = Math.SinCos(angle);
        // A positive quarter turn takes forward to right.
        return new(v.x * cos + v.z * sin, v.y, v.z * cos - v.x * sin);
    }

    public static Vector3d RotatePitch(Vector3d v, double angle)
    {
        (double sin, double cos) = Math.SinCos(angle);
        // A positive quarter turn takes forward to down.
        return new(v.x, v.y * cos - v.z * sin, v.y * sin + v.z * cos);
    }

    public static Vector3d RotateRoll(Vector3d v, double angle)
    {
        (double sin, double cos) = Math.SinCos(angle);
        // A positive quarter turn takes right to up.
        return new(v.x * cos - v.y * sin, v.x * sin + v.y * cos, v.z);
    }

    // These follow the single-precision vectors of the scene, digit for digit.

    public static Vector3d Slerp(Vector3d from, Vector3d to, double t) =>
        new(VectorMath.Slerp((Vector3)from, (Vector3)to, (float)t));

    public static Vector3d RotateTowards(Vector3d current, Vector3d target, double maxRadians, double maxMagnitude) =>
        new(VectorMath.RotateTowards((Vector3)current, (Vector3)target, (float)maxRadians, (float)maxMagnitude));

    /// <summary>
    /// The zero binormal only fills the third place; whatever comes back in it is dropped.
    /// </summary>
    public static void OrthoNormalize(ref Vector3d normal, ref Vector3d tangent)
    {
        Vector3d binormal = zero;
        OrthoNormalize(ref normal, ref tangent, ref binormal);
    }

    public static void OrthoNormalize(ref Vector3d normal, ref Vector3d tangent, ref Vector3d binormal)
    {
        Vector3 n = (Vector3)normal, t = (Vector3)tangent, b = (Vector3)binormal;
        VectorMath.OrthoNormalize(ref n, ref t, ref b);
        normal = new(n);
        tangent = new(t);
        binormal = new(b);
    }
}
