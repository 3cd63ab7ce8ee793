using System.Numerics;

namespace Brix;

/// <summary>
/// The chance that formulas, ranges and effects draw from. Whoever runs the frames may seed it, or put a generator
/// here; game rules that must come out alike on device and server bring their own <see cref="SeededRandom"/>.
/// </summary>
public static class SharedRandom
{
    private const int Steps = 1 << 24;

    public static Random Generator { get; set; } = new();

    /// <summary>
    /// For what is only shown, frame by frame: drawing from it leaves the course of a fight as it is.
    /// </summary>
    public static Random ForShow { get; private set; } = new();

    public static void Seed(int seed)
    {
        Generator = new(seed);
        ForShow = new(seed);
    }

    /// <summary>A number drawn evenly between the two, both of them included.</summary>
    public static float Range(float min, float max) => Generator.Range(min, max);

    public static float Range(this Random generator, float min, float max) =>
        min + (max - min) * (generator.Next(Steps + 1) / (float)Steps);

    /// <summary>One of the n whole numbers from 0 on.</summary>
    public static int Index(int n) => Generator.Next(n);

    /// <summary>A point evenly spread over the disc of radius 1.</summary>
    public static Vector2 InsideUnitCircle => Generator.PointOfDisc();

    public static Vector2 PointOfDisc(this Random generator)
    {
        Vector2 point;
        do point = new(generator.Range(-1, 1), generator.Range(-1, 1)); while (point.LengthSquared() > 1);
        return point;
    }

    /// <summary>A point evenly spread over the ball of radius 1.</summary>
    public static Vector3 InsideUnitSphere
    {
        get
        {
            Vector3 point;
            do point = new(Range(-1, 1), Range(-1, 1), Range(-1, 1)); while (point.LengthSquared() > 1);
            return point;
        }
    }
}
