/*
 * Pins the seeded random source to known streams and checks the shared one for repeatability and
 * bounds. SeededRandom tests build their own instances, while the SharedRandom test reseeds global
 * state, so the class sits in a collection that does not run in parallel with others.
 */
namespace Brix.Tests;

/// <summary>Others draw from the shared source too.</summary>
[CollectionDefinition("Shared chance", DisableParallelization = true)]
public class SharedChance;

[Collection("Shared chance")]
public class RandomTests
{
    [Theory]
    [InlineData(5, new[] { 33, 28, 26, 62, 46, 92, 14, 95, 59, 11, 97, 37 })]
    [InlineData(1005, new[] { 76, 70, 25, 6, 94, 82 })]
    public void A_seed_gives_the_same_stream_for_ever(int seed, int[] draws)
    {
        // The literal draws fix the algorithm itself: a change to the seeding or to the draws
        // behind Next fails here.
        SeededRandom random = new(seed);
        Assert.Equal(draws, draws.Select(_ => random.Next(0, 100)));
    }

    [Fact]
    public void Equal_bounds_use_up_one_draw_and_wide_ones_two()
    {
        SeededRandom skipped = new(5), wide = new(5), plain = new(5);
        // Equal bounds still advance the stream, so the next value is the second of the plain one.
        // A span too wide for an int takes two draws, which leads to the third.
        Assert.Equal(7, skipped.Next(7, 7));
        wide.Next(int.MinValue, int.MaxValue);
        int[] draws = [.. Enumerable.Range(0, 4).Select(_ => plain.Next(0, 100))];
        Assert.Equal(draws[1], skipped.Next(0, 100));
        Assert.Equal(draws[2], wide.Next(0, 100));
        Assert.Throws<ArgumentOutOfRangeException>(() => plain.Next(1, 0));
    }

    [Fact]
    public void A_call_mixes_its_seed_with_the_low_bits_of_its_time()
    {
        // Bit 32 of the time drops out, and the rest is combined with the seed by exclusive or.
        long time = 0x1_6720_0000L;
        Assert.Equal(5 ^ 0x67200000, SeededRandom.ForCall(5, time).Seed);
        // The lowest seed counts as the highest.
        Assert.Equal(new SeededRandom(int.MaxValue).NextDouble(), SeededRandom.ForCall(int.MinValue, 0).NextDouble());
    }

    [Fact]
    public void Shared_chance_repeats_after_seeding_and_stays_in_bounds()
    {
        SharedRandom.Seed(3);
        // The spread runs the draws now; a lazy query would draw after the second seeding and
        // prove nothing.
        float[] first = [.. Enumerable.Range(0, 100).Select(_ => SharedRandom.Range(2, 3))];
        SharedRandom.Seed(3);
        Assert.Equal(first, Enumerable.Range(0, 100).Select(_ => SharedRandom.Range(2, 3)));
        Assert.All(first, v => Assert.InRange(v, 2, 3));
        Assert.All(Enumerable.Range(0, 100), _ =>
            Assert.True(SharedRandom.InsideUnitSphere.Length() <= 1 && SharedRandom.InsideUnitCircle.Length() <= 1));
    }
}
