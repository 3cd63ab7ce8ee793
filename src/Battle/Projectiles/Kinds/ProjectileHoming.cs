using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Flies as far as its target is, while its goal is drawn more and more towards the target.</summary>
public sealed class ProjectileHoming : ProjectileFlight
{
    private Vector3 beginGoal = new(float.PositiveInfinity);

    /// <summary>How far the goal has come to the target, over the share of the time.</summary>
    public Curve fallow { get; set; } = Curve.Line;

    protected override float Plan(ref Vector3 goal)
    {
        Vector3 way = goal - beginPosition;
        float length = TargetCreature is { } target ? (target.Centre() - beginPosition).SetY(0).Length() : way.Length();
        if (way.Length() > length) goal = beginPosition + way.Direction() * length;
        beginGoal = goal;
        return length;
    }

    protected override void OnMove()
    {
        time += Clock.FixedStep;
        float t = MathF.Min(time / maxTime, 1);
        if (TargetCreature is { } target) goal = Vector3.Lerp(beginGoal, target.Centre(), Share(fallow, t));
        FlyTo(t);
    }
}
