/*
 * Covers the life of pooled views: taken from a template's pool, released back to it and handed
 * out again. A template must have its pool set up with a shelf before anything is taken from it.
 * The tests reuse a view on purpose, to show that listeners and half-finished flights of one use
 * don't leak into the next.
 */
using System.Numerics;
using Brix;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3.Tests.View;

public sealed class PoolTests : ViewTest
{
    private readonly SceneObject shelf;

    /// <summary>
    /// Made in the constructor body because a field initializer would run before the base
    /// constructor, which resets the framework.
    /// </summary>
    public PoolTests() => shelf = new("Shelf");

    [Fact]
    public void ViewsReturnOnceAndComeAgainInTheOrderOfTheirRelease()
    {
        SceneObject template = BoardLook.Template("Probe", _ => { }), stage = new("Stage");
        Assert.Throws<KeyNotFoundException>(() => template.DequeuePool(stage, default, -1));
        template.InitializePool(shelf);
        MapDesign.Object first = template.DequeuePool(stage, Vector3.One, 7),
            second = template.DequeuePool(stage, default, 8);
        int released = 0;
        second.onReleased.Add(() => released++);

        second.Release();
        // The repeated release must change nothing: the listener is called once and the pool holds
        // two views, not three.
        second.Release();
        first.Release();
        Assert.Equal((1, -1, shelf, 2),
            (released, first.id, first.Object.Parent, MapDesign.Blackboard.ObjectPool[template].Count));
        // The pool is a queue, so the view released first is handed out first.
        Assert.Equal([second, first],
            [template.DequeuePool(stage, default, 1), template.DequeuePool(stage, default, 2)]);

        // One that was switched off from outside must not keep the root from ending.
        first.Object.Active = false;
        stage.Add<MapDesign.Objects>().Release();
        // The count stays at 1 although the second view has ended again, since its listener went
        // with its first use.
        Assert.Equal((1, 0), (released, MapDesign.Objects.Live.Count));
    }

    [Fact]
    public void AViewThatEndsWhileItIsHandedOutIsFreeAgain()
    {
        // The view releases itself as it begins, while DequeuePool is still at work. Getting the
        // same one twice proves that it went back to the pool.
        SceneObject template = BoardLook.Template("Probe", view => view.Begins(view.Get<MapDesign.Object>()!.Release));
        template.InitializePool(shelf);
        Assert.Same(template.DequeuePool(null, default, -1), template.DequeuePool(null, default, -1));
    }

    [Fact]
    public void AFlightThatWasCutShortArrivesOnlyOnceTheNextTime()
    {
        SceneObject template = BoardLook.Template("Probe", view =>
            view.Add(new MapDesign.ProjectileTween { tween = view.Add<TweenPosition>(t => t.Enabled = false) }));
        template.InitializePool(shelf);
        int arrivals = 0;
        MapDesign.ProjectileTween Fire(Vector3 to)
        {
            MapDesign.ProjectileTween flight =
                template.DequeuePool(null, default, -1).Object.Get<MapDesign.ProjectileTween>()!;
            flight.onArrived.Add(_ => arrivals++);
            flight.TargetPosition = to;
            flight.Fire();
            return flight;
        }

        // Cut off before arrival. The next flight reuses this view with the same counter, so a
        // listener left over would make 2 arrivals out of one.
        Fire(new(5, 0, 0)).View().Release();
        MapDesign.ProjectileTween second = Fire(new(0, 10, 0));
        Frames(55);
        // After 55 frames it is still under way, turned by 90 degrees to point straight up at its
        // target.
        Assert.Equal((0, true, 90), (arrivals, second.running, MathF.Round(second.Transform.EulerAngles.Z)));
        Frames(10);
        Assert.Equal((1, new(0, 10, 0)), (arrivals, second.Transform.Position));
        second.View().Release();
        // The target is the starting point, and a flight of no length must still arrive, within
        // one frame.
        MapDesign.ProjectileTween still = Fire(default);
        Frames(1);
        Assert.Equal(2, arrivals);
        still.View().Release();
    }
}
