/*
 * Checks that Housekeeping.Begin leads to a collection of generation 1 when enough has survived
 * one of generation 0.
 */
using Engine.Backend;

namespace Engine.Tests.Devices;

public sealed class HousekeepingTests
{
    private static bool IsLastOneFull => GC.GetGCMemoryInfo(GCKind.Any).Generation == GC.MaxGeneration;

    [Fact]
    public void What_lived_through_a_collection_is_put_away_after_the_frame()
    {
        byte[][] kept;
        // The runtime may clear up more by itself, also half-way.
        do
        {
            // Three million bytes, in arrays small enough to start in generation 0.
            kept = [.. Enumerable.Range(0, 300).Select(_ => new byte[10_000])];
            GC.Collect(0);
        }
        while (kept.Any(part => GC.GetGeneration(part) != 1) || IsLastOneFull);
        int before = GC.CollectionCount(1);
        new Housekeeping().Begin();
        // The collection may come later, so the test waits for it.
        Assert.True(SpinWait.SpinUntil(() => GC.CollectionCount(1) > before, TimeSpan.FromSeconds(30)));
        GC.KeepAlive(kept);
    }
}
