using System.Numerics;

namespace Brix;

/// <summary>Rotations as three angles in degrees, applied about the z axis, then the x axis, then the y axis.</summary>
public static class EulerAngles
{
    public static Quaternion ToRotation(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    /// <summary>The angles of a rotation, each from 0 up to 360.</summary>
    public static Vector3 FromRotation(Quaternion rotation)
    {
        Quaternion q = Quaternion.Normalize(rotation);
        double x = q.X, y = q.Y, z = q.Z, w = q.W;
        double sine = 2 * (w * x - y * z);
        double pitch = Math.Asin(Math.Clamp(sine, -1, 1));
        // Looking straight up or down, turns about y and z are the same turn: y gets all of it.
        return Math.Abs(sine) > 0.9999995
            ? new(Degrees(pitch), Degrees(2 * Math.Atan2(y, w)), 0)
            : new(Degrees(pitch), Degrees(Math.Atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y))),
                Degrees(Math.Atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z))));
    }

    // Four decimals are what single precision can tell apart; more would turn 0 into 359.9999.
    private static float Degrees(double radians) =>
        (float)((Math.Round(double.RadiansToDegrees(radians), 4) + 360) % 360);
}
