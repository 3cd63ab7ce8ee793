namespace Brix;

// What formulas compiled to code call with numbers whose kinds they know.
public partial interface INumerics
{
    static int ToInt(double v) => double.IsPositiveInfinity(v) ? int.MinValue : (int)v;
    static long ToLong(double v) => Truncated(v);

    /// <summary>A fraction as the fixed-point number that <see cref="Percent(long, long)"/> takes.</summary>
    static long Scale(double fraction) => Truncated(fraction * Bunja);
    static long Scale(float fraction) => Truncated(fraction * Bunja);

    static int Percent(int a, long scaled) => (int)(scaled * a / Bunja);
    static long Percent(long a, long scaled) => (long)((Int128)a * scaled / Bunja128);
}
