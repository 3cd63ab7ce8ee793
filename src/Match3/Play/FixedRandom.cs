namespace Brix.Match3;

/// <summary>
/// The two streams that every chance on the board is drawn from. Draws of one never shift the other: the second only
/// orders the targets of homing shots.
/// </summary>
public static class FixedRandom
{
    private static SeededRandom @private = null!, @public = null!;

    static FixedRandom() => Seed();

    /// <summary>The seed of the present streams.</summary>
    public static int seed { get; private set; }

    public static void Seed(int seed)
    {
        FixedRandom.seed = seed;
        @private = new(seed);
        @public = new(unchecked(seed + 1000));
    }

    /// <summary>Begins anew with a seed that nobody knows yet.</summary>
    public static void Seed() => Seed(SharedRandom.Generator.Next(1, int.MaxValue));

    /// <summary>The next draw with min ≤ result &lt; max.</summary>
    public static int Private(int min, int max) => @private.Next(min, max);

    public static int Public(int min, int max) => @public.Next(min, max);

    /// <summary>Draws one entry and takes it off the list; the others keep their order.</summary>
    public static int TakePrivate(List<int> pool) => Take(pool, Private(0, pool.Count));

    public static int TakePublic(List<int> pool) => Take(pool, Public(0, pool.Count));

    private static int Take(List<int> pool, int at)
    {
        int entry = pool[at];
        pool.RemoveAt(at);
        return entry;
    }
}
