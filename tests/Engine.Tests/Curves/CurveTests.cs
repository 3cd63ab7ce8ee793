using Brix;

namespace Engine.Tests.Curves;

public class CurveTests
{
    [Theory]
    [InlineData(-1, 2)]
    [InlineData(0, 2)]
    [InlineData(1, 3.5)]    // halfway: (2 + 4) / 2 + 2 * (1 - -1) / 8
    [InlineData(2, 4)]
    [InlineData(3, 1)]
    [InlineData(9, 1)]
    public void Curve_follows_its_slopes_and_stands_still_outside(float time, float expected)
    {
        Curve curve = new(new(0, 2, 0, 1), new(2, 4, -1, 0), new(3, 1));
        Assert.Equal(expected, curve.At(time), 5);
    }

    [Fact]
    public void Line_is_straight_and_keys_must_rise()
    {
        Assert.Equal(.3f, Curve.Line.At(.3f), 6);
        Assert.Equal(0, new Curve().At(1));
        Assert.Throws<ArgumentException>(() => new Curve(new(1, 0), new(1, 2)));
    }

    [Fact]
    public void Gradient_mixes_between_its_colours()
    {
        Gradient gradient = new((.25f, Color.Black), (.75f, Color.White), (.75f, new(1, 0, 0)), (1, Color.Black));
        Assert.Equal([Color.Black, new(.5f, .5f, .5f), new(1, 0, 0), new(.5f, 0, 0)],
            new[] { 0, .5f, .75f, .875f }.Select(gradient.At));
    }

    [Fact]
    public void Easings_run_from_0_to_1_and_meet_their_curve()
    {
        foreach (string name in (string[])["linear", "in", "out", "inOut", "back"])
        {
            Assert.True(Easing.TryGet(name, out Easing easing));
            Assert.Equal((0, 1), (easing.At(0), easing.At(1)));
            for (float s = .01f; s < 1; s += .01f)
            {
                float Bezier(float a, float b) => 3 * s * (1 - s) * (1 - s) * a + 3 * s * s * (1 - s) * b + s * s * s;
                Assert.Equal(Bezier(easing.Y1, easing.Y2), easing.At(Bezier(easing.X1, easing.X2)), .0001f);
            }
        }
        Assert.False(Easing.TryGet("bounce", out _));
        Assert.True(Easing.Back.At(.7f) > 1);
    }
}
