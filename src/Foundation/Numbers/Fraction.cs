/*
 * Keeps a numerator and a denominator and computes with them by cross multiplication, without
 * reducing the result. Comparison, equality and hash code go through Reduced instead, which gives
 * all spellings of one value the same form. So 1/2 and 2/4 are equal and hash alike, yet print as
 * they were written. A default Fraction holds 0/0, which the public constructor refuses, and
 * Reduced turns it into 0/1.
 */
using System.Globalization;

namespace Brix;

/// <summary>
/// An exact fraction of two 64-bit integers. It is kept as written; only comparisons bring it to lowest terms.
/// </summary>
public readonly struct Fraction : IComparable, IComparable<Fraction>, IEquatable<Fraction>, IFormattable
{
    public readonly long numerator;
    public readonly long denominator;

    public Fraction(long numerator, long denominator)
    {
        if (denominator == 0) throw new ArithmeticException("Denominator must not be 0");
        this.numerator = numerator;
        this.denominator = denominator;
    }

    /// <summary>In lowest terms with a positive denominator; 0/1 when the denominator is 0.</summary>
    public Fraction(Int128 numerator, Int128 denominator)
    {
        // The divisor carries the sign of the denominator, so dividing by it moves a minus to the
        // numerator: 6/-4 has the divisor 2 * -1 = -2 and becomes -3/2. A zero denominator has
        // sign 0, which makes the divisor 0 and selects 0/1.
        Int128 divisor = Int128.Abs(GCD(numerator, denominator)) * Int128.Sign(denominator);
        (this.numerator, this.denominator) = divisor == 0
            ? (0, 1)
            : ((long)(numerator / divisor), (long)(denominator / divisor));
    }

    public Fraction(Fraction other) => this = other;

    /// <summary>
    /// The cast of a selects the Int128 overload; without it this method would call itself.
    /// </summary>
    public static long GCD(long a, long b) => (long)GCD((Int128)a, b);

    /// <summary>By Euclid; the sign follows from the remainders.</summary>
    public static Int128 GCD(Int128 a, Int128 b)
    {
        while (b != 0) (a, b) = (b, a % b);
        // When b is 0 from the start, a comes back unchanged, sign included. GCD(-4, -6) gives -2,
        // so a caller that needs a positive divisor takes the absolute value.
        return a;
    }

    public static explicit operator Fraction(int v) => new(v, 1L);
    public static explicit operator Fraction(long v) => new(v, 1L);
    public static explicit operator double(Fraction v) => (double)v.numerator / v.denominator;
    public static explicit operator float(Fraction v) => (float)v.numerator / v.denominator;
    public static explicit operator long(Fraction v) => LongKind.Divide(v.numerator, v.denominator);
    public static explicit operator int(Fraction v) => (int)(long)v;

    /// <summary>
    /// The products are 64-bit and nothing is cancelled: 1/2 + 1/2 gives 4/4. Long chains of
    /// operations therefore let the denominator grow.
    /// </summary>
    public static Fraction operator +(Fraction a, Fraction b) =>
        new(a.numerator * b.denominator + b.numerator * a.denominator, a.denominator * b.denominator);

    public static Fraction operator -(Fraction a, Fraction b) =>
        new(a.numerator * b.denominator - b.numerator * a.denominator, a.denominator * b.denominator);

    public static Fraction operator *(Fraction a, Fraction b) =>
        new(a.numerator * b.numerator, a.denominator * b.denominator);

    /// <summary>
    /// Tested here so that a zero divisor gives a DivideByZeroException and not the constructor's
    /// general ArithmeticException. A negative divisor leaves its minus in the denominator: 1/2
    /// divided by -1/3 is 3/-2.
    /// </summary>
    public static Fraction operator /(Fraction a, Fraction b) => b.numerator == 0
        ? throw new DivideByZeroException()
        : new(a.numerator * b.denominator, a.denominator * b.numerator);

    public static Fraction operator +(Fraction v) => new(v.numerator, v.denominator);
    public static Fraction operator -(Fraction v) => new(-v.numerator, v.denominator);

    public static bool operator ==(Fraction a, Fraction b) => a.Equals(b);
    public static bool operator !=(Fraction a, Fraction b) => !a.Equals(b);
    public static bool operator <(Fraction a, Fraction b) => a.CompareTo(b) < 0;
    public static bool operator >(Fraction a, Fraction b) => a.CompareTo(b) > 0;

    /// <summary>
    /// The cast to Int128 selects the constructor that reduces; with two longs the other one would
    /// keep the fraction as written.
    /// </summary>
    private Fraction Reduced => new((Int128)numerator, denominator);

    public int CompareTo(Fraction other)
    {
        // In lowest terms denominators are positive, and 128 bits hold every cross product.
        Fraction a = Reduced, b = other.Reduced;
        return ((Int128)a.numerator * b.denominator).CompareTo((Int128)b.numerator * a.denominator);
    }

    /// <summary>
    /// Throws for null and for every other type, long included, rather than ordering them.
    /// </summary>
    public int CompareTo(object? other) => other switch
    {
        Fraction fraction => CompareTo(fraction),
        int whole => CompareTo((Fraction)whole),
        _ => throw new FormatException(
            $"A Fraction compares with a Fraction or an int, not with {other?.GetType().Name ?? "null"}."),
    };

    public bool Equals(Fraction other) => CompareTo(other) == 0;
    /// <summary>
    /// An int never equals a Fraction here, although CompareTo accepts one and can return 0 for it.
    /// </summary>
    public override bool Equals(object? other) => other is Fraction fraction && Equals(fraction);

    // Equal fractions must have one hash, however they are written.
    public override int GetHashCode() => Reduced.numerator.GetHashCode() ^ Reduced.denominator.GetHashCode();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{numerator}/{denominator}");

    /// <summary>The format is a composite one with the numerator as its only argument.</summary>
    public string ToString(string? format, IFormatProvider? provider) => format == null
        ? ToString()
        : string.Create(CultureInfo.InvariantCulture,
            $"{string.Format(CultureInfo.InvariantCulture, format, numerator)}/{denominator}");
}
