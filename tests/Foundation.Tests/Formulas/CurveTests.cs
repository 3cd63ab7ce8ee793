/*
 * Checks DataCurve, which is read from a list holding a number kind followed by keys of level,
 * value and optional angles, and gives interpolated values between those keys. Most tests build
 * such a list with Trees, then compare values at chosen levels or the list the curve gives back.
 * The kind decides the type of the results, so expected values are cast before they are compared.
 */
namespace Brix.Tests;

public class CurveTests
{
    private static ListObject Line(int kind) => Trees.List(kind, Trees.List(1, 100), Trees.List(10, 1000), Trees.List(20, 3000));

    /// <summary>
    /// Level 4 gives 100 + 3 * 100 = 400 and level 15 gives 1000 + 5 * 200 = 2000. Level 0 already
    /// has the first value, -1 gives 0, and past the last key its value stays.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 100)]
    [InlineData(1, 100)]
    [InlineData(4, 400)]
    [InlineData(10, 1000)]
    [InlineData(15, 2000)]
    [InlineData(50, 3000)]
    public void Between_two_keys_the_value_follows_a_line(int level, long expected)
    {
        // Kinds 0 to 4 give long, Int128, Int256, IntInfinity and double.
        Assert.Equal(expected, new DataCurve(Line(0)).Value(level));
        Assert.Equal((Int128)expected, new DataCurve(Line(1)).Value(level));
        Assert.Equal((Int256)expected, new DataCurve(Line(2)).Value(level));
        Assert.Equal((IntInfinity)expected, new DataCurve(Line(3)).Value(level));
        Assert.Equal((double)expected, new DataCurve(Line(4)).Value(level));
    }

    [Fact]
    public void Whole_values_are_exact_and_cut_towards_zero()
    {
        var thirds = new DataCurve(Trees.List(0, Trees.List(0, 0), Trees.List(3, 10)));
        // The exact values at 1 and 2 are 3.33 and 6.67; rounding would make the second one 7.
        Assert.Equal([0L, 3L, 6L, 10L], thirds.Cast<object>());
        var wide = new DataCurve(Trees.List(0, Trees.List(0, 1L), Trees.List(2_000_000_000, long.MaxValue)));
        // Halfway is 1 + (long.MaxValue - 1) / 2. Multiplying the difference by a billion first
        // would overflow 64 bits.
        Assert.Equal(4611686018427387904L, wide.Long(1_000_000_000));
    }

    [Fact]
    public void Angles_ease_the_way_to_the_next_key()
    {
        var curve = new DataCurve(Trees.List(
            4, Trees.List(0, 0, 0f, 30f), Trees.List(10, 100), Trees.List(20, 0, 0f, 30f), Trees.List(30, 5)));
        Assert.Equal((15.50, 10.0), (Math.Round(curve.Keys[0].m0, 2), curve.Keys[0].m1));
        // A straight line would give 10 at level 1; leaving the first key at 30 degrees lifts it
        // to 14.46.
        Assert.Equal(14.46, curve.Double(1), 2);
        // The key at 20 is reached at angle 0, so this stretch is straight. Its outgoing 30
        // degrees affects the stretch behind it.
        Assert.Equal(50, curve.Double(15));
        Assert.Equal([0f, 30f], new[] { curve.Keys[2].InAngle, curve.Keys[2].OutAngle });
    }

    [Fact]
    public void A_curve_gives_back_the_list_it_was_read_from()
    {
        var curve = new DataCurve(Trees.List(0L, Trees.List(1L, 100L, 0.0, 30.0), Trees.List(10L, 1000L)));
        Assert.Equal("[0,[1,100L,0,30],[10,1000L]]", Trees.Show(curve.ToList()));

        curve.InsertKey(1);
        curve.InsertKey(0);
        curve.InsertKey(10);
        // The three calls leave three keys, two of them at level 1; the new one has the value 100
        // and no angles.
        Assert.Equal((3, 100L), (curve.Keys.Length, curve.Keys[1].Long));
        // Changing the kind converts the values of the keys, so 100L becomes 100.0 while levels
        // and angles stay.
        curve.Type = INumerics.Type.Double;
        Assert.Equal("[4,[1,100.0,0,30],[1,100.0],[10,1000.0]]", Trees.Show(curve.ToList()));
        Assert.Equal(1000.0, curve.Value(10));

        curve = new(Line(0));
        // A key inserted between two others takes the value already there, 2000, so the line keeps
        // its shape.
        curve.InsertKey(15);
        Assert.Equal("[0,[1,100L],[10,1000L],[15,2000L],[20,3000L]]", Trees.Show(curve.ToList()));
    }

    [Fact]
    public void A_curve_is_a_list_that_cannot_be_written()
    {
        var curve = new DataCurve(Line(0));
        // The list has an entry for each level from 0 to the last key, hence 20 + 1 = 21, and an
        // empty curve still counts 1.
        Assert.Equal((21, 300L, 1), (curve.Count, curve[3], new DataCurve().Count));
        Assert.Equal("지원하지 않습니다!!", Assert.Throws<NotImplementedException>(() => curve.Add(1)).Message);
    }

    [Fact]
    public void What_is_no_curve_says_why()
    {
        Assert.Equal("A curve needs its number kind: [0, [level, value], ...].",
            Assert.Throws<FormatException>(() => new DataCurve([])).Message);
        // The limits themselves are excluded, so exactly 45 is refused.
        Assert.Equal("The angle 45 of the curve key at 1 must lie between -45 and 45 degrees.",
            Assert.Throws<FormatException>(() =>
                new DataCurve(Trees.List(0, Trees.List(1, 1, 45.0), Trees.List(2, 1)))).Message);
        // long.MaxValue + 1 is 2^63, one more than kind 0 can hold; it is refused rather than
        // wrapped to a negative number.
        Assert.Equal("9223372036854775808 is beyond 64 bits.",
            Assert.Throws<OverflowException>(() =>
                new DataCurve(Trees.List(0, Trees.List(1, (Int256)long.MaxValue + (Int256)1)))).Message);
    }
}
