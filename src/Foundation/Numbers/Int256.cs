/*
 * Holds a 256-bit integer as four 64-bit words and gives it limits, order, equality and a stored
 * form. Each value has just one bit pattern, so equality and hash code can go word by word, while
 * order must treat the top half as signed. ToArray and ToBase64 both write through Write, and
 * ParseBase64 reads through ParseArray; Write and ParseArray must agree on the order of the words.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Brix;

/// <summary>
/// A signed integer of 256 bits in two's complement. Sums and products wrap; its limits lie the same
/// distance from zero, so that negating either gives the other.
/// </summary>
public readonly partial struct Int256 : IComparable, IComparable<Int256>, IEquatable<Int256>, IFormattable,
    IAdditionOperators<Int256, Int256, Int256>, ISubtractionOperators<Int256, Int256, Int256>,
    IMultiplyOperators<Int256, Int256, Int256>, IDivisionOperators<Int256, Int256, Int256>,
    IModulusOperators<Int256, Int256, Int256>, IUnaryNegationOperators<Int256, Int256>,
    IComparisonOperators<Int256, Int256, bool>
{
    // From the most significant word, which carries the sign, to the least.
    private readonly ulong a, b, c, d;

    /// <summary>
    /// The top word is long.MaxValue, which leaves the sign bit clear.
    /// </summary>
    public static readonly Int256 MaxValue = new(long.MaxValue, ulong.MaxValue, ulong.MaxValue, ulong.MaxValue);
    /// <summary>
    /// Must stand after MaxValue, since static fields are initialized in textual order. It lies one
    /// above the lowest pattern the words can hold, whose negation would be itself.
    /// </summary>
    public static readonly Int256 MinValue = -MaxValue;
    public static readonly Int256 Zero;

    public Int256(ulong a, ulong b, ulong c, ulong d)
    {
        this.a = a;
        this.b = b;
        this.c = c;
        this.d = d;
    }

    private Int256(UInt128 high, UInt128 low)
        : this((ulong)(high >> 64), (ulong)high, (ulong)(low >> 64), (ulong)low) { }

    private UInt128 High => new(a, b);
    private UInt128 Low => new(c, d);
    private bool IsNegative => (long)a < 0;

    public static Int256 GetMaxValue() => MaxValue;
    public static Int256 GetMinValue() => MinValue;
    public static Int256 GetZero() => Zero;

    public static Int256 Max(Int256 a, Int256 b) => a >= b ? a : b;
    public static Int256 Min(Int256 a, Int256 b) => a <= b ? a : b;
    public static Int256 Clamp(Int256 v, Int256 min, Int256 max) => v < min ? min : v > max ? max : v;

    public int CompareTo(Int256 other)
    {
        // Only the high half carries the sign. For -1 against 1 it reads as -1 against 0 and
        // decides; for -1 against -2 both halves are -1, and the low halves decide as unsigned
        // numbers.
        int high = ((Int128)High).CompareTo((Int128)other.High);
        return high != 0 ? high : Low.CompareTo(other.Low);
    }

    /// <summary>
    /// Null sorts before every number. A boxed int or long throws instead of being converted, so
    /// numbers of mixed kinds must be compared through INumerics.
    /// </summary>
    public int CompareTo(object? other) => other switch
    {
        null => 1,
        Int256 n => CompareTo(n),
        _ => throw new ArgumentException($"An Int256 compares with an Int256, not with a {other.GetType().Name}."),
    };

    public bool Equals(Int256 other) => a == other.a && b == other.b && c == other.c && d == other.d;
    /// <summary>
    /// False for a number of another kind, even one of the same value.
    /// </summary>
    public override bool Equals(object? other) => other is Int256 n && Equals(n);
    public override int GetHashCode() => HashCode.Combine(a, b, c, d);

    public static bool operator ==(Int256 a, Int256 b) => a.Equals(b);
    public static bool operator !=(Int256 a, Int256 b) => !a.Equals(b);
    public static bool operator <(Int256 a, Int256 b) => a.CompareTo(b) < 0;
    public static bool operator >(Int256 a, Int256 b) => a.CompareTo(b) > 0;
    public static bool operator <=(Int256 a, Int256 b) => a.CompareTo(b) <= 0;
    public static bool operator >=(Int256 a, Int256 b) => a.CompareTo(b) >= 0;

    /// <summary>The 32 bytes a stored number has: the most significant word first, each word little-endian.</summary>
    public byte[] ToArray()
    {
        byte[] bytes = new byte[32];
        Write(bytes);
        return bytes;
    }

    /// <summary>
    /// Reads the first 32 bytes and ignores the rest. The layout is not that of one little-endian
    /// 256-bit integer: for the value 1, the byte that is set is at index 24, the start of the last
    /// word.
    /// </summary>
    public static Int256 ParseArray(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < 32)
            throw new ArgumentException($"An Int256 needs 32 bytes, there are {bytes.Length}.", nameof(bytes));
        return new(BinaryPrimitives.ReadUInt64LittleEndian(bytes), BinaryPrimitives.ReadUInt64LittleEndian(bytes[8..]),
            BinaryPrimitives.ReadUInt64LittleEndian(bytes[16..]), BinaryPrimitives.ReadUInt64LittleEndian(bytes[24..]));
    }

    public string ToBase64()
    {
        // The buffer lies on the stack, so only the string is allocated; 32 bytes give 44
        // characters.
        Span<byte> bytes = stackalloc byte[32];
        Write(bytes);
        return Convert.ToBase64String(bytes);
    }

    /// <summary>
    /// Malformed Base64 throws a FormatException, too few bytes an ArgumentException.
    /// </summary>
    public static Int256 ParseBase64(string text) => ParseArray(Convert.FromBase64String(text));

    /// <summary>
    /// Needs room for 32 bytes. Changing the order here makes numbers already stored unreadable.
    /// </summary>
    private void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(bytes, a);
        BinaryPrimitives.WriteUInt64LittleEndian(bytes[8..], b);
        BinaryPrimitives.WriteUInt64LittleEndian(bytes[16..], c);
        BinaryPrimitives.WriteUInt64LittleEndian(bytes[24..], d);
    }
}
