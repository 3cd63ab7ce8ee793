/*
 * Plays the visible side of a colour sweep that the board runs. On each hand-out it subscribes to
 * the fired projectile and starts it; for each cell reported, it sends a pooled flight there and
 * puts down a marker. The markers are queued here and released at the end, while the flights are
 * left to whoever listens to their arrival.
 */
using System.Numerics;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3Projectile;

/// <summary>
/// Shows a colour sweep: a flight to each cell it picks, and a marker there until it ends.
/// It may be released no earlier.
/// </summary>
public sealed class Rainbow : Component, MapDesign.IPoolOrigins
{
    private readonly Queue<ViewObject> transmutes = new();

    /// <summary>The flight, on its template.</summary>
    public required MapDesign.Projectile projectile { get; init; }

    /// <summary>The marker's template.</summary>
    [MapDesign.ObjectCheck]
    public required SceneObject transmute { get; init; }

    public SceneEvent onStart { get; } = new();
    public SceneEvent onEnd { get; } = new();

    /// <summary>
    /// Both need pools before the first sweep, since DequeuePool looks them up and throws if there
    /// is none.
    /// </summary>
    public IEnumerable<SceneObject> Origins => [projectileObject, transmute];

    private SceneObject projectileObject => projectile.Object;

    protected override void OnCreated()
    {
        ViewObject _object = this.View();
        _object.onInitialized.Bind(OnInitialized);
        _object.onReleased.Bind(ReleaseMarkers);
    }

    private void OnInitialized()
    {
        ProjectileRainbow sweep = this.Fired<ProjectileRainbow>();
        sweep.BindStartAction(onStart.Raise, bind: true);
        sweep.onEnd += OnEnd;
        sweep.onProjectile += Projectile;
        // Comes last, so that nothing the sweep reports is missed.
        sweep.Fire();
    }

    private void Projectile(int index)
    {
        Vector3 target = new(Extentions.ToFieldVector(index), 0);
        MapDesign.Projectile flight =
            projectileObject.DequeuePool(Object.Parent, Transform.LocalPosition, -1).Object
                .Get<MapDesign.Projectile>()!;
        flight.TargetPosition = target;
        flight.Fire();
        transmutes.Enqueue(transmute.DequeuePool(Object.Parent, target, -1));
    }

    private void OnEnd()
    {
        // Empties the queue before listeners run: one that releases this view calls ReleaseMarkers
        // again, which then finds nothing.
        ReleaseMarkers();
        onEnd.Raise();
    }

    private void ReleaseMarkers()
    {
        while (transmutes.TryDequeue(out ViewObject? marker)) marker.Release();
    }
}
