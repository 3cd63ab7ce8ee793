namespace Brix;

/// <summary>
/// A stream of draws that is the same for the same seed on every machine. Device and server replay rules
/// and boards with it, so neither the order of draws nor their bounds may change.
/// </summary>
public sealed class SeededRandom(int seed)
{
    // With a seed the platform keeps to the subtractive generator for good; without one it does not.
    private readonly Random random = new(seed);

    public int Seed { get; } = seed;

    /// <summary>
    /// The stream of one rule call, from the seed and the request time (Unix seconds) that travel with it.
    /// </summary>
    public static SeededRandom ForCall(int seed, long epoch) => new(seed ^ (int)epoch);

    /// <summary>
    /// The next draw with min ≤ result &lt; max. Equal bounds give that bound and still use up a draw.
    /// </summary>
    public int Next(int min, int max) => random.Next(min, max);

    /// <summary>The next draw in [0, 1).</summary>
    public double NextDouble() => random.NextDouble();
}
