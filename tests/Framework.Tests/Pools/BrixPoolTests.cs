/*
 * Tests the plain BrixPool with entries that are no scene objects.
 */
using Brix;

namespace Framework.Tests.Pools;

public class BrixPoolTests : FrameworkTest
{
    private sealed class Piece : BrixPool<Piece>.IEntity
    {
        public Action<Piece>? onReleased { get; set; }
    }

    [Fact]
    public void A_released_entry_is_handed_out_again_from_the_next_step_on()
    {
        MakePump();
        BrixPool<Piece> pool = new(2, () => new Piece());
        Piece first = pool.New(), second = pool.New();
        // The pool puts its own callback into onReleased when it hands an entry out; calling it
        // returns the entry and clears the callback. The entry is held back until the next step,
        // so New makes a third one.
        first.onReleased!(first);
        Assert.Null(first.onReleased);
        Piece third = pool.New();
        Assert.False(third == first || third == second);

        Frame();
        Assert.Same(first, pool.New());
        Assert.Empty(pool);
    }

    [Fact]
    public void An_empty_pool_without_a_factory_says_what_is_missing()
    {
        var fault = Assert.Throws<InvalidOperationException>(() => new BrixPool<Piece>().New());
        Assert.Equal("The pool of Piece is empty and can't make more. Call Initialize first.", fault.Message);
    }
}
