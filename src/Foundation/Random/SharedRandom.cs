using System.Numerics;

namespace Brix;

/// <summary>
/// The one source of chance for looks and formulas: what draws from it need not be repeated on the server.
/// Whoever wants a run to repeat, such as a test, seeds it. Main thread only.
/// </summary>
public static class SharedRandom
{
    private const int Steps = 1 << 24;

    private static SeededRandom s_random = new(Random.Shared.Next());

    public static void Seed(int seed) => s_random = new(seed);

    /// <summary>A float from 0 to 1, both included.</summary>
    public static float Value => s_random.Next(0, Steps + 1) / (float)Steps;

    /// <summary>A float from min to max, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>A whole number from min up to, but not, max; min when the two are equal.</summary>
    public static int Range(int min, int max) => s_random.Next(min, max);

    /// <summary>An index into n things.</summary>
    public static int Index(int n) => s_random.Next(0, n);

    /// <summary>A point evenly spread over the disc of radius 1.</summary>
    public static Vector2 InsideUnitCircle
    {
        get
        {
            Vector2 point;
            do point = new(Range(-1f, 1f), Range(-1f, 1f)); while (point.LengthSquared() > 1);
            return point;
        }
    }

    /// <summary>A point evenly spread over the ball of radius 1.</summary>
    public static Vector3 InsideUnitSphere
    {
        get
        {
            Vector3 point;
            do point = new(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f)); while (point.LengthSquared() > 1);
            return point;
        }
    }
}
