using Engine.Backend;

namespace Engine.Tests.Devices;

public sealed class HousekeepingTests
{
    [Fact]
    public void What_lived_through_a_collection_is_put_away_after_the_frame()
    {
        byte[][] kept;
        do
        {
            kept = [.. Enumerable.Range(0, 300).Select(_ => new byte[10_000])];
            GC.Collect(0);
        }
        while (GC.GetGeneration(kept[^1]) != 1); // the runtime decides by itself what it moves, and how far
        int before = GC.CollectionCount(1);
        new Housekeeping().Begin();
        Assert.True(SpinWait.SpinUntil(() => GC.CollectionCount(1) > before, TimeSpan.FromSeconds(30)));
    }
}
