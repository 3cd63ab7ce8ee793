/*
 * Flies its object in a straight line to a point, at a given speed, by setting up a tween and
 * waiting for its last position. The target must be set before Fire, and its place is read just
 * once, so a target that moves later isn't followed. Places are world or local ones, as the
 * tween's space says.
 */
using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>A straight flight, moved by a tween.</summary>
public sealed class ProjectileTween : Projectile
{
    /// <summary>The flight has begun, and takes so many seconds.</summary>
    public SceneEvent<float> onStartedProjectile { get; } = new();
    public bool lookAtTo { get; set; } = true;
    public required TweenPosition tween { get; init; }
    public RangeFloat durationRange { get; set; } = new(0, float.PositiveInfinity);

    /// <summary>Read, it is what flies; written, where to.</summary>
    public override Transform Target { get => Transform; set => tween.To = PlaceOf(value); }
    public override Vector3 TargetPosition { get => tween.To; set => tween.To = value; }

    private bool InWorld => tween.space == TweenPosition.Space.World;

    private SceneEvent Landing => tween.GetEvent(ITween.When.LastPosition);

    public void Active(Transform target)
    {
        Target = target;
        Enabled = true;
    }

    public override void Fire()
    {
        base.Fire();
        tween.From = PlaceOf(Transform);
        Vector3 way = tween.To - tween.From;
        // Five cells at speed 10 take 0.5 seconds, but 0.8 if the range begins there.
        float seconds = durationRange.Clamp(way.Length() / speed);
        if (lookAtTo && InWorld) Transform.Rotation = way.Facing();
        else if (lookAtTo) Transform.LocalRotation = way.Facing();

        // A tween without a duration never ends.
        tween.Duration = MathF.Max(seconds, Clock.FixedStep / 2);
        // Firing again before the landing would otherwise register the arrival twice.
        Landing.Remove(OnArrive);
        Landing.AddOnce(OnArrive);
        tween.PlayForward(0);
        onStartedProjectile.Raise(seconds);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // A flight cut short must not report an arrival later.
        Landing.Remove(OnArrive);
        tween.Enabled = false;
    }

    private Vector3 PlaceOf(Transform transform) => InWorld ? transform.Position : transform.LocalPosition;
}
