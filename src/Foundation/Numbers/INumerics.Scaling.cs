namespace Brix;

public partial interface INumerics
{
    private const long Bunja = 100_000_000;

    /// <summary>The scale of percentages.</summary>
    static readonly Int128 Bunja128 = Bunja;
    static readonly Int256 Bunja256 = Bunja;
    static readonly IntInfinity BunjaInfinity = new((int)Bunja, 0);

    /// <summary>a scaled by the fraction b, in a's own kind and with eight decimals of b.</summary>
    static IComparable Percent(IComparable? a, IComparable? b)
    {
        if (a is Int256) return ToInt256(Multiple(a, b), default);
        long scaled;
        if (b is double d) scaled = Scale(d);
        else if (b is float f) scaled = Scale(f);
        else return Multiple(a, b);

        return a switch
        {
            int v => PercentOf(v, scaled),
            long v => PercentOf(v, scaled),
            Int128 v => (Int128)((Int256)v * scaled / Bunja256),
            IntInfinity v => v * (IntInfinity)scaled / BunjaInfinity,
            _ => Multiple(a, b),
        };
    }

    /// <summary>A fraction as the whole number that the percentages of whole kinds are computed with.</summary>
    static long Scale(double fraction) => ToLong(fraction * Bunja);
    static long Scale(float fraction) => ToLong(fraction * Bunja);

    // Not overloads of Percent, which multiplies when both numbers are whole.
    static int PercentOf(int a, long scaled) => (int)(scaled * a / Bunja);

    static long PercentOf(long a, long scaled)
    {
        // PERF: most products fit 64 bits, where a division is ten times as fast.
        long high = Math.BigMul(a, scaled, out long low);
        return high == low >> 63 ? low / Bunja : (long)((Int128)a * scaled / Bunja128);
    }

    /// <summary>Ties go to the even neighbour. Whole numbers come back as they are.</summary>
    static IComparable? Round(IComparable? v, IComparable? decimals) =>
        v is double or float ? Math.Round(ToDouble(v, 0), ToInt(decimals, 0)) : v;

    static IComparable? Floor(IComparable? v) => v is double or float ? Math.Floor(ToDouble(v, 0)) : v;

    static IComparable? Truncate(IComparable? v) => v is double or float ? Math.Truncate(ToDouble(v, 0)) : v;

    /// <summary>a + (b - a) * t in the wider kind of a and b; whole kinds round the way, ties to even.</summary>
    static IComparable Lerp(IComparable? a, IComparable? b, IComparable? t) =>
        BoxedKind.Of(a, b).Lerp(a, b, ToDouble(t, 0));

    static double Lerp(double a, double b, double t) => a + (b - a) * t;
    static float Lerp(float a, float b, float t) => a + (b - a) * t;
    static int Lerp(int a, int b, double t) => a + ToInt(Math.Round((b - a) * t), 0);
    static long Lerp(long a, long b, double t) => a + ToLong(Math.Round((b - a) * t));
    static Int128 Lerp(Int128 a, Int128 b, double t) => a + WideTruncated(Math.Round((double)(b - a) * t));
    static Int256 Lerp(Int256 a, Int256 b, double t) => a + (Int256)Math.Round((double)(b - a) * t);
    static IntInfinity Lerp(IntInfinity a, IntInfinity b, double t) => a + (IntInfinity)Math.Round((double)(b - a) * t);
}
