using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// What the kinds share that fly from where they were fired to a goal, within a time that follows from their speed.
/// </summary>
public abstract class ProjectileFlight : Projectile
{
    protected float time, maxTime;
    protected Vector3 beginPosition = new(float.PositiveInfinity);

    /// <summary>Raised whenever the time until arrival was computed.</summary>
    public SceneEvent<float> onUpdateDuration { get; } = new();
    public float speed { get; set; }

    /// <summary>The share of the way over the share of the time.</summary>
    public Curve move { get; set; } = Curve.Line;

    public override float Duration => maxTime;

    /// <summary>The share of the way that lies behind it.</summary>
    public float Progress { get; private set; }

    /// <summary>Seconds that it waits before it sets off.</summary>
    protected virtual float Delay => 0;

    public sealed override void Fire(Vector3 goal)
    {
        if (IsMoving) return;
        if (speed == 0)
        {
            TryCollision();
            onArrived.Raise();
            return;
        }
        time = 0;
        Progress = 0;
        beginPosition = Transform.Position;
        maxTime = Plan(ref goal) / speed;
        if (maxTime <= float.Epsilon)
        {
            this.goal = goal;
            Arrived();
            return;
        }
        onUpdateDuration.Raise(maxTime + Delay);
        base.Fire(goal);
    }

    /// <summary>The length of the flight. The kind may move the goal.</summary>
    protected abstract float Plan(ref Vector3 goal);

    /// <summary>A curve's value between 0 and 1; one with fewer than two keys changes nothing.</summary>
    protected static float Share(Curve curve, float t) => Math.Clamp(curve.Count < 2 ? t : curve.At(t), 0, 1);

    /// <summary>Goes to where it is at that share of the time.</summary>
    protected void FlyTo(float t)
    {
        Progress = Share(move, t);
        if (t < 1) Transform.Position = Vector3.Lerp(beginPosition, goal, Progress);
        else Arrived();
        OnLook();
    }

    // The hits of the arrival are tested where the last step left it.
    protected override void Arrived()
    {
        base.Arrived();
        Transform.Position = goal;
        TargetCreature = null;
    }
}
