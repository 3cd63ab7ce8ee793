/*
 * Offers scalar functions on double and int, many of them passed straight to Math. Min, Max, Clamp
 * and Sign are written out here and differ from Math on NaN, crossed bounds or zero, and the
 * interpolation and damping methods of this class build on them. No state is kept.
 */
namespace Brix;

/// <summary>Scalar maths in double precision. Its constants are single-precision values, kept as such.</summary>
public static partial class Mathd
{
    /// <summary>
    /// Differs from Math.PI in the seventh decimal, so Sin(PI) is about -3.5e-7.
    /// </summary>
    public const double PI = 3.141593;
    public const double Infinity = double.PositiveInfinity;
    public const double NegativeInfinity = double.NegativeInfinity;
    /// <summary>
    /// Multiplied by Rad2Deg this is slightly less than 1, so an angle converted there and back is
    /// not exactly the same.
    /// </summary>
    public const double Deg2Rad = 0.01745329;
    public const double Rad2Deg = 57.29578;
    public const double Epsilon = 1.401298e-45;

    public static double Sin(double d) => Math.Sin(d);
    public static double Cos(double d) => Math.Cos(d);
    public static double Tan(double d) => Math.Tan(d);
    public static double Asin(double d) => Math.Asin(d);
    public static double Acos(double d) => Math.Acos(d);
    public static double Atan(double d) => Math.Atan(d);
    public static double Atan2(double y, double x) => Math.Atan2(y, x);
    public static double Sqrt(double d) => Math.Sqrt(d);
    public static double Abs(double d) => Math.Abs(d);
    public static int Abs(int value) => Math.Abs(value);
    public static double Pow(double d, double p) => Math.Pow(d, p);
    public static double Exp(double power) => Math.Exp(power);
    public static double Log(double d) => Math.Log(d);
    public static double Log(double d, double newBase) => Math.Log(d, newBase);
    public static double Log10(double d) => Math.Log10(d);
    public static double Ceil(double d) => Math.Ceiling(d);
    public static double Floor(double d) => Math.Floor(d);

    /// <summary>
    /// A comparison with NaN is false, so the second argument wins: Min(NaN, 1) is 1 and Min(1,
    /// NaN) is NaN. Max behaves alike.
    /// </summary>
    public static double Min(double a, double b) => a < b ? a : b;
    public static int Min(int a, int b) => a < b ? a : b;
    public static double Max(double a, double b) => a > b ? a : b;
    public static int Max(int a, int b) => a > b ? a : b;
    /// <summary>
    /// An empty list gives 0, where the LINQ call would throw.
    /// </summary>
    public static double Min(params double[] values) => values.Length == 0 ? 0 : values.Min();
    public static int Min(params int[] values) => values.Length == 0 ? 0 : values.Min();
    public static double Max(params double[] values) => values.Length == 0 ? 0 : values.Max();
    public static int Max(params int[] values) => values.Length == 0 ? 0 : values.Max();

    /// <summary>Halves go to the even neighbour.</summary>
    public static double Round(double d) => Math.Round(d);
    public static int CeilToInt(double d) => (int)Math.Ceiling(d);
    public static int FloorToInt(double d) => (int)Math.Floor(d);
    /// <summary>
    /// Rounds halves to even as well: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    public static int RoundToInt(double d) => (int)Math.Round(d);

    /// <summary>1 for zero too.</summary>
    public static double Sign(double d) => d >= 0 ? 1 : -1;

    /// <summary>
    /// Does not throw on crossed bounds: a value below min gives min, another gives max. NaN comes
    /// out as max.
    /// </summary>
    public static double Clamp(double value, double min, double max) => value < min ? min : Min(value, max);
    public static int Clamp(int value, int min, int max) => value < min ? min : Min(value, max);
    public static double Clamp01(double value) => Clamp(value, 0, 1);

    /// <summary>Bends a value up to absmax by a power; beyond it, the value itself.</summary>
    public static double Gamma(double value, double absmax, double gamma)
    {
        double size = Math.Abs(value);
        // Works on the size and puts the sign back: -5 with absmax 10 and gamma 2 gives -2.5. At
        // absmax the curve meets the value itself, so there is no jump.
        return size > absmax ? value : Math.CopySign(Math.Pow(size / absmax, gamma) * absmax, value);
    }

    /// <summary>
    /// The tolerance is a millionth of the larger size: 1,000,000 and 1,000,000.5 match, 0 and
    /// 1e-10 do not. The tiny lower limit lets two zeros pass the strict comparison.
    /// </summary>
    public static bool Approximately(double a, double b) =>
        Math.Abs(b - a) < Max(1e-06 * Max(Math.Abs(a), Math.Abs(b)), 1.121039e-44);
}
