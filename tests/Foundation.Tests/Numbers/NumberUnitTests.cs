/*
 * Pins the short form of numbers: up to six leading digits, cut and not rounded, and a unit that
 * counts the decimal digits dropped. The table feeds many numeric types through FromNumeric, and
 * the second test covers order, equality and formatting of the stored parts.
 */
namespace Brix.Tests;

public class NumberUnitTests
{
    /// <summary>
    /// One dropped digit is A and four are D, so 2147483647 becomes 214748D. Past the letters the
    /// count is written as e71, and it stops at 255. Text, truth values, null and NaN give 0.
    /// </summary>
    public static TheoryData<IComparable?, string> Texts => new()
    {
        { 999999, "999999" },
        { 1000000, "100000A" },
        { -1000000, "-100000A" },
        { int.MaxValue, "214748D" },
        { int.MinValue, "-214748D" },
        { long.MaxValue, "922337M" },
        { (Int128)long.MaxValue * 10, "922337N" },
        { (Int256)long.MinValue * 10, "-922337N" },
        { Int256.MaxValue, "578960e71" },
        { new IntInfinity(123456789, 20), "123456W" },
        { new IntInfinity(12, 400), "12e255" },
        { new IntInfinity(1234, -2), "12" },
        { 1234567f, "123456A" },
        { -12345678.9, "-123456B" },
        { .75, "0" },
        { double.NaN, "0" },
        { double.MaxValue, "179769e255" },
        { "5", "0" },
        { true, "0" },
        { null, "0" },
        { 4_000_000_000u, "400000D" },
    };

    [Theory, MemberData(nameof(Texts))]
    public void Six_digits_and_a_letter(IComparable? value, string text) =>
        Assert.Equal(text, NumberUnit.FromNumeric(value).ToString());

    [Fact]
    public void Units_order_before_numbers()
    {
        NumberUnit low = (NumberUnit)(-5), high = (NumberUnit)3;
        low.Unit = 1;
        // The unit is compared first, so -5 with unit 1 ranks above 3 without one, whatever the
        // signs.
        Assert.True(low > high && low >= high && high < low);
        Assert.Equal(-5, low.Number);
        Assert.Equal("A", low.UnitString);
        Assert.Equal(low, new NumberUnit(low.V));
        // One with unit 1 is worth ten as well, but equality compares the stored parts, not the
        // worth.
        Assert.False((NumberUnit)10 == new NumberUnit(1 << 8 | 1));
        Assert.Equal("429,496D",
            ((NumberUnit)uint.MaxValue).ToString("N0", System.Globalization.CultureInfo.InvariantCulture));
    }
}
