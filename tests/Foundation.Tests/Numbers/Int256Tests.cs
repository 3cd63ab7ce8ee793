/*
 * Compares Int256 with BigInteger on random numbers of many sizes, then fixes its stored forms,
 * conversions, limits and text. BigInteger does not overflow, so Wrapped first folds its results
 * into the signed range of 256 bits. Big converts by way of decimal text, which means that
 * ToString is tested along with the arithmetic.
 */
using System.Globalization;
using System.Numerics;

namespace Brix.Tests;

public class Int256Tests
{
    private static readonly BigInteger s_modulus = BigInteger.One << 256;

    private static BigInteger Big(Int256 v) => BigInteger.Parse(v.ToString(), CultureInfo.InvariantCulture);

    /// <summary>
    /// Folds a number as two's complement does: 2^255, one above the largest value, becomes 2^255 -
    /// 2^256 = -2^255.
    /// </summary>
    private static BigInteger Wrapped(BigInteger v)
    {
        // The remainder of a BigInteger takes the sign of the dividend; adding the modulus makes
        // it positive before the second remainder.
        BigInteger low = ((v % s_modulus) + s_modulus) % s_modulus;
        return low >> 255 == 0 ? low : low - s_modulus;
    }

    [Fact]
    public void Arithmetic_agrees_with_unbounded_integers()
    {
        // A fixed seed repeats the same numbers, so a failure can be reproduced.
        Random random = new(1);
        for (int i = 0; i < 2000; i++)
        {
            Int256 a = Any(random), b = Any(random);
            BigInteger x = Big(a), y = Big(b);
            Assert.Equal(Wrapped(x + y), Big(a + b));
            Assert.Equal(Wrapped(x - y), Big(a - b));
            Assert.Equal(Wrapped(x * y), Big(a * b));
            Assert.Equal(x.CompareTo(y), a.CompareTo(b));
            Assert.Equal(a, Int256.ParseArray(a.ToArray()));
            Assert.Equal(a, Int256.ParseBase64(a.ToBase64()));
            Assert.Equal((double)decimal.MaxValue, (double)(Int256)(double)decimal.MaxValue);
            if (y == 0) continue;
            // A quotient can leave the range, as the smallest value divided by -1 does; a
            // remainder cannot and needs no folding.
            Assert.Equal(Wrapped(x / y), Big(a / b));
            Assert.Equal(x % y, Big(a % b));
        }
    }

    // All sizes, so that every way to divide is taken.
    private static Int256 Any(Random random)
    {
        byte[] bytes = new byte[32];
        random.NextBytes(bytes);
        Int256 v = Int256.ParseArray(bytes);
        // Each division takes off about 31 bits, so eight of them leave only a few of the 256.
        for (int i = random.Next(9); i > 0; i--) v /= int.MaxValue;
        return v;
    }

    [Fact]
    public void Stored_forms_put_the_high_word_first()
    {
        // The high word stands first, but the bytes within a word run from low to high: the 1 is
        // byte 24 of 32.
        Assert.Equal("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAQAAAAAAAAA=", ((Int256)1).ToBase64());
        Assert.All(((Int256)(-1)).ToArray(), b => Assert.Equal(0xFF, b));
        Assert.Throws<ArgumentException>(() => Int256.ParseArray(new byte[31]));
        Assert.Throws<FormatException>(() => Int256.ParseBase64("?"));

        // Int128 differs: its lowest byte stands first of all.
        Assert.Equal("AQAAAAAAAAAAAAAAAAAAAA==", Int128.One.ToBase64());
        Assert.All(Int128.NegativeOne.ToArray(), b => Assert.Equal(0xFF, b));
        Assert.Equal(Int128.MinValue, Int128.ParseArray(Int128.MinValue.ToArray()));
        Assert.Equal(UInt128.MaxValue, UInt128.ParseBase64(UInt128.MaxValue.ToBase64()));
        // "AAAA" is valid Base64 but holds only three bytes, hence another exception than for "?".
        Assert.Throws<ArgumentException>(() => Int128.ParseBase64("AAAA"));
    }

    [Fact]
    public void Conversions()
    {
        Assert.Equal((Int128)(-5), (Int128)(Int256)(-5));
        Assert.Equal(Int128.MinValue, (Int128)(Int256)Int128.MinValue);
        Assert.Equal(long.MinValue, (long)(Int256)long.MinValue);
        // Narrowing to int or long throws instead of dropping bits, while real numbers are cut
        // towards zero and stop at the limits.
        Assert.Throws<OverflowException>(() => (int)(Int256)3_000_000_000);
        Assert.Throws<OverflowException>(() => (long)Int256.MaxValue);
        Assert.Equal((Int256)(-2), (Int256)(-2.9));
        Assert.Equal(Int256.MinValue, (Int256)double.NegativeInfinity);
        Assert.Equal(Int256.Zero, (Int256)double.NaN);
        // One above a tie must round up, half a million digits below or not.
        Int256 tie = ((Int256)((1L << 53) + 1)) * (Int256)Math.ScaleB(1, 190);
        // 2^53 + 1 needs 54 bits, one more than a double has, and lies midway between 2^53 and
        // 2^53 + 2. The tie goes to the even 2^53; a single unit more must tip it upwards, however
        // far below it stands.
        Assert.Equal(Math.ScaleB(1L << 53, 190), (double)tie);
        Assert.Equal(Math.ScaleB((1L << 53) + 2, 190), (double)(tie + 1));
        Assert.Equal(-Math.ScaleB((1L << 53) + 2, 190), (double)(-tie - 1));
        Assert.Equal(1.5e20f, (float)Int256.Parse("150000000000000000000"));
    }

    [Fact]
    public void Limits()
    {
        // The two are each other's negatives. The outermost values of a two's complement range
        // would add up to -1.
        Assert.Equal(Int256.Zero, Int256.GetMinValue() + Int256.GetMaxValue());
        Assert.Equal((Int256)5, Int256.Clamp(9, 1, 5));
        // With reversed limits, 0 lies below the first one and becomes 5.
        Assert.Equal((Int256)5, Int256.Clamp(0, 5, 1));
        Assert.Throws<DivideByZeroException>(() => Int256.MaxValue / 0);
    }

    [Theory]
    [InlineData("-12", "-12")]
    [InlineData("0x1F", "31")]
    [InlineData("Xff", "255")]
    [InlineData("000", "0")]
    [InlineData("57896044618658097711785492504343953926634992332820282019728792003956564819967",
        "57896044618658097711785492504343953926634992332820282019728792003956564819967")]
    [InlineData("57896044618658097711785492504343953926634992332820282019728792003956564819968", null)]
    [InlineData("+5", null)]
    [InlineData(" 5", null)]
    [InlineData("-", null)]
    [InlineData("0x", null)]
    [InlineData("-0x5", null)]
    [InlineData("", null)]
    [InlineData("1e5", null)]
    public void Text(string text, string? expected)
    {
        // Hexadecimal text starts with "0x" or "X" and takes no minus; plus signs, spaces and
        // exponents are refused. The long number is 2^255 - 1, the largest value, and one more
        // fails.
        Assert.Equal(expected != null, Int256.TryParse(text, out Int256 value));
        // A failed attempt leaves zero in the out value.
        Assert.Equal(expected ?? "0", value.ToString());
        if (expected == null) Assert.Throws<FormatException>(() => Int256.Parse(text));
    }
}
