namespace Brix;

public readonly partial struct IntInfinity
{
    public static IntInfinity operator +(IntInfinity a, IntInfinity b)
    {
        if (a.IsInfinity || b.IsInfinity) return PositiveInfinity;
        long gap = (long)a.unit - b.unit;
        long sum = gap >= 0 ? a.@int + Shift(b.@int, gap) : b.@int + Shift(a.@int, -gap);
        if (sum == 0) return Zero;
        // A difference may have lost leading digits, and numbers are compared by their exponents first.
        int exponent = gap >= 0 ? a.unit : b.unit;
        for (; exponent > 0 && Math.Abs(sum) < 100_000_000; exponent--) sum *= 10;
        return Normal(sum, exponent);
    }

    public static IntInfinity operator -(IntInfinity a, IntInfinity b) =>
        a.IsInfinity ? a : b.IsInfinity ? Zero : a + -b;

    public static IntInfinity operator -(IntInfinity v) => new(-v.@int, v.unit);

    public static IntInfinity operator *(IntInfinity a, IntInfinity b)
    {
        if (a.IsInfinity || b.IsInfinity) return PositiveInfinity;
        long product = (long)a.@int * b.@int;
        return product == 0 ? Zero : Normal(product, a.unit + b.unit);
    }

    /// <summary>Never fails: a zero divisor gives a zero mantissa.</summary>
    public static IntInfinity operator /(IntInfinity a, IntInfinity b)
    {
        if (a.IsInfinity) return a;
        if (b.IsInfinity || a.unit < b.unit) return Zero;
        IntInfinity q = Normal(b.@int == 0 ? 0 : a.@int * 1_000_000_000L / b.@int, a.unit - b.unit - 9);
        return q.unit >= 0 ? q : new((int)Shift(q.@int, -(long)q.unit), 0);
    }

    public static IntInfinity operator %(IntInfinity a, IntInfinity b) =>
        a.IsInfinity || b.IsInfinity ? a : a - b * (a / b);

    private static long Shift(int mantissa, long digits) => digits > 9 ? 0 : mantissa / Pow10[digits];

    // Keeps nine leading digits. Just below a power of ten the decimal logarithm, a double, already rounds up to it
    // and one digit more is dropped; the bounds fix where, so that device and server agree on every platform.
    // PERF: constant divisors become multiplications.
    private static IntInfinity Normal(long value, int exponent)
    {
        ulong size = value < 0 ? (ulong)-value : (ulong)value;
        if (size < 1_000_000_000) return new((int)value, exponent);
        (ulong digits, int dropped) = size switch
        {
            >= 999_999_999_999_995_840 => (size / 10_000_000_000, 10),
            >= 99_999_999_999_999_593 => (size / 1_000_000_000, 9),
            >= 9_999_999_999_999_979 => (size / 100_000_000, 8),
            < 10_000_000_000 => (size / 10, 1),
            < 100_000_000_000 => (size / 100, 2),
            < 1_000_000_000_000 => (size / 1_000, 3),
            < 10_000_000_000_000 => (size / 10_000, 4),
            < 100_000_000_000_000 => (size / 100_000, 5),
            < 999_999_999_999_998 => (size / 1_000_000, 6),
            _ => (size / 10_000_000, 7),
        };
        return new(value < 0 ? -(int)digits : (int)digits, exponent + dropped);
    }
}
