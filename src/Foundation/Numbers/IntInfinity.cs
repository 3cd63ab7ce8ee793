/*
 * Stores a number as mantissa times ten to the exponent and defines its constants, orderings,
 * equality and byte form. Comparisons work on the two fields and not on the value they stand for,
 * so they agree with the value only when both sides are normalised, as the private Normal does for
 * sums and products. Infinity is no separate flag but a reserved pair of fields. Comparisons with
 * an object first pass through FromNumeric.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Brix;

/// <summary>
/// The game's unbounded number: nine leading decimal digits and a decimal exponent, in eight bytes.
/// Two orderings exist: the operators, <see cref="Max"/>, <see cref="Min"/> and <see cref="Clamp"/> compare
/// the exponents first whatever the signs; only <see cref="CompareTo(IntInfinity)"/> minds the sign.
/// </summary>
public readonly partial struct IntInfinity
    : IComparable, IComparable<IntInfinity>, IEquatable<IntInfinity>, IFormattable,
    IAdditionOperators<IntInfinity, IntInfinity, IntInfinity>,
    ISubtractionOperators<IntInfinity, IntInfinity, IntInfinity>,
    IMultiplyOperators<IntInfinity, IntInfinity, IntInfinity>,
    IDivisionOperators<IntInfinity, IntInfinity, IntInfinity>,
    IModulusOperators<IntInfinity, IntInfinity, IntInfinity>,
    IUnaryNegationOperators<IntInfinity, IntInfinity>,
    IComparisonOperators<IntInfinity, IntInfinity, bool>
{
    /// <summary>The largest decimal logarithm of a normal mantissa.</summary>
    public const int MaxLog10 = 8;

    /// <summary>
    /// Indexed by the number of digits to drop. 10^9 is the last power an int can hold, which is
    /// why Shift returns 0 beyond nine digits and the Int256 conversion divides in steps.
    /// </summary>
    public static readonly int[] Pow10 =
        [1, 10, 100, 1_000, 10_000, 100_000, 1_000_000, 10_000_000, 100_000_000, 1_000_000_000];

    /// <summary>
    /// Equal to default(IntInfinity): mantissa 0, exponent 0.
    /// </summary>
    public static readonly IntInfinity Zero;
    public static readonly IntInfinity PositiveInfinity = new(int.MaxValue, int.MaxValue);
    /// <summary>
    /// Uses -int.MaxValue and not int.MinValue, so that unary minus turns one infinity into the
    /// other.
    /// </summary>
    public static readonly IntInfinity NegativeInfinity = new(-int.MaxValue, int.MaxValue);

    private readonly int @int;
    private readonly int unit;

    /// <summary>Keeps mantissa and exponent as they are given, normal or not.</summary>
    public IntInfinity(int mantissa, int exponent)
    {
        @int = mantissa;
        unit = exponent;
    }

    public int Mantissa => @int;
    public int Exponent => unit;
    /// <summary>
    /// True for both signs; the exponent alone is not enough.
    /// </summary>
    public bool IsInfinity => unit == int.MaxValue && @int is int.MaxValue or -int.MaxValue;

    public static IntInfinity Max(IntInfinity a, IntInfinity b) => a >= b ? a : b;
    public static IntInfinity Min(IntInfinity a, IntInfinity b) => a <= b ? a : b;
    /// <summary>
    /// The upper bound is tested first, so with crossed bounds a value above max gives max.
    /// </summary>
    public static IntInfinity Clamp(IntInfinity v, IntInfinity min, IntInfinity max) =>
        v > max ? max : v < min ? min : v;

    /// <summary>
    /// By this order -1+5 is greater than 3+2, though -100,000 is below 300. Unnormalised pairs
    /// mislead it too: 100+0 is less than 10+1, though both are one hundred.
    /// </summary>
    public static bool operator <(IntInfinity a, IntInfinity b) => a.unit == b.unit ? a.@int < b.@int : a.unit < b.unit;
    public static bool operator >(IntInfinity a, IntInfinity b) => b < a;
    public static bool operator <=(IntInfinity a, IntInfinity b) => !(b < a);
    public static bool operator >=(IntInfinity a, IntInfinity b) => !(a < b);
    public static bool operator ==(IntInfinity a, IntInfinity b) => a.Equals(b);
    public static bool operator !=(IntInfinity a, IntInfinity b) => !a.Equals(b);

    public int CompareTo(IntInfinity other)
    {
        if (unit == other.unit) return @int.CompareTo(other.@int);
        // Negating the exponent of a negative number puts the larger size lower: -1+5 counts as -5
        // and 3+2 as 2, so -1+5 comes first.
        return SignedExponent.CompareTo(other.SignedExponent);
    }

    /// <summary>
    /// A long, because negating int.MinValue would overflow an int.
    /// </summary>
    private long SignedExponent => @int < 0 ? -(long)unit : unit;

    public int CompareTo(object? other) => CompareTo(FromNumeric(other));

    public bool Equals(IntInfinity other) => @int == other.@int && unit == other.unit;
    /// <summary>
    /// Throws a FormatException, like CompareTo(object), for a value that is no number, instead of
    /// answering false.
    /// </summary>
    public override bool Equals(object? other) => Equals(FromNumeric(other));
    public override int GetHashCode() => @int ^ unit;

    private static IntInfinity FromNumeric(object? value) => INumerics.KindOf(value) != NumberKind.None
        ? INumerics.ToIntInfinity(value, Zero)
        : throw new FormatException(
            $"An IntInfinity compares with numbers only, not with {value?.GetType().Name ?? "null"}.");

    /// <summary>Eight bytes: the mantissa, then the exponent, both little-endian.</summary>
    public byte[] ToArray()
    {
        byte[] bytes = new byte[8];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, @int);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(4), unit);
        return bytes;
    }

    /// <summary>
    /// Takes the fields as stored, without normalising, and ignores bytes after the eighth.
    /// </summary>
    public static IntInfinity ParseArray(ReadOnlySpan<byte> bytes) => bytes.Length >= 8
        ? new(BinaryPrimitives.ReadInt32LittleEndian(bytes), BinaryPrimitives.ReadInt32LittleEndian(bytes[4..]))
        : throw new ArgumentException($"An IntInfinity needs 8 bytes, there are {bytes.Length}.", nameof(bytes));
}
