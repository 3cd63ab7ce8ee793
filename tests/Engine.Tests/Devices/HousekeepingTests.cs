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
        while (GC.GetGeneration(kept[0]) == GC.MaxGeneration); // the runtime has just cleared up more by itself
        new Housekeeping().Begin();
        Assert.True(SpinWait.SpinUntil(() => GC.GetGeneration(kept[^1]) == GC.MaxGeneration, TimeSpan.FromSeconds(30)));
    }
}
