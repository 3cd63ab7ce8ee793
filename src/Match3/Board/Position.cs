using System.Globalization;
using System.Numerics;

namespace Brix.Match3;

/// <summary>
/// A point, offset or speed on the board in 20.12 fixed point, one cell being 4096 counts. The simulation computes with
/// nothing else, so that the same actions give the same board on every machine.
/// </summary>
public readonly struct Position(int intX, int intY) : IEquatable<Position>
{
    public const int Unit = 4096;
    public const int HalfUnit = 2048;
    public const int ToIntShift = 12;
    public const int Mask = 4095;

    public readonly int intX = intX;
    public readonly int intY = intY;

    public static Position Zero => default;
    public static Position One => new(Unit, Unit);
    public static Position Half => new(HalfUnit, HalfUnit);
    public static Position Left => new(-Unit, 0);
    public static Position Up => new(0, Unit);
    public static Position Right => new(Unit, 0);
    public static Position Down => new(0, -Unit);

    /// <summary>The cell that holds the point.</summary>
    public Vector2Int TilePosition => new(intX >> ToIntShift, intY >> ToIntShift);

    public int SqrMagnitude => Dot(this, this);

    /// <summary>Coarse on purpose, see <see cref="Sqrt"/>: flight times depend on it.</summary>
    public int Magnitude => Sqrt(SqrMagnitude);

    public static int FloatToPosition(float f) => (int)(f * Unit);
    public static float PositionToFloat(int i) => i / (float)Unit;

    /// <summary>The middle of a cell.</summary>
    public static Position Center(Vector2Int cell) =>
        new((cell.X << ToIntShift) + HalfUnit, (cell.Y << ToIntShift) + HalfUnit);

    /// <summary>
    /// The product in fixed point. The low part is floored on its own, which is not the same as one wide product.
    /// </summary>
    public static int Multiply(int a, int b)
    {
        int m = b < 0 ? unchecked(-b) : b;
        int high = m >> ToIntShift, low = m & Mask;
        if (b < 0)
        {
            high = -high;
            low = -low;
        }
        return unchecked(a * high + ((a * low) >> ToIntShift));
    }

    public static int Dot(Position lhs, Position rhs) =>
        unchecked(Multiply(lhs.intX, rhs.intX) + Multiply(lhs.intY, rhs.intY));

    /// <summary>
    /// Takes the root of the whole cells and of the fraction apart: of 2 cells it is 1 cell, of half a cell 45 counts.
    /// </summary>
    public static int Sqrt(int intValue)
    {
        uint a = (uint)Math.Abs((long)intValue);
        int root = (int)MathF.Sqrt(a & Mask) + (int)MathF.Sqrt(a >> ToIntShift) * Unit;
        return intValue < 0 ? -root : root;
    }

    public int ToFieldIndex() => (intY >> ToIntShift) * Field.Width + (intX >> ToIntShift);

    public Position FloorToInt() => new(intX & ~Mask, intY & ~Mask);

    public Position RotationClockwise(int clockwiseCount) => (clockwiseCount & 3) switch
    {
        1 => new(intY, -intX),
        2 => new(-intX, -intY),
        3 => new(-intY, intX),
        _ => this,
    };

    public static explicit operator Position(Vector2 v) => new(FloatToPosition(v.X), FloatToPosition(v.Y));
    public static explicit operator Position(Vector3 v) => new(FloatToPosition(v.X), FloatToPosition(v.Y));
    public static explicit operator Position(Vector2Int v) => new(v.X << ToIntShift, v.Y << ToIntShift);
    public static explicit operator Vector2(Position p) => new(PositionToFloat(p.intX), PositionToFloat(p.intY));
    public static explicit operator Vector3(Position p) => new(PositionToFloat(p.intX), PositionToFloat(p.intY), 0);
    public static explicit operator Vector2Int(Position p) => p.TilePosition;

    public static Position operator +(Position a, Position b) => unchecked(new(a.intX + b.intX, a.intY + b.intY));
    public static Position operator -(Position a, Position b) => unchecked(new(a.intX - b.intX, a.intY - b.intY));
    public static bool operator ==(Position a, Position b) => a.Equals(b);
    public static bool operator !=(Position a, Position b) => !a.Equals(b);

    public bool Equals(Position other) => intX == other.intX && intY == other.intY;
    public override bool Equals(object? obj) => obj is Position other && Equals(other);
    public override int GetHashCode() => intX ^ (intY << 2);

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"({PositionToFloat(intX)},{PositionToFloat(intY)})");
}
