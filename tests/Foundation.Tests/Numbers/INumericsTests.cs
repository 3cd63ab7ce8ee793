/*
 * Checks the static arithmetic of INumerics on boxed numbers of mixed kinds, from int up to
 * Int256, IntInfinity and the floating kinds. Two operands are first brought to a common kind,
 * which is why expected values are written as 3L, 3f or Big(3). The tests fix what happens at the
 * edges: null, text, NaN, zero divisors, overflow and reversed limits. Row, at the end, shows how
 * a type that stores mixed values gets typed readers through the interface.
 */
namespace Brix.Tests;

public class INumericsTests
{
    private static IntInfinity Big(int mantissa, int exponent = 0) => new(mantissa, exponent);

    /// <summary>
    /// Null, text, bool and uint count as nothing: 7u + 5 is 5. The int sum wraps at its upper end,
    /// and a float outranks even IntInfinity.
    /// </summary>
    public static TheoryData<IComparable?, IComparable?, IComparable> Sums => new()
    {
        { 2, .5, 2.5 },
        { 1L, Big(5), Big(6) },
        { 1, 2f, 3f },
        { 7u, 5, 5 },
        { null, null, 0 },
        { 3L, null, 3L },
        { int.MaxValue, 1, int.MinValue },
        { (Int128)1, 2L, (Int128)3 },
        { (Int256)1, (Int128)2, (Int256)3 },
        { Big(1), (Int256)2, Big(3) },
        { Big(1), 2f, 3f },
        { "4", true, 0 },
    };

    [Theory, MemberData(nameof(Sums))]
    public void Numbers_meet_in_the_widest_kind(IComparable? a, IComparable? b, IComparable sum)
    {
        Assert.Equal(sum, INumerics.Add(a, b));
        // The order of the operands must change neither the sum nor its kind.
        Assert.Equal(sum, INumerics.Add(b, a));
    }

    [Fact]
    public void Whole_quotients_never_fail()
    {
        // Int and long divide by zero without an exception: the quotient is 0 and the rest is the
        // dividend. Int128 and Int256 throw, as the last two lines show.
        Assert.Equal(0, INumerics.Divide(7, 0));
        Assert.Equal(7, INumerics.Remainder(7, 0));
        // The true quotient, 2^63, does not fit into a long and wraps to long.MinValue.
        Assert.Equal(long.MinValue, INumerics.Divide(long.MinValue, -1L));
        Assert.Equal(0L, INumerics.Remainder(long.MinValue, -1L));
        // Quotients are cut towards zero, so the rest takes the sign of the dividend: -3 * 2 - 1 =
        // -7.
        Assert.Equal(-3, INumerics.Divide(-7, 2));
        Assert.Equal(-1, INumerics.Remainder(-7, 2));
        Assert.Equal(double.PositiveInfinity, INumerics.Divide(7, 0d));
        Assert.Equal(-1.5, INumerics.Remainder(-7.5, 2));
        Assert.Throws<DivideByZeroException>(() => INumerics.Divide((Int256)7, 0));
        Assert.Throws<DivideByZeroException>(() => INumerics.Remainder((Int128)7, 0));
    }

    [Fact]
    public void Percent_keeps_the_kind()
    {
        // The second argument is a factor, not a number of hundredths: .25 of 1000 is 250. The
        // result keeps the kind of the first argument and is cut, so half of 3L is 1L.
        Assert.Equal(250, INumerics.Percent(1000, .25));
        Assert.Equal(250, INumerics.Percent(1000, .25f));
        Assert.Equal(1L, INumerics.Percent(3L, .5));
        Assert.Equal(2_000_000_000_000_000_000L, INumerics.Percent(4_000_000_000_000_000_000L, .5));
        // Must be exact: a product in double would give 2^126, one more than expected.
        Assert.Equal(Int128.MaxValue / 2, INumerics.Percent(Int128.MaxValue, .5));
        Assert.Equal((Int256)5, INumerics.Percent((Int256)10, .5));
        Assert.Equal(Big(5), INumerics.Percent(Big(10), .5));
        Assert.Equal(2000, INumerics.Percent(1000, 2));
        Assert.Equal(.5, INumerics.Percent(1.0, .5));
        Assert.Equal(0, INumerics.Percent(5, null));
    }

    [Fact]
    public void Comparing()
    {
        // Step gives 1 only if the second argument is greater than the first; equal values give 0.
        Assert.Equal(1, INumerics.Step(1, 2L));
        Assert.Equal(0, INumerics.Step(2, 2));
        Assert.Equal(-1, INumerics.CompareTo((IntInfinity)(-5_000_000_000), 3));
        // Step disagrees with CompareTo here because the operators of IntInfinity look at
        // exponents first: -5,000,000,000 is stored as -500000000 with exponent 1 and so ranks
        // above 3.
        Assert.Equal(0, INumerics.Step((IntInfinity)(-5_000_000_000), 3));
        // NaN sorts below negative infinity, yet Max still returns it.
        Assert.Equal(-1, INumerics.CompareTo(double.NaN, double.NegativeInfinity));
        Assert.Equal(double.NaN, INumerics.Max(double.NaN, 1));
        // The winner is returned in the common kind, so the int 3 comes back as 3d.
        Assert.Equal(3d, INumerics.Max(3, 2d));
        Assert.Equal(2L, INumerics.Min(3, 2L));
    }

    [Theory]
    [InlineData("==", false, true, false)]
    [InlineData("!=", true, false, true)]
    [InlineData(">", false, false, true)]
    [InlineData(">=", false, true, true)]
    [InlineData("<", true, false, false)]
    [InlineData("<=", true, true, false)]
    public void Selectors(string test, bool below, bool same, bool above)
    {
        // Clip takes the position of the test in Conditionals, not its text, so that order is part
        // of the contract.
        int index = Array.IndexOf(INumerics.Conditionals, test);
        Assert.Equal([below, same, above],
            new[] { 1, 2, 3 }.Select(a => INumerics.Clip(a, index, 2L, "yes", "no") is "yes"));
        // NaN passes none of these five tests.
        if (test != "!=") Assert.Equal("no", INumerics.Clip(double.NaN, index, 1, "yes", "no"));
    }

    [Fact]
    public void Clamping()
    {
        Assert.Equal(5L, INumerics.Clamp(9, 1L, 5));
        Assert.Equal(double.NaN, INumerics.Clamp(double.NaN, 0, 1));
        // Limits in the wrong order are accepted for IntInfinity and Int128: 5 lies above the
        // upper limit 1 and becomes 1, 0 lies below the lower limit 5 and becomes 5. For int they
        // throw, as shown next.
        Assert.Equal(Big(1), INumerics.Clamp(Big(5), 3, 1));
        Assert.Equal((Int128)5, INumerics.Clamp((Int128)0, 5, 1));
        Assert.Equal("'3' cannot be greater than 1.",
            Assert.Throws<ArgumentException>(() => INumerics.Clamp(5, 3, 1)).Message);
        Assert.Throws<IndexOutOfRangeException>(() => INumerics.Clip(1, 6, 1, 1, 1));
    }

    [Fact]
    public void Rounding()
    {
        // Ties go to the even neighbour: 2.5 becomes 2, 3.5 becomes 4. A float comes back as a
        // double, while whole numbers and null pass unchanged.
        Assert.Equal(2d, INumerics.Round(2.5, 0));
        Assert.Equal(4d, INumerics.Round(3.5f, 0));
        Assert.Equal(1.24, INumerics.Round(1.236, 2L));
        Assert.Equal(7, INumerics.Round(7, 2));
        Assert.Null(INumerics.Round(null, 0));
        Assert.Equal(-3d, INumerics.Floor(-2.5));
        Assert.Equal(-2d, INumerics.Truncate(-2.5f));
        // Math.Round knows at most 15 digits.
        Assert.ThrowsAny<ArgumentException>(() => INumerics.Round(1.5, 16));
    }

    /// <summary>
    /// 2.5 becomes 2, 3.5 becomes 4 and 7.5 becomes 8. A step of 1.5 runs past the end to 15, so
    /// the way is not clamped.
    /// </summary>
    public static TheoryData<IComparable, IComparable, IComparable, IComparable> Ways => new()
    {
        { 0, 5, .5, 2 },
        { 0, 7, .5, 4 },
        { 0, 10, .26, 3 },
        { 10L, 0, .25, 8L },
        { 0, 10d, 1.5, 15d },
        { 0f, 10, .5, 5f },
        { (Int128)0, 10, .5, (Int128)5 },
        { (Int256)0, 10, .5, (Int256)5 },
        { Big(0), 10, .5, Big(5) },
    };

    [Theory, MemberData(nameof(Ways))]
    public void Interpolation_rounds_ties_to_even(IComparable a, IComparable b, IComparable t, IComparable expected) =>
        Assert.Equal(expected, INumerics.Lerp(a, b, t));

    [Fact]
    public void Conversions()
    {
        // Positive infinity becomes the smallest int, whereas a finite number that is too large,
        // such as 3e9, stops at the largest.
        Assert.Equal(int.MinValue, INumerics.ToInt(double.PositiveInfinity, 0));
        Assert.Equal(int.MaxValue, INumerics.ToInt(3e9, 0));
        Assert.Equal(int.MinValue, INumerics.ToInt(float.NegativeInfinity, 0));
        Assert.Equal(long.MinValue, INumerics.ToLong(float.PositiveInfinity, 0));
        // NaN is a number here and becomes 0; the default is for values that are no numbers, such
        // as the text "5".
        Assert.Equal(0, INumerics.ToLong(double.NaN, 5));
        Assert.Equal(9, INumerics.ToInt("5", 9));
        // A long that is too wide keeps its low 32 bits, here all ones, hence -1.
        Assert.Equal(-1, INumerics.ToInt(uint.MaxValue + 0L, 9));
        Assert.Equal(Int128.MaxValue, INumerics.ToInt128(1e40, 0));
        Assert.Equal(2L, INumerics.Cast(2.9, INumerics.Type.Long));
        Assert.Equal(Big(2), INumerics.Cast(2.9, INumerics.Type.IntInfinity));
        Assert.Equal(0, INumerics.Cast(2.9, (INumerics.Type)7));
        Assert.Equal(["Long", "Int128", "Int256", "IntInfinity", "Double"], INumerics.TypeString);
        Assert.Equal(0L, INumerics.Default(typeof(long)));
    }

    [Fact]
    public void Negation()
    {
        // Subtracting from zero would not do, since 0d - 0d is positive zero.
        Assert.True(double.IsNegative((double)INumerics.Negate(0d)));
        Assert.Equal(int.MinValue, INumerics.Negate(int.MinValue));
        Assert.Equal(Big(-5, 2), INumerics.Negate(Big(5, 2)));
        Assert.Equal(0, INumerics.Negate(true));
    }

    private sealed class Row : Dictionary<string, IComparable>, INumerics
    {
        /// <summary>
        /// The stored values are not nullable but the interface asks for nullable ones; the "!"
        /// only silences the compiler.
        /// </summary>
        public IEnumerable<KeyValuePair<string, IComparable?>> Numerics => this!;
        public IComparable? Numeric(string key) => Numeric(key, null);
        public IComparable? Numeric(string key, IComparable? defaultValue) => this.AsValue(key, defaultValue!);
    }

    [Fact]
    public void Readers_convert_whatever_is_stored()
    {
        INumerics row = new Row { ["a"] = 2.9, ["b"] = "text" };
        // Stored values are converted on reading: 2.9 is cut to 2, while text and missing keys
        // give zero.
        Assert.Equal(2, row.Int("a"));
        Assert.Equal((Int256)2, row.Int256("a"));
        Assert.Equal(Big(2), row.IntInfinity("a"));
        Assert.Equal(0, row.Long("b"));
        Assert.Equal(0f, row.Float("missing"));
    }
}
