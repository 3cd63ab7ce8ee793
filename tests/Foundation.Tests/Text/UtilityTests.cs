/*
 * Pins number parsing and writing, path joining and colour matrices of the Utility class. Untyped
 * parsing chooses between whole and real numbers by the text, typed parsing returns the caller's
 * default on failure, and the colour tests multiply a matrix by a colour through Apply. The tests
 * keep no state between them.
 */
using System.Numerics;
using Brix.Core;

namespace Brix.Tests;

public class UtilityTests
{
    /// <summary>
    /// Columns are the text, the result of TryParseNumber and that of ParseNumber. Types count too,
    /// as a boxed 12L does not equal a boxed 12d. Failure gives null or a zero, and that zero is
    /// real if the text looks real: the e in hello makes it 0d, while abc gives 0L.
    /// </summary>
    public static TheoryData<string, IComparable?, IComparable> Numbers => new()
    {
        { "12", 12L, 12L },
        { " -12 ", -12L, -12L },
        { "12.0", 12d, 12d },
        { "1e3", 1000d, 1000d },
        { "1E3", 1000d, 1000d },
        { "Infinity", double.PositiveInfinity, double.PositiveInfinity },
        { "-Infinity", null, 0L },
        { "abc", null, 0L },
        { "hello", null, 0d },
        { "99999999999999999999", null, 0L },
        { "", null, 0L },
    };

    [Theory, MemberData(nameof(Numbers))]
    public void Text_is_whole_or_real_by_its_letters(string text, IComparable? tried, IComparable parsed)
    {
        Assert.Equal(tried, Utility.TryParseNumber(text));
        Assert.Equal(parsed, Utility.ParseNumber(text));
    }

    /// <summary>
    /// Comparing bits catches what == would hide, such as the lost sign of -0.0, and shows an error
    /// in the last binary place.
    /// </summary>
    [Theory]
    [InlineData("-0.0")]
    [InlineData("-.5")]
    [InlineData("5.")]
    [InlineData("0.1")]
    [InlineData("0.30000000000001")]
    [InlineData("99999999999999.9")]
    [InlineData("0.000000000000009")]
    [InlineData("1234567.123456789")]
    public void Plain_decimals_read_as_the_platform_reads_them(string text) =>
        Assert.Equal(BitConverter.DoubleToInt64Bits(double.Parse(text)),
            BitConverter.DoubleToInt64Bits((double)Utility.TryParseNumber(text)!));

    /// <summary>
    /// The last case has full-width digits, which are not accepted as digits.
    /// </summary>
    [Theory]
    [InlineData(".")]
    [InlineData("-")]
    [InlineData("-.")]
    [InlineData("1.2.3")]
    [InlineData("１２")]
    public void Signs_without_digits_are_no_number(string text) => Assert.Null(Utility.TryParseNumber(text));

    [Fact]
    public void Typed_parsing_gives_the_default_on_failure()
    {
        Assert.Equal(1000.5f, Utility.TryParse("1,000.5", 0f));
        Assert.Equal(-5f, Utility.TryParse("(5)", 0f));
        // A whole type refuses a decimal point and an unsigned one a minus sign, so both return
        // the default of 7.
        Assert.Equal(7, Utility.TryParse("5.0", 7));
        Assert.Equal(7u, Utility.TryParse("-1", 7u));
        Assert.Equal(7L, Utility.TryParse(null, 7L));
        Assert.Equal((Int128)(-5), Utility.TryParse(" -5 ", (Int128)7));
        Assert.Equal((Int256)7, Utility.TryParse(" -5 ", (Int256)7));
        // The text holds the number and its power of ten, joined by a plus sign.
        Assert.Equal(new IntInfinity(5, 3), Utility.TryParse("5+3", IntInfinity.Zero));
        Assert.True(Utility.TryParse(" TRUE ", false));
        // The text 1 is no truth value; the true seen here is the default coming back.
        Assert.True(Utility.TryParse("1", true));
    }

    [Fact]
    public void Real_numbers_are_written_as_such()
    {
        // A whole value gains .0 so that it reads back as real; exponents and infinity stay as
        // they are.
        Assert.Equal(["3.0", "0.5", "-0.0", "1E+20", "Infinity"],
            new[] { 3f, .5f, -0f, 1e20f, float.PositiveInfinity }.Select(Utility.ToStringForceDot));
        Assert.Equal("0.1", Utility.ToStringForceDot(.1));
    }

    [Fact]
    public void Paths()
    {
        // An empty first part adds no separator, but an empty later one does, hence the double
        // slash below.
        Assert.Equal("a/b", Utility.PathCombine("", "a", "b"));
        Assert.Equal("a//b", Utility.PathCombine("a", "", "b"));
        Assert.Equal("", Utility.PathCombine(null));
        Assert.Equal("", Utility.KeysToPath([]));
        // An array holding one empty string counts as empty, like null and an array without
        // entries.
        Assert.Equal([true, true, true, false],
            new string[]?[] { null, [], [""], ["x"] }.Select(Utility.IsNullOfEmpty));
        // The name ends at its first dot, so both extensions go; the dot in the folder name does
        // not matter.
        Assert.Equal("Item", Utility.PathToName("a/b.c/Item.csv.bytes"));
    }

    [Fact]
    public void Colour_matrices_act_on_a_column()
    {
        Assert.Equal(Matrix4x4.Identity, Utility.ColorAdjMatrix(Color.White, 0, 1, 1));

        // Without saturation every channel gets the same grey, and .3086 is the share red has in
        // it.
        Vector4 red = Apply(Utility.SaturationMatrix(0), new(1, 0, 0, 1));
        Assert.Equal(new Vector4(.3086f, .3086f, .3086f, 1), red);
        // Grey 0.5 stays under contrast, is tinted, then lightened.
        Vector4 tinted = Apply(Utility.ColorAdjMatrix(new(1, .5f, 0), .25f, 2, 1), new(.5f, .5f, .5f, 1));
        // Red is .5 * 1 + .25, green .5 * .5 + .25 and blue 0 + .25. Lightening before the tint
        // would give green .375, so the order matters.
        Assert.Equal(new Vector4(.75f, .5f, .25f, 1), tinted);
    }

    /// <summary>
    /// Vector4.Transform treats the vector as a row, whereas these matrices expect a column, so the
    /// matrix is transposed first.
    /// </summary>
    private static Vector4 Apply(Matrix4x4 matrix, Vector4 column) =>
        Vector4.Transform(column, Matrix4x4.Transpose(matrix));
}
