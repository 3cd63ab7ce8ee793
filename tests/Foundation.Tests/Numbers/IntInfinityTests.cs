/*
 * Checks IntInfinity, a number made of an int mantissa and a power of ten: N(12, 3) is 12,000.
 * Conversions and arithmetic cut their results to about nine leading digits, so small addends can
 * vanish. Equality compares the stored pair, and so the tests also fix in which of several
 * possible forms a result comes out. Operators and CompareTo order numbers by different rules, and
 * text is written as mantissa, plus sign, exponent.
 */
namespace Brix.Tests;

public class IntInfinityTests
{
    /// <summary>
    /// The infinities are ordinary pairs with both parts at the end of the int range, not a
    /// separate state.
    /// </summary>
    private static readonly IntInfinity s_positive = IntInfinity.PositiveInfinity,
        s_negative = IntInfinity.NegativeInfinity;

    private static IntInfinity N(int mantissa, int exponent = 0) => new(mantissa, exponent);

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(999999999, 999999999, 0)]
    [InlineData(1000000000, 100000000, 1)]
    [InlineData(123456789012, 123456789, 3)]
    [InlineData(-123456789012, -123456789, 3)]
    [InlineData(int.MinValue, -214748364, 1)]
    [InlineData(long.MaxValue, 922337203, 10)]
    [InlineData(long.MinValue, -922337203, 10)]
    // The logarithm rounds up to the next power of ten.
    [InlineData(999999999999997, 999999999, 6)]
    [InlineData(999999999999998, 99999999, 7)]
    [InlineData(9999999999999979, 99999999, 8)]
    [InlineData(99999999999999592, 999999999, 8)]
    [InlineData(999999999999999999, 99999999, 10)]
    public void Whole_numbers_keep_nine_leading_digits(long value, int mantissa, int exponent)
    {
        // 123456789012 keeps 123456789 and exponent 3; the digits 012 are cut, not rounded. The
        // same value must give the same pair from each integer kind.
        IntInfinity expected = new(mantissa, exponent);
        Assert.Equal(expected, (IntInfinity)value);
        Assert.Equal(expected, (IntInfinity)(Int128)value);
        Assert.Equal(expected, (IntInfinity)(Int256)value);
        // Only values that fit are sent through int, since the cast would otherwise change them.
        if (value is >= int.MinValue and <= int.MaxValue) Assert.Equal(expected, (IntInfinity)(int)value);
    }

    [Fact]
    public void Wide_numbers_keep_them_too()
    {
        // Int128.MaxValue has 39 digits, so nine stay in the mantissa and 30 go to the exponent.
        Assert.Equal(N(170141183, 30), (IntInfinity)Int128.MaxValue);
        Assert.Equal(N(-578960446, 68), (IntInfinity)Int256.MinValue);
    }

    [Theory]
    [InlineData(0.75, 0, 0)]
    [InlineData(-12.9, -12, 0)]
    [InlineData(1.5e300, 150000000, 292)]
    [InlineData(double.PositiveInfinity, int.MaxValue, int.MaxValue)]
    [InlineData(double.NegativeInfinity, -int.MaxValue, int.MaxValue)]
    [InlineData(double.NaN, 0, 0)]
    public void Real_numbers_are_cut(double value, int mantissa, int exponent) =>
        Assert.Equal(new(mantissa, exponent), (IntInfinity)value);

    [Fact]
    public void Sums_line_up_the_exponents()
    {
        // 5 lies below the last kept digit, which counts thousands, and is lost.
        Assert.Equal(N(123456789, 3), N(123456789, 3) + N(5));
        // The sum has ten digits, so one moves into the exponent.
        Assert.Equal(N(100000000, 1), N(999999999) + N(1));
        // The difference is 1 with exponent 1 but comes out as 10 with exponent 0, which matters
        // because the two forms are not equal.
        Assert.Equal(N(10), N(100000001, 1) - N(100000000, 1));
        // 1000 is one unit of the larger number's last digit, so it still counts, and the order of
        // the operands does not matter.
        Assert.Equal(N(123456790, 3), N(1000) + N(123456789, 3));
        Assert.Equal(IntInfinity.Zero, N(123456789, 40) - N(123456789, 40));
        // The gap between the exponents is 2^31, one more than an int can hold; the tiny addend
        // must still vanish.
        Assert.Equal(N(5), N(5) + N(int.MaxValue, int.MinValue));
        Assert.Equal(s_positive, s_negative + N(1));
        Assert.Equal(s_negative, s_negative - N(1));
        Assert.Equal(IntInfinity.Zero, N(7) - s_positive);
        Assert.Equal(s_negative, -s_positive);
    }

    [Fact]
    public void Products_and_quotients()
    {
        Assert.Equal(N(100000000, 8), N(100000000) * N(100000000));
        // Exponents add up, and a product of no more than nine digits is left as it is.
        Assert.Equal(N(-998001, 2), N(-999, 1) * N(999, 1));
        // The square is 999999998000000001, of which 999999998 remains with exponent 9; the
        // division then takes the exponent away.
        Assert.Equal(N(999999998), N(999999999) * N(999999999) / N(1000000000));
        Assert.Equal(IntInfinity.Zero, N(0) * N(5, 30));
        Assert.Equal(N(3), N(7) / N(2));
        Assert.Equal(N(-3), N(-7) / N(2));
        // The quotient is filled up to nine digits again: 10^11 is 100000000 with exponent 3.
        Assert.Equal(N(100000000, 3), N(100000000, 4) / N(10));
        Assert.Equal(IntInfinity.Zero, N(5) / N(1, 1));
        Assert.Equal(s_positive, s_positive / N(3));
        Assert.Equal(IntInfinity.Zero, N(3) / s_positive);
        // Dividing by zero gives zero and does not throw.
        Assert.Equal(N(0), N(3) / N(0));
        Assert.Equal(N(1), N(7) % N(2));
        // The rest takes the sign of the dividend, whatever the sign of the divisor.
        Assert.Equal(N(-1), N(-7) % N(2));
        Assert.Equal(N(1), N(7) % N(-2));
    }

    [Fact]
    public void Operators_look_at_exponents_first_and_CompareTo_at_signs()
    {
        // Stored as -500000000 with exponent 1. The operators see 1 against 0 and rank it above 3;
        // Max and Min follow them. CompareTo sees the minus first and ranks it below, so the two
        // must not be exchanged for one another.
        IntInfinity low = (IntInfinity)(-5_000_000_000), three = N(3);
        Assert.True(low > three && low >= three && !(low < three));
        Assert.Equal(low, IntInfinity.Max(three, low));
        Assert.Equal(three, IntInfinity.Min(three, low));
        Assert.Equal(-1, low.CompareTo(three));
        Assert.Equal(1, three.CompareTo((object)-5_000_000_000L));
        // The same rule makes 10, written as 1 with exponent 1, greater than 999999999.
        Assert.True(N(1, 1) > N(999999999));
        Assert.Equal(N(1), IntInfinity.Clamp(N(5), N(3), N(1)));
    }

    [Fact]
    public void Equality_is_exact_and_over_all_number_kinds()
    {
        // Both are ten, but the stored pairs differ.
        Assert.False(N(10) == N(1, 1));
        foreach (object five in new object[] { 5, 5L, (Int128)5, (Int256)5, 5f, 5d, N(5) })
            Assert.True(N(5).Equals(five));
        // Text and null are refused with an exception instead of counting as unequal or smaller.
        Assert.Throws<FormatException>(() => N(5).Equals("5"));
        Assert.Throws<FormatException>(() => N(5).CompareTo(null));
    }

    [Fact]
    public void Conversions_back_keep_the_low_bits()
    {
        Assert.Equal(1_200, (int)N(12, 2));
        // 10^10 does not fit into an int; its low 32 bits are 1,410,065,408.
        Assert.Equal(unchecked((int)10_000_000_000L), (int)N(1, 10));
        // 10^32 is a multiple of 2^32, so its low 32 bits are all zero.
        Assert.Equal(0, (int)N(1, 32));
        Assert.Equal(0, (long)s_positive);
        Assert.Equal((Int128)12_000, (Int128)N(12, 3));
        Assert.Equal(Int256.Parse("-12" + new string('0', 60)), (Int256)N(-12, 60));
        Assert.Equal(1.2e4, (double)N(12, 3));
        Assert.Equal(double.PositiveInfinity, (double)s_negative);
        Assert.Equal(float.PositiveInfinity, (float)N(1, 39));
        // A zero mantissa must win over the huge power of ten; zero times infinity would be NaN.
        Assert.Equal(0d, (double)N(0, int.MaxValue));
        Assert.Equal(5, (int)N(5, -3));
    }

    /// <summary>
    /// The plus sign separates mantissa and exponent and does not add. Spaces around both parts are
    /// allowed, a missing exponent is 0, and text without a plus that is no number is read as zero.
    /// </summary>
    [Theory]
    [InlineData("12+3", 12, 3)]
    [InlineData("12+", 12, 0)]
    [InlineData(" -12 + -3 ", -12, -3)]
    [InlineData("1234567890", 123456789, 1)]
    [InlineData("abc", 0, 0)]
    [InlineData("Infinity", 0, 0)]
    public void Text_is_read_as_written(string text, int mantissa, int exponent) =>
        Assert.Equal(new(mantissa, exponent), IntInfinity.Parse(text));

    /// <summary>
    /// Once a plus sign is there, both sides are held to it: "+5" has no mantissa, and "5+x" no
    /// readable exponent.
    /// </summary>
    [Theory]
    [InlineData("x+1")]
    [InlineData("+5")]
    [InlineData("5+x")]
    public void Broken_text_fails(string text)
    {
        Assert.Throws<FormatException>(() => IntInfinity.Parse(text));
        Assert.False(IntInfinity.TryParse(text, out IntInfinity value));
        Assert.Equal(IntInfinity.Zero, value);
    }

    [Fact]
    public void Text_and_bytes()
    {
        Assert.Throws<OverflowException>(() => IntInfinity.Parse("1+99999999999"));
        // Parse turns "abc" into zero, but TryParse reports it as a failure.
        Assert.False(IntInfinity.TryParse("abc", out _));
        Assert.Equal("-5+2", N(-5, 2).ToString());
        Assert.Equal("2147483647+2147483647", s_positive.ToString());
        // The format applies to the mantissa alone; the exponent follows unformatted.
        Assert.Equal("1,234,567+9", N(1234567, 9).ToString("{0:N0}", null));
        Assert.Equal("Infinity", s_negative.ToString("{0}", null));
        // Mantissa first, then exponent, four bytes each with the lowest byte in front.
        Assert.Equal([0xFB, 0xFF, 0xFF, 0xFF, 2, 0, 0, 0], N(-5, 2).ToArray());
        Assert.Equal(N(-5, 2), IntInfinity.ParseArray(N(-5, 2).ToArray()));
        Assert.Throws<ArgumentException>(() => IntInfinity.ParseArray(new byte[7]));
    }
}
