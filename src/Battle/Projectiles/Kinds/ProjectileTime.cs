/*
 * Adds up fixed steps from Fire on and calls Arrived once they reach the set duration.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Stays where it is, and arrives when its time is up.</summary>
public sealed class ProjectileTime : Projectile
{
    private float duration = 1, time;

    public override float Duration => duration;

    public void SetDuration(float seconds) => duration = seconds;

    public override void Fire(Vector3 goal)
    {
        time = 0;
        base.Fire(goal);
        // A zero duration arrives within Fire itself, after onFired was raised, without waiting
        // for a step.
        if (duration == 0) Arrived();
    }

    protected override void OnMove()
    {
        OnLook();
        time += Clock.FixedStep;
        if (duration <= time) Arrived();
    }
}
