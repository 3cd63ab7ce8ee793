using System.Numerics;

namespace Engine;

/// <summary>Rotations from and to degrees and directions, all by the rule of <see cref="Transform"/>.</summary>
public static class Rotations
{
    private const float Degree = 0.017453292f;

    public static Quaternion Euler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Quaternion Euler(float x, float y, float z) => Euler(new Vector3(x, y, z));

    /// <summary>Turns forward towards a direction, with up as near to the given one as it can be.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-10f) return Quaternion.Identity;
        Vector3 forward = Vector3.Normalize(direction);
        Vector3 right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-10f)
            right = Vector3.Cross(MathF.Abs(forward.Y) > .5f ? Vector3.UnitZ : Vector3.UnitY, forward);
        right = Vector3.Normalize(right);
        Vector3 above = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, above.X, above.Y, above.Z,
            0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)));
    }

    /// <summary>Degrees about x, y and z, each from 0 to below 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        Vector3 forward = Vector3.Transform(Vector3.UnitZ, q);
        float x = MathF.Asin(Math.Clamp(-forward.Y, -1, 1)), y, z;
        if (MathF.Abs(forward.Y) < .99999f)
        {
            y = MathF.Atan2(forward.X, forward.Z);
            z = MathF.Atan2(Vector3.Transform(Vector3.UnitX, q).Y, Vector3.Transform(Vector3.UnitY, q).Y);
        }
        else
        {
            // Looking straight up or down, yaw and roll turn about one axis: all of it is given to the yaw.
            Vector3 right = Vector3.Transform(Vector3.UnitX, q);
            y = MathF.Atan2(-right.Z, right.X);
            z = 0;
        }
        return new(Turn(x), Turn(y), Turn(z));
    }

    private static float Turn(float radians)
    {
        float degrees = radians / Degree;
        if (degrees < 0) degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
