using System.Numerics;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3Projectile;

/// <summary>Moves a walker along the loop of a circling shot, and tells when it is over.</summary>
public sealed class TargetCycle : Component
{
    private ProjectileTargetCycle? projectile;

    public required Transform walker { get; init; }

    /// <summary>The share of the path at each share of the time.</summary>
    public Curve animationCurve { get; set; } = Curve.Line;
    public SceneEvent onArrived { get; } = new();

    protected override void OnCreated() => this.View().onInitialized.Bind(OnInitialized);

    protected override void OnDisabled()
    {
        projectile?.onReleased -= OnReleased;
        projectile?.onMove -= OnMove;
        projectile = null;
    }

    private void OnInitialized()
    {
        projectile = this.Fired<ProjectileTargetCycle>();
        projectile.onReleased += OnReleased;
        projectile.onMove += OnMove;
        OnMove(0);
    }

    private void OnMove(float share)
    {
        projectile!.GetPosition(animationCurve.At(share), out Vector3 position, out Vector3 forward);
        walker.Position = position;
        walker.Rotation = forward.Facing();
    }

    private void OnReleased(Projectile released)
    {
        projectile = null;
        onArrived.Raise();
    }
}
