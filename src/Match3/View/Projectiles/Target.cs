using System.Numerics;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3Projectile;

/// <summary>Tells when a homing shot arrives.</summary>
public class Target : Component
{
    public SceneEvent onArrived { get; } = new();

    /// <param name="frame">Board frames until the hit.</param>
    public virtual void Fire(int frame, Vector3 start, Vector3 target) =>
        Brix.Match3.Timer.Current!.Invoke(onArrived.Raise, frame);

    protected override void OnCreated() => this.View().onInitialized.Bind(OnInitialized);

    private void OnInitialized()
    {
        ProjectileTarget shot = this.Fired<ProjectileTarget>();
        Fire(shot.frame, (Vector3)Blackboard.Current!.FieldPosition, new(Extentions.ToFieldVector(shot.target), 0));
    }
}

/// <summary>Also tells the way of the shot, for a view that flies it.</summary>
public sealed class TargetFlight : Target
{
    public SceneEvent<float> onDuration { get; } = new();
    public SceneEvent<Vector3, Vector3> onMove { get; } = new();

    public override void Fire(int frame, Vector3 start, Vector3 target)
    {
        onDuration.Raise(frame * Clock.FixedStep);
        onMove.Raise(start, target);
        base.Fire(frame, start, target);
    }
}
