/*
 * Checks Fraction: arithmetic leaves results unreduced, while equality, hash codes and order treat
 * 2/4 and 1/2 alike.
 */
namespace Brix.Tests;

public class FractionTests
{
    private static Fraction F(long a, long b) => new(a, b);

    [Fact]
    public void Arithmetic_keeps_fractions_as_they_come()
    {
        Assert.Equal("5/6", (F(1, 2) + F(1, 3)).ToString());
        Assert.Equal("1/6", (F(1, 2) - F(1, 3)).ToString());
        Assert.Equal("4/16", (F(2, 4) * F(2, 4)).ToString());
        Assert.Equal("3/2", (F(1, 2) / F(1, 3)).ToString());
        Assert.Equal("2/4", F(2, 4).ToString());
        // Built from Int128, a fraction is reduced and its sign moves to the top: 4/-6 becomes
        // -2/3, and 0/0 becomes 0/1.
        Assert.Equal("-2/3", new Fraction((Int128)4, -6).ToString());
        Assert.Equal("0/1", new Fraction((Int128)0, 0).ToString());
        Assert.Equal("Denominator must not be 0", Assert.Throws<ArithmeticException>(() => F(1, 0)).Message);
        Assert.Throws<DivideByZeroException>(() => F(1, 2) / F(0, 3));
        Assert.Equal(-2, Fraction.GCD(4, -6));
    }

    [Fact]
    public void Comparing_brings_them_to_lowest_terms()
    {
        Assert.True(F(2, 4) == F(1, 2) && F(2, 4).GetHashCode() == F(1, 2).GetHashCode());
        Assert.True(F(1, 2) < F(2, 3) && F(1, -2) < F(1, 3));
        Assert.Equal(-1, F(1, 2).CompareTo(F(2, 3)));
        Assert.Equal(1, F(7, 2).CompareTo(3));
        // An int can be compared, a long is refused.
        Assert.Throws<FormatException>(() => F(7, 2).CompareTo(3L));
        Assert.Equal(3, (long)F(7, 2));
        Assert.Equal(3.5, (double)F(7, 2));
        // default skips the constructors and leaves the denominator at 0, yet the cast must give
        // 0.
        Assert.Equal(0, (int)default(Fraction));
    }
}
