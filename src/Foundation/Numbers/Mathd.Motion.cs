/*
 * Computes steps between values: interpolation, wrapping, limited moves, damped following and the
 * crossing of lines. The angle versions replace the target by current plus DeltaAngle and then
 * work as the plain ones do, so their results may lie outside 0 to 360. Nothing is stored here;
 * SmoothDamp keeps its state in the caller's velocity, which has to be passed back on the next
 * step.
 */
namespace Brix;

// Ways from one value to another.
public static partial class Mathd
{
    public static double Lerp(double a, double b, double t) => a + (b - a) * Clamp01(t);
    /// <summary>
    /// From 350 to 10 at t = 0.5 this gives 360, not 180.
    /// </summary>
    public static double LerpAngle(double a, double b, double t) => a + DeltaAngle(a, b) * Clamp01(t);

    /// <summary>The shorter way from one angle to another, in degrees.</summary>
    public static double DeltaAngle(double current, double target)
    {
        // From 350 to 10 the difference -340 wraps to 20. From 10 to 350 it is 340, which becomes
        // -20 below; exactly 180 stays positive.
        double way = Repeat(target - current, 360);
        return way > 180 ? way - 360 : way;
    }

    /// <summary>
    /// Floor, unlike the % operator, brings negative values into the range too: Repeat(-30, 360) is
    /// 330. A length of zero gives NaN.
    /// </summary>
    public static double Repeat(double t, double length) => t - Math.Floor(t / length) * length;
    /// <summary>
    /// Rises to length and falls again over a period of twice the length: PingPong(7, 5) is 5 - |7
    /// - 5| = 3.
    /// </summary>
    public static double PingPong(double t, double length) => length - Math.Abs(Repeat(t, length * 2) - length);

    /// <summary>Where v lies between a and b, from 0 to 1; 0 when the two are equal.</summary>
    public static double InverseLerp(double a, double b, double v) => a == b ? 0 : Clamp01((v - a) / (b - a));

    /// <summary>
    /// Within reach the target itself is returned, so the move ends exactly there. A negative
    /// maxDelta moves away from it.
    /// </summary>
    public static double MoveTowards(double current, double target, double maxDelta) =>
        Math.Abs(target - current) <= maxDelta ? target : current + Sign(target - current) * maxDelta;

    public static double MoveTowardsAngle(double current, double target, double maxDelta) =>
        MoveTowards(current, current + DeltaAngle(current, target), maxDelta);

    public static double SmoothStep(double from, double to, double t)
    {
        t = Clamp01(t);
        // The curve is flat at both ends; t = 0.25 gives a share of 0.15625 for the end value.
        double s = (3 - 2 * t) * t * t;
        return s * to + (1 - s) * from;
    }

    public static double SmoothDamp(
        double current, double target, ref double velocity, double smoothTime, double maxSpeed = Infinity) =>
        SmoothDamp(current, target, ref velocity, smoothTime, maxSpeed, FrameTime.Delta);

    /// <summary>Follows the target like a damped spring that never shoots past it.</summary>
    public static double SmoothDamp(
        double current, double target, ref double velocity, double smoothTime, double maxSpeed, double deltaTime)
    {
        // Keeps the division below finite when the smoothing time is zero or negative.
        smoothTime = Max(.0001, smoothTime);
        double omega = 2 / smoothTime;
        double decay = SpringDecay(omega * deltaTime);
        double change = Clamp(current - target, -maxSpeed * smoothTime, maxSpeed * smoothTime);
        double rest = (velocity + omega * change) * deltaTime;
        double output = current - change + (change + rest) * decay;
        // Reads as (target > current) == (output > target): going from 0 to 10, an output of 10.2
        // makes both true and snaps to 10. Clearing the velocity keeps the next step from carrying
        // on past the target.
        if (target - current > 0 == output > target)
        {
            velocity = 0;
            return target;
        }
        velocity = (velocity - omega * rest) * decay;
        return output;
    }

    public static double SmoothDampAngle(
        double current, double target, ref double velocity, double smoothTime, double maxSpeed = Infinity) =>
        SmoothDampAngle(current, target, ref velocity, smoothTime, maxSpeed, FrameTime.Delta);

    public static double SmoothDampAngle(
        double current, double target, ref double velocity, double smoothTime, double maxSpeed, double deltaTime) =>
        SmoothDamp(current, current + DeltaAngle(current, target), ref velocity, smoothTime, maxSpeed, deltaTime);

    /// <summary>Close to exp(-x); the coefficients are floats.</summary>
    internal static double SpringDecay(double x) =>
        1 / (1 + x + .479999989271164 * x * x + .234999999403954 * x * x * x);

    /// <summary>Where the lines p1-p2 and p3-p4 cross; false when they are parallel.</summary>
    public static bool LineIntersection(Vector2d p1, Vector2d p2, Vector2d p3, Vector2d p4, out Vector2d result) =>
        Cross(p1, p2, p3, p4, out result, out _, out _);

    /// <summary>
    /// As <see cref="LineIntersection"/>, but only true when the crossing lies within both stretches.
    /// </summary>
    public static bool LineSegmentIntersection(
        Vector2d p1, Vector2d p2, Vector2d p3, Vector2d p4, out Vector2d result) =>
        Cross(p1, p2, p3, p4, out result, out double u, out double v) && u is >= 0 and <= 1 && v is >= 0 and <= 1;

    private static bool Cross(
        Vector2d p1, Vector2d p2, Vector2d p3, Vector2d p4, out Vector2d result, out double u, out double v)
    {
        // Solves p1 + u * a = p3 + v * b by cross products. For (0,0)-(2,2) and (0,2)-(2,0) the
        // area is -8, u and v are both 0.5, and the crossing is (1,1).
        Vector2d a = p2 - p1, b = p4 - p3, gap = p3 - p1;
        double area = a.x * b.y - a.y * b.x;
        result = default;
        u = 0;
        v = 0;
        // Zero for parallel lines and also when two points of a pair coincide; the out values are
        // then already set to zero.
        if (area == 0) return false;
        u = (gap.x * b.y - gap.y * b.x) / area;
        v = (a.y * gap.x - a.x * gap.y) / area;
        result = p1 + u * a;
        return true;
    }
}
