using System.Numerics;

namespace Brix;

/// <summary>
/// Turns, angles and single parts of vectors. Angles are in radians; clockwise is meant with x to the right and y up.
/// </summary>
public static partial class VectorExtention
{
    /// <summary>Quarter turns; negative ones go against the clock.</summary>
    public static Vector2 RotationClockwise(this Vector2 v, int turns) => (turns & 3) switch
    {
        1 => new(v.Y, -v.X),
        2 => new(-v.X, -v.Y),
        3 => new(-v.Y, v.X),
        _ => v,
    };

    public static Vector2Int RotationClockwise(this Vector2Int v, int turns) => (turns & 3) switch
    {
        1 => new(v.Y, -v.X),
        2 => new(-v.X, -v.Y),
        3 => new(-v.Y, v.X),
        _ => v,
    };

    public static Vector3 RollClockwise(this Vector3 v, int turns) =>
        new(new Vector2(v.X, v.Y).RotationClockwise(turns), v.Z);

    /// <summary>Quarter turns about the up axis.</summary>
    public static Vector3 YawClockwise(this Vector3 v, int turns)
    {
        Vector2 turned = new Vector2(v.X, v.Z).RotationClockwise(turns);
        return new(turned.X, v.Y, turned.Y);
    }

    /// <summary>Against the clock.</summary>
    public static Vector2 Rotate(this Vector2 v, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    public static Vector3 RotateYaw(this Vector3 v, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        return new(v.X * cos + v.Z * sin, v.Y, v.Z * cos - v.X * sin);
    }

    public static Vector3 RotatePitch(this Vector3 v, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        return new(v.X, v.Y * cos - v.Z * sin, v.Y * sin + v.Z * cos);
    }

    public static Vector3 RotateRoll(this Vector3 v, float angle) => new(new Vector2(v.X, v.Y).Rotate(angle), v.Z);

    /// <summary>The direction of a pitch (x) and a yaw (y).</summary>
    public static Vector3 AngleToNormal(this Vector2 angles)
    {
        (float sinPitch, float cosPitch) = MathF.SinCos(angles.X);
        (float sinYaw, float cosYaw) = MathF.SinCos(angles.Y);
        return new(cosPitch * sinYaw, -sinPitch, cosPitch * cosYaw);
    }

    /// <summary>Pitch (x) and yaw (y) of a direction.</summary>
    public static Vector2 NormalToAngle(this Vector3 direction) =>
        new(MathF.Asin(-direction.Y), MathF.Atan2(direction.X, direction.Z));

    public static Vector2 GetXZ(this Vector3 v) => new(v.X, v.Z);
    public static Vector3 GetXYZ(this Vector2 v, float height) => new(v.X, height, v.Y);

    public static Vector3 SetX(this Vector3 v, float x) => v with { X = x };
    public static Vector3 SetY(this Vector3 v, float y) => v with { Y = y };
    public static Vector3 SetZ(this Vector3 v, float z) => v with { Z = z };
    public static Vector3 AddX(this Vector3 v, float x) => v with { X = v.X + x };
    public static Vector3 AddY(this Vector3 v, float y) => v with { Y = v.Y + y };
    public static Vector3 AddZ(this Vector3 v, float z) => v with { Z = v.Z + z };
    public static Vector2 SetX(this Vector2 v, float x) => v with { X = x };
    public static Vector2 SetY(this Vector2 v, float y) => v with { Y = y };
    public static Vector2 AddX(this Vector2 v, float x) => v with { X = v.X + x };
    public static Vector2 AddY(this Vector2 v, float y) => v with { Y = v.Y + y };

    /// <summary>The place of a cell when rows follow one another.</summary>
    public static int ToIndex(this Vector2Int cell, int width) => cell.Y * width + cell.X;
    public static int ToIndex(this Vector3Int cell, int width) => cell.Y * width + cell.X;
}
