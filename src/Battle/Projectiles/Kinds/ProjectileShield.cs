using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// A thrown shield: it flies to its target, on to a far enemy ahead, slows down, and comes back to its owner.
/// </summary>
public sealed class ProjectileShield : Projectile
{
    public enum Move { None, Fallow, Turn, Back }

    private const float Braking = .8f, Standing = .01f;

    private readonly FanCollider search = new(90, new(-45, 35));
    private Sprite? sharedMesh;
    private Color sharedColor;
    private Vector3 forward, lastPosition;
    private float speedDelta;
    private bool farTarget;

    public float speed { get; set; }
    public SpriteRenderer? shieldRenderer { get; set; }

    public override float Duration => float.PositiveInfinity;

    public Move Mode
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value == Move.None) Land();
            else if (TargetCreature is not { } target) Arrived();
            else if (value == Move.Turn) speedDelta = speed * Clock.FixedStep;
            else HeadFor(target.Centre());
        }
    }

    public override void Fire(Vector3 goal)
    {
        if (OwnerCreature is not { } owner) return;
        Transform.Rotation = owner.Rotation;
        base.Fire(goal);
        farTarget = false;
        lastPosition = Transform.Position;
        // Before the mode is set: without a target it lands at once, and that takes the listener off again.
        owner.AddEvent(CreatureTrigger.DeadTrigger, OnOwnerDead);
        Mode = Move.Fallow;
    }

    /// <summary>Shows the thrower's own shield for this flight.</summary>
    public void UpdateShieldRenderer(Sprite picture, Color color)
    {
        if (shieldRenderer is not null)
        {
            shieldRenderer.Sprite = picture;
            shieldRenderer.Color = color;
        }
    }

    public void OnOwnerDead(CreatureBehaviour creature)
    {
        OwnerCreature = null;
        Arrived();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (shieldRenderer is not null)
        {
            sharedMesh = shieldRenderer.Sprite;
            sharedColor = shieldRenderer.Color;
        }
    }

    protected override void OnMove()
    {
        if (Mode == Move.Fallow) FlyOut();
        else if (Mode == Move.Turn) Brake();
        else if (Mode == Move.Back) FlyBack();
        base.OnMove();
    }

    protected override void Arrived()
    {
        Mode = Move.None;
        base.Arrived();
    }

    protected override void OnRelease()
    {
        Mode = Move.None;
        base.OnRelease();
        if (shieldRenderer is not null)
        {
            shieldRenderer.Sprite = sharedMesh;
            shieldRenderer.Color = sharedColor;
        }
    }

    private void FlyOut()
    {
        Advance(speed * Clock.FixedStep);
        CreatureBehaviour? target = TargetCreature;
        if (Vector3.Dot(goal - lastPosition, forward) > float.Epsilon)
        {
            if (target is not null) HeadFor(target.Position);
        }
        else if (!farTarget && search.FindFarCreature(lookTm, LayerMask, target) is { } far)
        {
            farTarget = true;
            TargetCreature = far;
            HeadFor(far.Centre());
        }
        else
        {
            CreatureBehaviour? near =
                Blackboard.Field.FindNearCreature(lastPosition, float.PositiveInfinity, LayerMask, target);
            TargetCreature = near ?? target ?? OwnerCreature;
            Mode = Move.Turn;
        }
    }

    private void Brake()
    {
        Advance(speedDelta);
        speedDelta *= Braking;
        if (speedDelta > Standing) return;
        ClearHitCratures();
        TargetCreature = OwnerCreature;
        Mode = Move.Back;
    }

    private void FlyBack()
    {
        Advance(speed * Clock.FixedStep);
        if (Vector3.Dot(lastPosition - goal, forward) >= 0) Arrived();
    }

    private void Land()
    {
        IsMoving = false;
        OwnerCreature?.RemoveEvent(CreatureTrigger.DeadTrigger, OnOwnerDead);
        OwnerCreature = null;
    }

    private void HeadFor(Vector3 point)
    {
        goal = point;
        forward = lastPosition.Heading(point);
    }

    // PERF: it keeps its place itself instead of asking the transform.
    private void Advance(float distance) => Transform.Position = lastPosition += forward * distance;
}
