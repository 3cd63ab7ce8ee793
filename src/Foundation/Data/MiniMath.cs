using System.Collections;
using System.Globalization;

namespace Brix;

/// <summary>Small helpers of the data-bound screens.</summary>
public static class MiniMath
{
    /// <summary>
    /// A ratio as a percentage with at most so many decimals; without decimals the rest is cut off, not rounded.
    /// </summary>
    public static string ToPercentString(float ratio, int maxDecimalPoint)
    {
        float percent = ratio * 100;
        int whole = (int)percent;
        // A float holds six digits, those before the point included.
        int held = Math.Abs(percent) switch { < 1 => 6, < 10 => 5, < 100 => 4, < 1000 => 3, _ => 2 };
        maxDecimalPoint = Math.Min(maxDecimalPoint, held);
        return PercentText(whole, MathF.Round(percent - whole, maxDecimalPoint), maxDecimalPoint);
    }

    /// <inheritdoc cref="ToPercentString(float, int)"/>
    public static string ToPercentString(double ratio, int maxDecimalPoint)
    {
        double percent = ratio * 100;
        long whole = (long)percent;
        return PercentText(whole, Math.Round(percent - whole, maxDecimalPoint), maxDecimalPoint);
    }

    private static string PercentText(long whole, double rest, int decimals)
    {
        if (decimals == 0 || rest == 0) return $"{whole}%";
        if (Math.Abs(rest) == 1) return $"{whole + (long)rest}%";
        string digits = Math.Abs(rest).ToString("F" + decimals, CultureInfo.InvariantCulture)[2..].TrimEnd('0');
        string sign = whole == 0 && rest < 0 ? "-" : "";
        return $"{sign}{whole}.{digits}%";
    }

    /// <summary>Brings an index that has left a range by at most its width back in at the other end.</summary>
    public static int Repeat(int v, int minInclusive, int maxExclusive)
    {
        int width = maxExclusive - minInclusive;
        return v < minInclusive ? v + width : v >= maxExclusive ? v - width : v;
    }

    public static string CombineToString(IEnumerable list, char separator) =>
        string.Join(separator, list.Cast<object?>());

    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);
}
