/*
 * Checks the vector helpers against values worked out by hand: quarter and free turns, angles and
 * directions, cuts with a plane, and lengths. Quarter turns and cuts are compared exactly, while
 * results that pass through trigonometry or a division go through Near, which allows for rounding.
 */
using System.Numerics;
using Brix;

namespace Framework.Tests.Utilities;

public class VectorTests
{
    /// <summary>
    /// One turn takes (x, y) to (y, -x). Counts wrap at four in both directions, so -1 equals three
    /// turns and 5 equals one.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 2, 1, 2)]
    [InlineData(1, 1, 2, 2, -1)]
    [InlineData(2, 1, 2, -1, -2)]
    [InlineData(-1, 1, 2, -2, 1)]
    [InlineData(5, 1, 2, 2, -1)]
    public void Quarter_turns_go_with_the_clock(int turns, int x, int y, int toX, int toY)
    {
        Assert.Equal(new Vector2Int(toX, toY), new Vector2Int(x, y).RotationClockwise(turns));
        Assert.Equal(new Vector2(toX, toY), new Vector2(x, y).RotationClockwise(turns));
        // A roll leaves Z alone and a yaw leaves Y alone, so the 7 must come through unchanged.
        Assert.Equal(new Vector3(toX, toY, 7), new Vector3(x, y, 7).RollClockwise(turns));
        Assert.Equal(new Vector3(toX, 7, toY), new Vector3(x, 7, y).YawClockwise(turns));
    }

    [Fact]
    public void Free_turns_agree_with_angles_and_directions()
    {
        const float quarter = MathF.PI / 2;
        // A positive roll takes X to Y, against the clock and so opposite to the quarter turns
        // above. Yaw takes Z to X, and pitch takes Z to -Y.
        Near(new(0, 1, 5), new Vector3(1, 0, 5).RotateRoll(quarter));
        Near(new(1, 0, 0), new Vector3(0, 0, 1).RotateYaw(quarter));
        Near(new(0, -1, 0), new Vector3(0, 0, 1).RotatePitch(quarter));
        Vector2 angles = new(.3f, 2);
        Vector2 back = angles.AngleToNormal().NormalToAngle();
        Assert.True(Vector2.Distance(angles, back) < 1e-5f, back.ToString());
    }

    [Theory]
    // the ends' heights; whether the stretch passes height 1, and the height of the answer
    [InlineData(0, 2, true, 1)]
    [InlineData(2, 0, true, 1)]
    [InlineData(2, 3, false, 2)]
    [InlineData(-1, 0, false, 0)]
    [InlineData(1, 3, false, 1)]
    public void A_stretch_passes_a_height_or_ends_near_it(float from, float to, bool passes, float at)
    {
        // Y and Z are equal at both ends, so the cuts with either plane must give the same point.
        // From 0 to 2 the height 1 is passed midway; from 2 to 3 it is missed and the nearer end,
        // 2, is the answer. A stretch from 1 to 3 only starts at the height, which does not count
        // as passing.
        Assert.Equal(passes, VectorExtention.CutPlaneY(new(0, from, from), new(0, to, to), 1, out Vector3 point));
        Assert.Equal(new Vector3(0, at, at), point);
        Assert.Equal(passes, VectorExtention.CutPlaneZ(new(0, from, from), new(0, to, to), 1, out point));
        Assert.Equal(new Vector3(0, at, at), point);
    }

    [Fact]
    public void Short_vectors_have_no_direction()
    {
        Assert.Equal(5, new Vector3(3, 0, 4).ToMagnitude(out Vector3 direction));
        Near(new(.6f, 0, .8f), direction);
        // The square of 1e-30 is too small for a float and becomes 0, so length and direction are
        // both zero instead of the result of a division by zero.
        Assert.Equal(0, new Vector3(1e-30f, 0, 0).ToMagnitude(out direction));
        Assert.Equal((Vector3.Zero, default(Plane)), (direction, Vector3.Zero.ToPlane()));
        Assert.Equal(new(2, 0, 0), new Vector3(2, 5, 0).GetIntersection((Vector3.Zero, Vector3.UnitX)));
        // The nearest point on the line would be at X = -2, behind the start of the ray, so the
        // start itself is returned.
        Assert.Equal(Vector3.Zero, new Vector3(-2, 5, 0).GetIntersection((Vector3.Zero, Vector3.UnitX)));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-5f, $"{actual} instead of {expected}");
}
