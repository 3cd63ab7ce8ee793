/*
 * Pins the results of the double-precision maths helpers: scalar functions, plane and space
 * vectors, the turning of single-precision vectors, and number ranges. The tests share no state
 * and can run in any order; Near is their common helper for comparing turned vectors. Expected
 * values are exact where the arithmetic comes out even, and are compared to a number of places, or
 * by the tolerant == of the vectors, where roots, sines or many small steps leave rounding errors.
 */
using System.Numerics;

namespace Brix.Tests;

public class MathdTests
{
    [Fact]
    public void Scalars()
    {
        // Halves go to the even neighbour, so 2.5 gives 2 and -2.5 gives -2, while 2.6 simply goes
        // up.
        Assert.Equal([2, -2, 3], new[] { 2.5, -2.5, 2.6 }.Select(Mathd.Round));
        Assert.Equal(0, Mathd.RoundToInt(.5));
        // Zero counts as positive here, whereas Math.Sign would return 0.
        Assert.Equal(1, Mathd.Sign(0));
        Assert.Equal(0, Mathd.Min(Array.Empty<double>()));
        Assert.Equal(-3, Mathd.Min([2, -3, 1.5]));
        // The bounds may run downwards: (2.5 - 10) / (0 - 10) = .75.
        Assert.Equal(.75, Mathd.InverseLerp(10, 0, 2.5));
        // Ratios are clamped: 11 would give -0.1 and -1 would give 1.1. Equal bounds yield 0
        // instead of a division by zero.
        Assert.Equal([0, 1, 0],
            new[] { Mathd.InverseLerp(10, 0, 11), Mathd.InverseLerp(10, 0, -1), Mathd.InverseLerp(3, 3, 5) });
        Assert.True(Mathd.Approximately(1, 1 + 1e-7)
            && Mathd.Approximately(0, 1e-44) && !Mathd.Approximately(0, 1e-40));
        // From 10 to 350 is 340 upwards, so the shorter way round is -20.
        Assert.Equal(-20, Mathd.DeltaAngle(10, 350));
        // A negative step moves away from the target: 350 lies 15 below 5, so the angle rises by
        // 5.
        Assert.Equal(10, Mathd.MoveTowardsAngle(5, 350, -5));
        // 5 runs up to 3 and then 2 back down, which leaves 1.
        Assert.Equal(1, Mathd.PingPong(5, 3));
        // The curve works on the size and puts the sign back: (4 / 16) ^ .5 * 16 = 8, hence -8,
        // and half of it is -4. A size above 16 is returned unchanged, as the next line shows.
        Assert.Equal(-4, Mathd.Gamma(-4, 16, .5) / 2);
        Assert.Equal(17, Mathd.Gamma(17, 16, .5));
        // 3t² - 2t³ at .25 is .1875 - .03125.
        Assert.Equal(.15625, Mathd.SmoothStep(0, 1, .25));
    }

    [Fact]
    public void Damped_motion_reaches_its_target_and_stops_there()
    {
        double velocity = 0, place = 0, before = -1;
        Vector3d velocity3 = default, place3 = default;
        for (int i = 0; i < 300; i++)
        {
            // The place may neither fall back nor pass the target. Starting before at -1 lets the
            // first round through.
            Assert.InRange(place, before, 10);
            before = place;
            place = Mathd.SmoothDamp(place, 10, ref velocity, .3, 20, 1 / 60.0);
            // The vector form must follow the scalar one along x. Each keeps its own velocity,
            // which the ref argument carries from step to step.
            place3 = Vector3d.SmoothDamp(place3, new(10d, 0, 0), ref velocity3, .3, 20, 1 / 60.0);
            Assert.Equal(place, place3.x, 9);
            // The speed limit of 20 per second allows a third of a unit in one step; 1e-9 absorbs
            // rounding.
            Assert.True(place - before <= 20 / 60.0 + 1e-9);
        }
        Assert.Equal(10, place, 6);
        // Shot past within one long step: it stops on the target.
        velocity = 100;
        Assert.Equal(10, Mathd.SmoothDamp(9.99, 10, ref velocity, .3, 1000, .02));
        Assert.Equal(0, velocity);
    }

    [Fact]
    public void Lines_cross()
    {
        Assert.True(Mathd.LineIntersection(new(0, 0), new(1, 1), new(0, 4), new(4, 0), out Vector2d at));
        Assert.Equal(new Vector2d(2, 2), at);
        // The lines meet at (2, 2), beyond the first segment's end at (1, 1). With that end moved
        // to (2, 2), touching it counts as crossing.
        Assert.False(Mathd.LineSegmentIntersection(new(0, 0), new(1, 1), new(0, 4), new(4, 0), out _));
        Assert.True(Mathd.LineSegmentIntersection(new(0, 0), new(2, 2), new(0, 4), new(4, 0), out _));
        Assert.False(Mathd.LineIntersection(new(0, 0), new(1, 1), new(5, 0), new(6, 1), out _));
    }

    [Fact]
    public void Plane_vectors()
    {
        Vector2d v = new(3, 4);
        Assert.Equal(.6, v.normalized.x, 15);
        Assert.Equal(Vector2d.zero, new Vector2d(5e-6, 0).normalized);
        Assert.Equal(5, v.ToMagnitude(out _));
        // The == operator tolerates small differences and Equals does not. Results of sines and
        // cosines are therefore checked with == inside Assert.True, since Assert.Equal would
        // demand exact equality.
        Assert.True(v == new Vector2d(3.000001, 4) && !v.Equals(new Vector2d(3.000001, 4)));
        Assert.True(new Vector2d(1, 0).Rotate(Math.PI / 2) == Vector2d.up);
        Assert.Equal("not implemented", v.ToString());
        Assert.Equal("Invalid Vector2d index!", Assert.Throws<IndexOutOfRangeException>(() => v[2]).Message);
    }

    [Fact]
    public void Space_vectors()
    {
        Vector3d x = Vector3d.right, y = Vector3d.up;
        Assert.Equal(Vector3d.forward, Vector3d.Cross(x, y));
        Assert.Equal(Math.PI / 2, Vector3d.AngleBetween(x, y), 15);
        // The part of (1, 1, 0) along x is removed, which leaves y.
        Assert.Equal(y, Vector3d.Exclude(x, x + y));
        Assert.True(Vector3d.RotateYaw(x, Math.PI / 2) == Vector3d.back);
        Assert.True(Vector3d.RotateRoll(x, Math.PI / 2) == y);
        Assert.True(Vector3d.RotatePitch(y, Math.PI / 2) == Vector3d.forward);
        Assert.Equal("(1, 0.5, -2)", new Vector3d(1d, .5, -2).ToString());
        Assert.Equal("Invalid index!", Assert.Throws<IndexOutOfRangeException>(() => x[3]).Message);
    }

    [Fact]
    public void Turning_vectors()
    {
        float half = MathF.Sqrt(.5f);
        // Direction and length are blended apart: 45 degrees, and a length of 2, halfway between 1
        // and 3.
        Near(new Vector3(half, half, 0) * 2, VectorMath.Slerp(Vector3.UnitX, Vector3.UnitY * 3, .5f));
        // Both limits bite: the turn stops at 45 of 90 degrees, and the length grows by .5 from 1,
        // not to 3.
        Near(new Vector3(half, half, 0) * 1.5f,
            VectorMath.RotateTowards(Vector3.UnitX, Vector3.UnitY * 3, MathF.PI / 4, .5f));
        Near(Vector3.UnitY, VectorMath.RotateTowards(Vector3.UnitX, Vector3.UnitY, 9, 0));
        // Opposite vectors leave the plane of the turn open, so the test asks just for a right
        // angle to the start.
        Assert.Equal(0, Vector3.Dot(Vector3.UnitX, VectorMath.Slerp(Vector3.UnitX, -Vector3.UnitX, .5f)), 5);

        Vector3d normal = new(2d, 0, 0), tangent = new(1d, 3, 0), binormal = new(0d, 0, -1);
        // The tangent (1, 3, 0) loses its part along the normal and becomes (0, 1, 0); the
        // binormal is already at right angles and keeps its direction.
        Vector3d.OrthoNormalize(ref normal, ref tangent, ref binormal);
        Assert.True(normal == Vector3d.right && tangent == Vector3d.up && binormal == Vector3d.back);
    }

    private static void Near(Vector3 expected, Vector3 actual) => Assert.Equal(0, (expected - actual).Length(), 5);

    [Fact]
    public void Ranges()
    {
        RangeFloat range = new(2, 6);
        Assert.Equal(6, range.Lerp(1.5f));
        // Plain interpolation would compute infinity minus infinity here and give NaN.
        Assert.Equal(float.PositiveInfinity, new RangeFloat(float.PositiveInfinity, 0).Lerp(.5f));
        // The ranges lie .05 apart, within the margin of .1; the gap of .2 below is too wide.
        Assert.True(new RangeFloat(0, 1).IsIn(new RangeFloat(1.05f, 2), .1f));
        Assert.False(new RangeFloat(0, 1).IsIn(new RangeFloat(1.2f, 2), .1f));
        Assert.True(new RangeFloat(0, 1).IsIn(new RangeFloat(-1, 2), 0));
        Assert.Equal(.25f, range.ClampRatio(3));
        Assert.InRange(range.RandomRange, 2, 6);
        range.Range = 1;
        Assert.Equal(new(2, 3), range);

        // Here the second argument is a length, so the range runs from 1 to 3, while RangeFloat
        // takes its end.
        RangeDouble time = new(1, 2);
        Assert.True(time.IsContains(3) && !time.IsContains(3.0000001));
        time.end = 2;
        Assert.Equal(RangeDouble.Range(1, 2), time);
    }
}
