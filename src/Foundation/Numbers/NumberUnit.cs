/*
 * Shortens numbers for display and packs them into one int: the signed number in the upper 24
 * bits, the count of dropped digits in the lower eight. The conversions cut digits until six are
 * left and count them; Int128 and Int256 come down to long first, and IntInfinity adds its own
 * exponent to the count. ToString joins number and letter, so 12,345,678 is kept as 123456 with 2
 * dropped and shows as "123456B".
 */
using System.Globalization;

namespace Brix;

/// <summary>
/// A number as screens show it: six leading digits and a letter for the count of digits left out, in 32 bits.
/// </summary>
public struct NumberUnit : IEquatable<NumberUnit>, IFormattable
{
    /// <summary>
    /// Leaves 24 signed bits for the number, up to 8,388,607, so six digits fit.
    /// </summary>
    public const int NumberShift = 8;
    public const int UnitMask = 255;

    /// <summary>No text, then "A" to "Z".</summary>
    public static readonly string[] Names = ["", .. Enumerable.Range('A', 26).Select(c => ((char)c).ToString())];

    public static readonly NumberUnit Zero;

    private int v;

    public NumberUnit(int packed) => v = packed;

    /// <summary>
    /// The count must lie within 0 to 255, or its bits would spill into the number. 123456 with 2
    /// packs to 123456 * 256 + 2 = 31,604,738.
    /// </summary>
    private NumberUnit(long number, int dropped) => v = (int)number << NumberShift | dropped;

    public readonly int V => v;
    /// <summary>
    /// The shift keeps the sign: -5 with count 3 is stored as -1277 and comes back as -5.
    /// </summary>
    public readonly int Number => v >> NumberShift;

    public int Unit
    {
        readonly get => v & UnitMask;
        // Replaces the low eight bits only; a value above 255 loses its higher bits, so 256
        // becomes 0.
        set => v = v & ~UnitMask | value & UnitMask;
    }

    /// <summary>The letter; beyond "Z" the count itself, as in "e30".</summary>
    public readonly string UnitString =>
        Unit < Names.Length ? Names[Unit] : string.Create(CultureInfo.InvariantCulture, $"e{Unit}");

    public static explicit operator NumberUnit(int v) => (NumberUnit)(long)v;
    public static explicit operator NumberUnit(uint v) => (NumberUnit)(long)v;

    public static explicit operator NumberUnit(long v)
    {
        int dropped = 0;
        // Tests both bounds because Math.Abs would throw for long.MinValue.
        for (; v is > 999_999 or < -999_999; v /= 10) dropped++;
        return new(v, dropped);
    }

    public static explicit operator NumberUnit(Int128 v) => (NumberUnit)(Int256)v;

    public static explicit operator NumberUnit(Int256 v)
    {
        int dropped = 0;
        for (; v < long.MinValue || v > long.MaxValue; v /= 10) dropped++;
        NumberUnit rest = (NumberUnit)(long)v;
        // Adds the digits cut in both stages; 256 bits hold at most 77 decimal digits, so the
        // count stays far below 255.
        return new(rest.Number, rest.Unit + dropped);
    }

    public static explicit operator NumberUnit(IntInfinity v)
    {
        NumberUnit mantissa = (NumberUnit)v.Mantissa;
        // 123456789+3 gives 123456 with 3 + 3 = 6 dropped. The sum is a long because the exponent
        // of infinity is int.MaxValue.
        long unit = (long)v.Exponent + mantissa.Unit;
        // A number with decimals, which only a hand-made IntInfinity can be, shows its whole part.
        long number = mantissa.Number;
        // Mantissa 1234567 with exponent -2 arrives as 123456 and -1, and becomes 12345 with 0.
        // Stopping at zero keeps very low exponents from looping on.
        for (; unit < 0 && number != 0; unit++) number /= 10;
        // Counts beyond the eight bits stay at 255, so positive infinity shows as "214748e255".
        return new(number, (int)Math.Clamp(unit, 0, UnitMask));
    }

    public static explicit operator NumberUnit(float v)
    {
        if (v == 0 || !float.IsFinite(v)) return Zero;
        // A whole logarithm of 5 means six digits: 1,234,567 has 6, drops one and leaves 123456
        // after the cast. Even the largest float drops only 33, so the count needs no limit.
        int dropped = Math.Max((int)MathF.Log10(MathF.Abs(v)) - 5, 0);
        for (int i = 0; i < dropped; i++) v /= 10;
        return new((long)v, dropped);
    }

    public static explicit operator NumberUnit(double v)
    {
        if (v == 0 || !double.IsFinite(v)) return Zero;
        int dropped = Math.Max((int)Math.Log10(Math.Abs(v)) - 5, 0);
        for (int i = 0; i < dropped; i++) v /= 10;
        // A double can drop up to 303 digits, more than the count can hold, so it is capped.
        return new((long)v, Math.Min(dropped, UnitMask));
    }

    /// <summary>Any of the seven number kinds, or an unsigned int; everything else is zero.</summary>
    public static NumberUnit FromNumeric(IComparable? value) => value switch
    {
        int n => (NumberUnit)n,
        uint n => (NumberUnit)n,
        long n => (NumberUnit)n,
        double n => (NumberUnit)n,
        float n => (NumberUnit)n,
        IntInfinity n => (NumberUnit)n,
        Int128 n => (NumberUnit)n,
        Int256 n => (NumberUnit)n,
        _ => Zero,
    };

    public static bool operator ==(NumberUnit a, NumberUnit b) => a.v == b.v;
    public static bool operator !=(NumberUnit a, NumberUnit b) => a.v != b.v;
    /// <summary>
    /// Compares the counts first whatever the sign, so -1,000,000, kept as -100000 with 1 dropped,
    /// ranks above 5.
    /// </summary>
    public static bool operator <(NumberUnit a, NumberUnit b) =>
        a.Unit == b.Unit ? a.Number < b.Number : a.Unit < b.Unit;
    public static bool operator >(NumberUnit a, NumberUnit b) => b < a;
    public static bool operator <=(NumberUnit a, NumberUnit b) => !(b < a);
    public static bool operator >=(NumberUnit a, NumberUnit b) => !(a < b);

    public readonly bool Equals(NumberUnit other) => v == other.v;
    public override readonly bool Equals(object? other) => other is NumberUnit n && v == n.v;
    public override readonly int GetHashCode() => v;

    public override readonly string ToString() => ToString(null, CultureInfo.InvariantCulture);

    public readonly string ToString(string? format) => ToString(format, null);

    public readonly string ToString(string? format, IFormatProvider? provider)
    {
        Span<char> digits = stackalloc char[32];
        // The stack buffer saves a temporary string. A format that needs more than 32 characters,
        // such as "D40", makes TryFormat fail and takes the slower way.
        return Number.TryFormat(digits, out int length, format, provider)
            ? string.Concat(digits[..length], UnitString)
            : Number.ToString(format, provider) + UnitString;
    }
}
