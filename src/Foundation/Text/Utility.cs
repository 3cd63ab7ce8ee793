using System.Buffers;
using System.Globalization;

namespace Brix.Core;

/// <summary>The one place where text becomes a number, and where data paths are joined.</summary>
public static partial class Utility
{
    private static readonly SearchValues<char> s_realMarks = SearchValues.Create(".eE");

    private static readonly double[] s_pow10 =
        [1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15];

    // Always the invariant culture: data must read the same on every device.
    private static readonly CultureInfo s_culture = CultureInfo.InvariantCulture;

    public static int TryParse(string? text, int defaultValue) =>
        int.TryParse(text, NumberStyles.Integer, s_culture, out int value) ? value : defaultValue;

    public static uint TryParse(string? text, uint defaultValue) =>
        uint.TryParse(text, NumberStyles.Integer, s_culture, out uint value) ? value : defaultValue;

    public static long TryParse(string? text, long defaultValue) =>
        long.TryParse(text, NumberStyles.Integer, s_culture, out long value) ? value : defaultValue;

    public static Int128 TryParse(string? text, Int128 defaultValue) =>
        Int128.TryParse(text, NumberStyles.Integer, s_culture, out Int128 value) ? value : defaultValue;

    public static Int256 TryParse(string? text, Int256 defaultValue) =>
        Int256.TryParse(text, out Int256 value) ? value : defaultValue;

    public static IntInfinity TryParse(string? text, IntInfinity defaultValue) =>
        IntInfinity.TryParse(text, out IntInfinity value) ? value : defaultValue;

    public static float TryParse(string? text, float defaultValue) =>
        StringExtention.TryFloat(text, out float value) ? value : defaultValue;

    public static double TryParse(string? text, double defaultValue) =>
        StringExtention.TryDouble(text, out double value) ? value : defaultValue;

    public static bool TryParse(string? text, bool defaultValue) =>
        bool.TryParse(text, out bool value) ? value : defaultValue;

    /// <summary>
    /// A long, or a double when the text has a point or an exponent or is "Infinity"; null when it doesn't parse.
    /// </summary>
    public static IComparable? TryParseNumber(ReadOnlySpan<char> text)
    {
        // PERF: most texts in tables are names or short plain numbers.
        if (text.IsEmpty || text[0] > '9' && text is not "Infinity") return null;
        if (TryPlainNumber(text) is { } number) return number;
        if (IsReal(text)) return TryReal(text, out double real) ? real : null;
        return long.TryParse(text, NumberStyles.Integer, s_culture, out long whole) ? whole : null;
    }

    /// <summary>Reads what has no more than a sign, 15 digits and a point; null for everything else.</summary>
    private static IComparable? TryPlainNumber(ReadOnlySpan<char> text)
    {
        bool negative = text[0] == '-';
        if (negative) text = text[1..];
        if (text.Length is 0 or > 16 || text is ".") return null;

        long digits = 0;
        int point = -1;
        for (int i = 0; i < text.Length; i++)
        {
            if (char.IsAsciiDigit(text[i])) digits = digits * 10 + (text[i] - '0');
            else if (text[i] == '.' && point < 0) point = i;
            else return null;
        }
        if (point < 0) return Boxed.Long(negative ? -digits : digits);
        // Doubles hold both numbers exactly, so their quotient is the nearest double.
        double real = digits / s_pow10[text.Length - point - 1];
        return negative ? -real : real;
    }

    /// <summary>As <see cref="TryParseNumber"/>, but a text that doesn't parse gives zero.</summary>
    public static IComparable ParseNumber(ReadOnlySpan<char> text)
    {
        if (TryParseNumber(text) is { } number) return number;
        return IsReal(text) ? 0d : (IComparable)0L;
    }

    private static bool IsReal(ReadOnlySpan<char> text) => text.ContainsAny(s_realMarks) || text is "Infinity";

    private static bool TryReal(ReadOnlySpan<char> text, out double value) =>
        double.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, s_culture, out value);

    /// <summary>The shortest text that reads back to the same number, and as a real one.</summary>
    public static string ToStringForceDot(float value) => ForceDot(value, value.ToString("R", s_culture));
    public static string ToStringForceDot(double value) => ForceDot(value, value.ToString("R", s_culture));

    // "Infinity" is real as it stands, and would be no number with a point.
    private static string ForceDot(double value, string text) =>
        text.AsSpan().ContainsAny(s_realMarks) || !double.IsFinite(value) ? text : text + ".0";
}
