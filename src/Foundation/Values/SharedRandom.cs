namespace Brix;

/// <summary>
/// The chance that formulas, ranges and effects draw from. Whoever runs the frames may put a seeded generator here;
/// game rules that must come out alike on device and server bring their own.
/// </summary>
public static class SharedRandom
{
    private const int Steps = 1 << 24;

    public static Random Generator { get; set; } = new();

    /// <summary>A number drawn evenly between the two, both of them included.</summary>
    public static float Range(float min, float max) => min + (max - min) * (Generator.Next(Steps + 1) / (float)Steps);
}
