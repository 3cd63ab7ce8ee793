using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Flies in a straight line to its goal, after a delay.</summary>
public sealed class ProjectileLinear : ProjectileFlight
{
    public float delay { get; set; }

    /// <summary>The goal stays on the target.</summary>
    public bool fallow { get; set; }

    protected override float Delay => delay;

    protected override float Plan(ref Vector3 goal) => Vector3.Distance(goal, beginPosition);

    protected override void OnMove()
    {
        if (fallow && TargetCreature is { } target)
        {
            goal = target.Centre();
            maxTime = Plan(ref goal) / speed;
            onUpdateDuration.Raise(maxTime + delay);
        }
        time += Clock.FixedStep;
        if (time >= delay) FlyTo(maxTime > 0 ? MathF.Min((time - delay) / maxTime, 1) : 1);
    }
}
