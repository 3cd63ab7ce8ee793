/*
 * Gives each number type a stateless struct of static operations behind IOperatorKind. Reading
 * from an object and interpolating are passed to INumerics, with zero as the fallback for reading.
 * The int and long kinds guard their own division, and the treatment of NaN and crossed bounds
 * depends on the type.
 */
namespace Brix;

// Tables hold zeros where formulas divide, so whole quotients never fail.

public readonly struct IntKind : IOperatorKind<int>
{
    public static int From(object? value) => INumerics.ToInt(value, 0);
    /// <summary>
    /// Dividing int.MinValue by -1 would throw, as the quotient does not fit; the negation wraps
    /// back to int.MinValue instead.
    /// </summary>
    public static int Divide(int a, int b) => b switch { 0 => 0, -1 => -a, _ => a / b };
    /// <summary>
    /// A zero divisor returns a, which keeps a = quotient * b + remainder: 7 = 0 * 0 + 7. The -1
    /// case avoids the same overflow as in Divide.
    /// </summary>
    public static int Remainder(int a, int b) => b switch { 0 => a, -1 => 0, _ => a % b };
    /// <summary>
    /// Throws when min is greater than max, unlike Mathd.Clamp.
    /// </summary>
    public static int Clamp(int v, int min, int max) => Math.Clamp(v, min, max);
    public static int Lerp(int a, int b, double t) => INumerics.Lerp(a, b, t);
}

public readonly struct LongKind : IOperatorKind<long>
{
    public static long From(object? value) => INumerics.ToLong(value, 0);
    /// <summary>
    /// The same guards as for int, here for long.MinValue.
    /// </summary>
    public static long Divide(long a, long b) => b switch { 0 => 0, -1 => -a, _ => a / b };
    public static long Remainder(long a, long b) => b switch { 0 => a, -1 => 0, _ => a % b };
    public static long Clamp(long v, long min, long max) => Math.Clamp(v, min, max);
    public static long Lerp(long a, long b, double t) => INumerics.Lerp(a, b, t);
}

public readonly struct Int128Kind : IOperatorKind<Int128>
{
    public static Int128 From(object? value) => INumerics.ToInt128(value, default);
    public static Int128 Lerp(Int128 a, Int128 b, double t) => INumerics.Lerp(a, b, t);
}

public readonly struct Int256Kind : IOperatorKind<Int256>
{
    public static Int256 From(object? value) => INumerics.ToInt256(value, default);
    public static Int256 Lerp(Int256 a, Int256 b, double t) => INumerics.Lerp(a, b, t);
}

public readonly struct IntInfinityKind : IOperatorKind<IntInfinity>
{
    public static IntInfinity From(object? value) => INumerics.ToIntInfinity(value, default);
    /// <summary>
    /// Uses the operator order, exponents before signs, and does not throw on crossed bounds.
    /// </summary>
    public static IntInfinity Clamp(IntInfinity v, IntInfinity min, IntInfinity max) => IntInfinity.Clamp(v, min, max);
    public static IntInfinity Lerp(IntInfinity a, IntInfinity b, double t) => INumerics.Lerp(a, b, t);
}

public readonly struct FloatKind : IOperatorKind<float>
{
    public static float From(object? value) => INumerics.ToFloat(value, 0);
    /// <summary>
    /// Math.Max and Math.Min return NaN if either side is NaN, whatever the order of arguments;
    /// Mathd's versions do not.
    /// </summary>
    public static float Max(float a, float b) => Math.Max(a, b);
    public static float Min(float a, float b) => Math.Min(a, b);
    public static float Clamp(float v, float min, float max) => Math.Clamp(v, min, max);
    /// <summary>
    /// The share t is narrowed first, so it carries about seven digits.
    /// </summary>
    public static float Lerp(float a, float b, double t) => INumerics.Lerp(a, b, (float)t);
}

public readonly struct DoubleKind : IOperatorKind<double>
{
    public static double From(object? value) => INumerics.ToDouble(value, 0);
    public static double Max(double a, double b) => Math.Max(a, b);
    public static double Min(double a, double b) => Math.Min(a, b);
    /// <summary>
    /// NaN passes through unchanged, and crossed bounds throw.
    /// </summary>
    public static double Clamp(double v, double min, double max) => Math.Clamp(v, min, max);
    public static double Lerp(double a, double b, double t) => INumerics.Lerp(a, b, t);
}
