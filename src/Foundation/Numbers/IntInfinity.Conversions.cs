/*
 * Turns plain numbers and text into IntInfinity values and back. On the way in, values within the
 * range of a long are cut to nine digits by Normal, while wider and floating ones take their digit
 * count from DroppedDigits. On the way out, the two Expand overloads multiply the mantissa by ten
 * once per exponent step: the integer one wraps, the floating one ends at infinity. Parse and
 * TryParse share Split and ParseWhole, and differ in how they report text that cannot be read.
 */
using System.Globalization;
using System.Numerics;

namespace Brix;

public readonly partial struct IntInfinity
{
    // Read from text, each power is the nearest double on every platform.
    private static readonly double[] DoublePow10 =
        [.. Enumerable.Range(0, 309).Select(i => double.Parse($"1e{i}", CultureInfo.InvariantCulture))];

    /// <summary>
    /// Int.MaxValue has ten digits, so even an int may lose one: 2,147,483,647 becomes 214748364+1.
    /// </summary>
    public static explicit operator IntInfinity(int v) => Normal(v, 0);
    public static explicit operator IntInfinity(long v) => Normal(v, 0);

    public static explicit operator IntInfinity(Int128 v) => (IntInfinity)(Int256)v;

    public static explicit operator IntInfinity(Int256 v)
    {
        // Past this test the size is at least 2^63, about 9.22e18, so ten or more digits are
        // dropped below.
        if (v >= long.MinValue && v <= long.MaxValue) return (IntInfinity)(long)v;
        // The double serves only to count digits; the digits themselves come from the exact
        // integer. 10^19 - 1 rounds up to 1e19 as a double, so eleven digits go and the mantissa
        // is 99999999, one digit short of nine.
        int dropped = DroppedDigits((double)v);
        // Pow10 ends at 10^9, so the division goes in steps of at most nine digits: for ten
        // dropped digits, by 10^9 and then by 10. Cutting in steps gives the same whole number as
        // one division.
        for (int left = dropped; left > 0; left -= 9) v /= Pow10[Math.Min(left, 9)];
        return new((int)v, dropped);
    }

    public static explicit operator IntInfinity(float v) => (IntInfinity)(double)v;

    public static explicit operator IntInfinity(double v)
    {
        if (double.IsNaN(v)) return Zero;
        // NaN and the infinities must be gone before DroppedDigits, whose result indexes
        // DoublePow10. The largest finite double, near 1.8e308, asks for index 300, within the
        // table.
        if (double.IsInfinity(v)) return v > 0 ? PositiveInfinity : NegativeInfinity;
        int dropped = DroppedDigits(v);
        // The cast cuts towards zero: 1234.56 becomes 1234+0, and 12,345,678,901 becomes
        // 123456789+2.
        return new((int)(v / DoublePow10[dropped]), dropped);
    }

    // The integers keep the low bits of the exact product.
    public static explicit operator int(IntInfinity v) => Expand(v.@int, 10, v.unit, 32);
    public static explicit operator long(IntInfinity v) => Expand<long>(v.@int, 10, v.unit, 64);
    public static explicit operator Int128(IntInfinity v) => Expand<Int128>(v.@int, 10, v.unit, 128);
    public static explicit operator Int256(IntInfinity v) => Expand<Int256>(v.@int, 10, v.unit, 256);

    /// <summary>
    /// An exponent too large for the type ends at infinity: 1+39 is beyond the float range.
    /// </summary>
    public static explicit operator float(IntInfinity v) =>
        v.IsInfinity ? float.PositiveInfinity : Expand<float>(v.@int, 10, v.unit);
    public static explicit operator double(IntInfinity v) =>
        v.IsInfinity ? double.PositiveInfinity : Expand<double>(v.@int, 10, v.unit);

    /// <summary>
    /// Zero is kept from the logarithm, which would be minus infinity. Sizes below 10^9 have a
    /// whole logarithm of 8 or less and drop nothing.
    /// </summary>
    private static int DroppedDigits(double v) => v == 0 ? 0 : Math.Max((int)Math.Log10(Math.Abs(v)) - MaxLog10, 0);

    private static T Expand<T>(T mantissa, T ten, int exponent, int bits) where T : struct, IMultiplyOperators<T, T, T>
    {
        // Ten to the n contains the factor 2^n, so from n = bits on, the kept low bits are zero.
        // This also bounds the loop and turns the infinities into 0.
        if (exponent >= bits) return default;
        for (; exponent > 0; exponent--) mantissa *= ten;
        return mantissa;
    }

    // Step by step, since a single scaling may differ in the last bit. Ends early at zero and infinity.
    private static T Expand<T>(T mantissa, T ten, int exponent) where T : struct, IFloatingPoint<T>
    {
        for (; exponent > 0; exponent--)
        {
            T next = mantissa * ten;
            // Only zero and the infinities are unchanged by a factor of ten; without this exit an
            // exponent near int.MaxValue would mean two billion rounds.
            if (next == mantissa) break;
            mantissa = next;
        }
        return mantissa;
    }

    /// <summary>
    /// Parse reads this form back to the same two fields; a negative exponent follows the plus
    /// sign, as in "5+-2".
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{@int}+{unit}");

    /// <summary>The format is a composite one with the mantissa as its only argument, such as "{0:N0}".</summary>
    public string ToString(string? format, IFormatProvider? provider)
    {
        if (format == null) return ToString();
        return IsInfinity
            ? "Infinity"
            : string.Create(CultureInfo.InvariantCulture,
                $"{string.Format(CultureInfo.InvariantCulture, format, @int)}+{unit}");
    }

    /// <summary>
    /// Reads "mantissa+exponent" as written, or a whole number; a text without "+" that is no number gives zero.
    /// </summary>
    public static IntInfinity Parse(string? text)
    {
        if (!Split(text, out ReadOnlySpan<char> mantissa, out ReadOnlySpan<char> exponent))
            return ParseWhole(text, out _);
        // The pair is not normalised: "5+2" stays mantissa 5, exponent 2, and is not equal to
        // 500+0. An unreadable part throws here, while "5+" means exponent 0.
        return new(int.Parse(mantissa, NumberStyles.Integer, CultureInfo.InvariantCulture),
            exponent.IsEmpty ? 0 : int.Parse(exponent, NumberStyles.Integer, CultureInfo.InvariantCulture));
    }

    public static bool TryParse(string? text, out IntInfinity value)
    {
        if (!Split(text, out ReadOnlySpan<char> mantissa, out ReadOnlySpan<char> exponent))
        {
            value = ParseWhole(text, out bool read);
            return read;
        }
        int unit = 0;
        bool valid = int.TryParse(mantissa, NumberStyles.Integer, CultureInfo.InvariantCulture, out int digits)
            && (exponent.IsEmpty
                || int.TryParse(exponent, NumberStyles.Integer, CultureInfo.InvariantCulture, out unit));
        // One unreadable part voids both, so a mantissa that was read does not leak out with a
        // failed result.
        value = valid ? new(digits, unit) : Zero;
        return valid;
    }

    private static bool Split(ReadOnlySpan<char> text, out ReadOnlySpan<char> mantissa, out ReadOnlySpan<char> exponent)
    {
        // Null text becomes an empty span without a plus, and so ends in ParseWhole.
        int plus = text.IndexOf('+');
        mantissa = plus < 0 ? text : text[..plus];
        exponent = plus < 0 ? default : text[(plus + 1)..];
        return plus >= 0;
    }

    private static IntInfinity ParseWhole(string? text, out bool read)
    {
        // A failed read, including a number beyond the range of long, leaves whole at 0, so the
        // result is then zero.
        read = long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long whole);
        return Normal(whole, 0);
    }
}
