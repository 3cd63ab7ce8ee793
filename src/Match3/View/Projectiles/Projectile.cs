using System.Numerics;
using Engine;

namespace MapDesign;

/// <summary>A flight that is only seen. Whoever is bound to its arrival releases it.</summary>
public abstract class Projectile : Component
{
    /// <summary>Cells a second.</summary>
    public float speed { get; set; } = 10;
    public float Speed => speed;

    /// <summary>Added listeners last one flight.</summary>
    public SceneEvent<Transform> onArrived { get; } = new();
    public bool running { get; private set; }

    public abstract Transform Target { get; set; }
    public abstract Vector3 TargetPosition { get; set; }
    public virtual int PathCount => 1;
    public virtual int PathSelect { get => 0; set { } }

    public virtual void Fire() => running = true;

    public void OnArrive()
    {
        running = false;
        onArrived.Raise(Target);
        onArrived.ClearAdded();
    }

    protected override void OnDisabled()
    {
        running = false;
        onArrived.ClearAdded();
    }
}
