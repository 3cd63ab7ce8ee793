/*
 * Tests a pool that clones a template in the scene. The constructor makes an inactive row below
 * List and a pool with one clone prepared, and the tests take clones with New and give them back
 * with Release, running a frame before they expect one again.
 */
using Brix;
using Engine;

namespace Framework.Tests.Pools;

public class SceneObjectPoolTests : FrameworkTest
{
    private readonly SceneObject list;
    private readonly SceneObjectPool pool;

    public SceneObjectPoolTests()
    {
        MakePump();
        list = new("List");
        SceneObject row = SceneObject.Blueprint("Row", o => o.Add<BrixObject>(), list);
        row.Transform.LocalPosition = new(1, 2, 3);
        pool = new(row.Get<BrixObject>()!, 1);
    }

    [Fact]
    public void Clones_stand_beside_their_template_and_go_back_there()
    {
        SceneObject elsewhere = new("Elsewhere");
        // The two children are the template and the prepared clone, both off.
        Assert.Equal([false, false], list.Children.Select(o => o.Active));

        BrixObject first = pool.New(), second = pool.New();
        Assert.True(first.Initialized && first.Object.Active);
        Assert.Equal((list, new(1, 2, 3)), (second.Object.Parent, second.Transform.LocalPosition));
        Assert.Equal([first, second], pool.ActiveObjects);

        // Moved away while in use, the clone must return to the template's parent on release.
        first.SetParent(elsewhere, false);
        first.Release();
        Assert.Equal((list, false), (first.Object.Parent, first.Object.Active));
        Assert.Equal([second], pool.ActiveObjects);
        Frame();
        Assert.Same(first, pool.New());
    }

    [Fact]
    public void All_can_be_released_and_the_free_ones_disposed_of()
    {
        BrixObject used = pool.New(), free = pool.New(), gone = pool.New();
        free.Release();
        // Destroyed while still in use, this one must not upset Dispose.
        gone.Object.DestroyNow();
        Frame();
        // Dispose ends the clones in use and keeps them for reuse, but destroys those that were
        // already free.
        pool.Dispose();
        Assert.Empty(pool.ActiveObjects);
        Frame();
        Assert.Equal((true, false), (used.Alive, free.Alive));
        Assert.Same(used, pool.New());
    }

    [Fact]
    public void A_clone_that_was_destroyed_while_free_is_not_handed_out()
    {
        BrixObject first = pool.New();
        first.Release();
        Frame();
        first.Object.DestroyNow();
        Assert.True(pool.New().Alive);
    }
}
