/*
 * Covers when a BrixObject's life begins and ends, with a pool and without one, and which
 * listeners and references outlive it. Tests log short words into the shared calls list, mostly
 * through the two listeners that Listen binds: "live" when a life begins and "gone" when it ends.
 * Take returns the log and empties it, so each assertion sees just what happened since the last
 * one, and the order of the steps within a test matters.
 */
using Brix;
using Engine;

namespace Framework.Tests.Pools;

public class BrixObjectTests : FrameworkTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void Without_a_pool_it_is_live_while_its_object_is_on()
    {
        SceneObject parent = new("Parent");
        BrixObject target = Make(new SceneObject("Target", parent));
        // Adding the component does not start the life; the next frame does.
        Assert.False(target.Initialized);
        Frame();
        Assert.Equal(["live"], Take());

        target.Object.Active = false;
        Assert.Equal(["gone"], Take());
        target.Object.Active = true;
        Assert.Equal(["live"], Take());

        // Being switched off through the parent counts like being switched off itself: one "gone",
        // then one "live".
        parent.Active = false;
        parent.Active = true;
        Assert.Equal(["gone", "live"], Take());

        target.Release();
        target.Initialize();
        Assert.Equal(["gone", "live"], Take());
    }

    [Fact]
    public void Added_listeners_and_flags_last_one_life()
    {
        Marked target = new SceneObject("Target").Add<Marked>(Listen);
        // With a pool set the life no longer follows the object's activity by itself, so the tests
        // that use one call Initialize before they expect "live".
        target.SetPool(new());
        target.Initialize();
        target.Mark();
        // A listener put on with Add is dropped after one release, while those put on with Bind
        // stay: "added" is in the first log and missing from the second.
        target.onRelease.Add(() => calls.Add("added"));
        target.BindReleased(o => calls.Add($"back {o.Object.Active}"));
        target.Release();
        Assert.Equal(["live", "gone", "added", "back False"], Take());
        Assert.False(target.IsMarked);

        // The target is already released, so this call logs nothing.
        target.Release();
        // Bound while the target is out of use, the callback runs at once and is not kept. The
        // next release therefore reports "back False" from the earlier binding and no second "at
        // once".
        target.BindReleased(_ => calls.Add("at once"));
        target.Initialize();
        target.Release();
        Assert.Equal(["at once", "live", "gone", "back False"], Take());
    }

    [Fact]
    public void A_failing_listener_does_not_keep_it_from_its_owner()
    {
        BrixObject target = Make(new("Target"));
        target.SetPool(new());
        target.Initialize();
        // The exception reaches the caller of Release, but onReleased still runs. Without that, a
        // pool would never get the instance back. The failing listener was added for one life, and
        // the next Initialize succeeds.
        target.onRelease.Add(() => throw new InvalidOperationException("broken"));
        target.onReleased = _ => calls.Add("back");
        Assert.Throws<InvalidOperationException>(target.Release);
        Assert.Equal(["live", "gone", "back"], Take());
        target.Initialize();
        Assert.True(target.Initialized);
    }

    [Fact]
    public void An_instance_in_its_next_life_is_no_longer_its_first_owners()
    {
        AddressableSpawn owner = new SceneObject("Owner").Add<AddressableSpawn>(),
            next = new SceneObject("Next").Add<AddressableSpawn>();
        BrixObject target = new SceneObject("Target").Add<BrixObject>();
        target.Initialize();
        SpawnTie.ToOwner(target, owner);
        // This release ends in an exception, and still the tie to the first owner must not reach
        // into the second life: owner.ReleaseAll leaves the target alone, and next.ReleaseAll ends
        // it.
        target.onReleased = _ => throw new InvalidOperationException("broken");
        Assert.Throws<InvalidOperationException>(target.Release);
        target.onReleased = null;
        target.Initialize();
        SpawnTie.ToOwner(target, next);
        owner.ReleaseAll();
        Assert.True(target.Initialized);
        next.ReleaseAll();
        Assert.False(target.Initialized);
    }

    [Fact]
    public void A_delayed_release_shows_something_first()
    {
        BrixObjectDelay target = new SceneObject("Target").Add<BrixObjectDelay>(o =>
        {
            Listen(o);
            o.onPostRelease.Bind(() => calls.Add("fading"));
        });
        Frame();
        // Release only starts the delay: the target stays initialized and active, and the second
        // call does not log "fading" again. ReleaseImmediately then ends the life.
        target.Release();
        target.Release();
        Assert.True(target.Initialized && target.Object.Active);
        target.ReleaseImmediately();
        Assert.Equal(["live", "fading", "gone"], Take());

        // One that is gone already keeps nothing of a further release.
        target.Release();
        target.Initialize();
        target.Release();
        target.ReleaseImmediately();
        Assert.Equal(["live", "fading", "gone"], Take());

        // Nothing can be shown on an object that is off already.
        target.Object.Active = true;
        target.Object.Active = false;
        Assert.Equal(["live", "gone"], Take());
    }

    [Fact]
    public void A_reference_forgets_what_was_released()
    {
        BrixObject target = Make(new("Target"));
        target.SetPool(new());
        target.Initialize();
        var kept = (BrixObjectReference?)target;
        var dropped = (BrixObjectReference?)target;
        // Each conversion gives a reference of its own, so disposing of one leaves the other
        // pointing at the target.
        dropped!.Dispose();
        Assert.Same(target, (BrixObject?)kept);
        Assert.Null(dropped.Object);
        target.Release();
        Assert.Null(kept!.Object);

        // A destroyed object converts to a null reference, and a null reference converts to a null
        // object without throwing.
        target.Object.DestroyNow();
        Assert.Null((BrixObjectReference?)target);
        Assert.Null((BrixObject?)(BrixObjectReference?)null);
    }

    [Fact]
    public void Nothing_is_released_while_the_application_ends()
    {
        MakePump();
        Make(new("Target"));
        Frame();
        // Quitting must not log "gone", so listeners can't start release work while everything is
        // being torn down.
        SceneLoop.Current.Quit();
        Assert.Equal(["live"], Take());
    }

    private BrixObject Make(SceneObject on) => on.Add<BrixObject>(Listen);

    private void Listen(BrixObject target)
    {
        target.onInitialized.Bind(() => calls.Add("live"));
        target.onRelease.Bind(() => calls.Add("gone"));
    }

    private string[] Take()
    {
        // The copy has to be made before Clear, since the list itself is used again.
        string[] taken = [.. calls];
        calls.Clear();
        return taken;
    }

    private sealed class Marked : BrixObject
    {
        /// <summary>
        /// Uses the flag field inherited from BrixObject; a release clears the custom bit, which
        /// the second test relies on.
        /// </summary>
        public bool IsMarked => (flag & Flag.Custom) != 0;
        public void Mark() => flag |= Flag.Custom;
    }
}
