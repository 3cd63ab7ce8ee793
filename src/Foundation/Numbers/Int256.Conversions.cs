using System.Globalization;
using System.Numerics;

namespace Brix;

public readonly partial struct Int256
{
    public static implicit operator Int256(long v) => (Int128)v;
    public static implicit operator Int256(Int128 v) => new(v < 0 ? UInt128.MaxValue : UInt128.Zero, (UInt128)v);

    /// <summary>Truncates toward zero, keeps to the limits, and takes NaN as zero.</summary>
    public static explicit operator Int256(double v)
    {
        if (double.IsNaN(v)) return Zero;
        if (Math.Abs(v) >= Math.ScaleB(1, 255)) return v < 0 ? MinValue : MaxValue;
        return FromSigned(v < 0, new BigInteger(Math.Abs(v)));
    }

    /// <summary>Keeps the low 128 bits.</summary>
    public static explicit operator Int128(Int256 v) => (Int128)v.Low;

    public static explicit operator long(Int256 v) =>
        v == (long)v.d ? (long)v.d : throw new OverflowException($"{v} is beyond 64 bits.");

    public static explicit operator int(Int256 v) =>
        v == (int)v.d ? (int)v.d : throw new OverflowException($"{v} is beyond 32 bits.");

    public static explicit operator double(Int256 v)
    {
        (long bits, int shift) = v.LeadingBits(62);
        return Math.ScaleB(bits, shift);
    }

    public static explicit operator float(Int256 v)
    {
        // Few enough bits to be exact in a double, so the value is rounded only once.
        (long bits, int shift) = v.LeadingBits(52);
        return (float)Math.ScaleB(bits, shift);
    }

    // The leading bits with the sign; the lowest is set when anything was cut off, so that
    // rounding them rounds the whole.
    private (long Bits, int Shift) LeadingBits(int count)
    {
        BigInteger magnitude = Magnitude.ToBigInteger();
        int shift = Math.Max(0, (int)magnitude.GetBitLength() - count);
        long bits = (long)(magnitude >> shift);
        if ((BigInteger)bits << shift != magnitude) bits |= 1;
        return (IsNegative ? -bits : bits, shift);
    }

    private static Int256 FromSigned(bool negative, BigInteger magnitude)
    {
        Int256 v = FromBigInteger(magnitude);
        return negative ? -v : v;
    }

    public override string ToString() => ToString(null, null);

    public string ToString(string? format, IFormatProvider? provider)
    {
        BigInteger magnitude = Magnitude.ToBigInteger();
        return (IsNegative ? -magnitude : magnitude).ToString(format, provider ?? CultureInfo.InvariantCulture);
    }

    public static Int256 Parse(string text) =>
        TryParse(text, out Int256 value)
            ? value
            : throw new FormatException($"\"{text}\" is no whole number of 256 bits.");

    /// <summary>
    /// Reads digits with an optional minus, or hexadecimal digits after "x" or "0x", and nothing else.
    /// </summary>
    public static bool TryParse(string? text, out Int256 value)
    {
        ReadOnlySpan<char> digits = text;
        value = default;
        bool hex = digits.StartsWith("0x", StringComparison.OrdinalIgnoreCase)
            || digits.StartsWith("x", StringComparison.OrdinalIgnoreCase);
        bool negative = !hex && digits.StartsWith("-");
        digits = digits[(hex ? digits.IndexOfAny('x', 'X') + 1 : negative ? 1 : 0)..];
        if (digits.IsEmpty) return false;

        digits = digits.Length > 1 ? digits.TrimStart('0') : digits;
        // 77 decimal digits always fit into 256 bits without a sign, more never do.
        if (digits.Length > (hex ? 64 : 77)) return false;
        Int256 sum = Zero, radix = hex ? 16 : 10;
        foreach (char c in digits)
        {
            if (hex ? !char.IsAsciiHexDigit(c) : !char.IsAsciiDigit(c)) return false;
            sum = sum * radix + (char.IsAsciiDigit(c) ? c - '0' : (c | 0x20) - 'a' + 10);
        }
        if (!hex && sum.IsNegative) return false;
        value = negative ? -sum : sum;
        return true;
    }
}
