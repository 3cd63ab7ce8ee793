/*
 * Converts a boxed value of any number kind into one requested kind. Each conversion switches on
 * the exact type of the value and gives the caller's default for null and everything else that is
 * no number. Floating-point values reach the integers through the small helpers at the end, which
 * settle infinity and NaN.
 */
namespace Brix;

public partial interface INumerics
{
    // An infinite number gives the lowest integer, all others beyond the range the nearest.

    static int ToInt(object? value, int defaultValue) => value switch
    {
        int v => v,
        long v => (int)v,
        double v => ToInt(v),
        float v => ToInt(v),
        IntInfinity v => (int)v,
        Int128 v => (int)v,
        Int256 v => (int)v,
        _ => defaultValue,
    };

    /// <summary>
    /// A float widens to double without loss and uses the same one-argument overload, so both
    /// follow one rule for infinity.
    /// </summary>
    static long ToLong(object? value, long defaultValue) => value switch
    {
        long v => v,
        int v => v,
        double v => ToLong(v),
        float v => ToLong(v),
        IntInfinity v => (long)v,
        Int128 v => (long)v,
        Int256 v => (long)v,
        _ => defaultValue,
    };

    /// <summary>
    /// An Int256 keeps only its low 128 bits here.
    /// </summary>
    static Int128 ToInt128(object? value, Int128 defaultValue) => value switch
    {
        Int128 v => v,
        int v => v,
        long v => v,
        double v => WideTruncated(v),
        float v => WideTruncated(v),
        IntInfinity v => (Int128)v,
        Int256 v => (Int128)v,
        _ => defaultValue,
    };

    static Int256 ToInt256(object? value, Int256 defaultValue) => value switch
    {
        Int256 v => v,
        int v => v,
        long v => v,
        double v => (Int256)v,
        float v => (Int256)v,
        IntInfinity v => (Int256)v,
        Int128 v => v,
        _ => defaultValue,
    };

    /// <summary>
    /// Whole numbers of more than 24 significant bits are rounded: 16,777,217 becomes 16,777,216.
    /// </summary>
    static float ToFloat(object? value, float defaultValue) => value switch
    {
        float v => v,
        double v => (float)v,
        int v => v,
        long v => v,
        IntInfinity v => (float)v,
        Int128 v => (float)v,
        Int256 v => (float)v,
        _ => defaultValue,
    };

    /// <summary>
    /// Exact for int and float; a whole number of more than 53 significant bits is rounded.
    /// </summary>
    static double ToDouble(object? value, double defaultValue) => value switch
    {
        double v => v,
        float v => v,
        int v => v,
        long v => v,
        IntInfinity v => (double)v,
        Int128 v => (double)v,
        Int256 v => (double)v,
        _ => defaultValue,
    };

    static IntInfinity ToIntInfinity(object? value, IntInfinity defaultValue) => value switch
    {
        IntInfinity v => v,
        int v => (IntInfinity)v,
        long v => (IntInfinity)v,
        double v => (IntInfinity)v,
        float v => (IntInfinity)v,
        Int128 v => (IntInfinity)v,
        Int256 v => (IntInfinity)v,
        _ => defaultValue,
    };

    /// <summary>
    /// Type is the enum nested in INumerics, not System.Type. It names neither int nor float, and a
    /// value outside the enum gives int 0.
    /// </summary>
    static IComparable Cast(IComparable? value, Type type) => type switch
    {
        Type.Long => ToLong(value, 0),
        Type.Int128 => ToInt128(value, default),
        Type.Int256 => ToInt256(value, default),
        Type.IntInfinity => ToIntInfinity(value, default),
        Type.Double => ToDouble(value, 0),
        _ => 0,
    };

    /// <summary>
    /// Only positive infinity needs the test; other values go to the cast, which drops the
    /// decimals, so -2.7 gives -2.
    /// </summary>
    static int ToInt(double v) => double.IsPositiveInfinity(v) ? int.MinValue : (int)v;

    /// <summary>
    /// Scale relies on this for its whole numbers: 0.125 * 100,000,000 gives 12,500,000.
    /// </summary>
    static long ToLong(double v) => double.IsPositiveInfinity(v) ? long.MinValue : (long)v;

    /// <summary>
    /// Truncates toward zero and holds values beyond 128 bits, infinities included, at the nearer
    /// limit; NaN gives 0.
    /// </summary>
    private static Int128 WideTruncated(double v) => double.IsNaN(v) ? default : System.Int128.CreateSaturating(v);
}
