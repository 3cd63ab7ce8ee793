/*
 * Runs in two phases on one SkillSteps. Impact calls Whirling, which notes the facing, pauses the
 * clip and starts Spin; each step of it moves and turns the owner and hits at intervals. When the
 * duration is spent, Stopping resumes the clip and starts TurnBack instead. OnDisabled restores
 * clip and facing even if the play is cut short.
 */
using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class WhirlwindData : SkillData
{
    public override Type BehaviourType => typeof(WhirlwindBehaviour);

    /// <summary>Degrees in a second.</summary>
    public float rotateSpeed { get; set; } = 1400;

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        rotateSpeed = record.Float("rotateSpeed", rotateSpeed);
    }
}

/// <summary>
/// Its owner spins towards his target, or where the player steers him, and hits all around.
/// His clip stands still meanwhile; its end closes the play.
/// </summary>
public sealed class WhirlwindBehaviour : SkillInterval
{
    private const float SteeredAhead = 10;

    private readonly SkillSteps updator = new();
    private AnimationPause Animation;
    /// <summary>
    /// The facing before the spin; null outside a whirl, so a play that ends before its Impact
    /// leaves the angles alone.
    /// </summary>
    private Vector3? impactAngle;

    /// <summary>
    /// Range doesn't matter here, since he walks to the target while spinning.
    /// </summary>
    public override bool CheackPlay(float attackRange, CreatureBehaviour? target) => target is not null;

    public override void Attack()
    {
        base.Attack();
        Owner.Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        Whirling();
    }

    public void Whirling()
    {
        float step = Properties.Float(히트간격), duration = Properties.Float(지속시간), elapsed = 0;
        impactAngle = Owner.Angles;
        Animation.Pause(Owner.Controller.PlayAnimation);
        updator.Start(Object, Spin, End);
        // The first hit lands at once; the next waits a full interval.
        Interact(Properties.Float(히트범위));

        void Spin()
        {
            if (elapsed >= duration)
            {
                Stopping();
                return;
            }
            elapsed += Clock.FixedStep;
            UpdateMove();
            Owner.Angles = Owner.Angles.AddY(((WhirlwindData)Data).rotateSpeed * Clock.FixedStep);
            step -= Clock.FixedStep;
            if (step > 0) return;
            // Adding keeps the overshoot: with an interval of 0.05 and steps of 0.02, the third
            // step reaches -0.01 and the next wait is 0.04.
            step += Properties.Float(히트간격);
            Interact(Properties.Float(히트범위));
        }
    }

    public void UpdateMove()
    {
        CreatureController legs = Owner.Controller;
        Vector3 steered = Joystick.Instance is { } stick && stick.Target == legs ? stick.Forward : Vector3.Zero;
        // Steering goes before the target, but only if the stick belongs to this owner and is
        // pushed.
        if (steered.LengthSquared() >= 1e-10f) legs.Destination = Owner.Position + steered * SteeredAhead;
        else if ((Target ??= legs.FindTarget(this)) is not { } target || IsInReach(target)) legs.Stop();
        else legs.Destination = target.Position;
    }

    /// <summary>While the rest of his clip plays he turns on, the way he spun, until he faces as at first.</summary>
    public void Stopping()
    {
        Owner.Controller.Stop();
        Animation.Resume();
        float remaining = Owner.Controller.PlayAnimation?.GetCurrent().Remaining ?? 0, elapsed = 0;
        // The spin raises Y, so the end must lie above the start: from 300 back to 90 he turns on
        // to 450, not backwards.
        Vector3 from = Owner.Angles, first = impactAngle ?? from, to = from.Y > first.Y ? first.AddY(360) : first;
        updator.Start(Object, TurnBack, End);

        void TurnBack()
        {
            // With no time remaining the first test holds at once, which also avoids dividing by
            // zero.
            Owner.Angles = elapsed >= remaining ? first : Vector3.Lerp(from, to, elapsed / remaining);
            if (elapsed >= remaining) updator.Stop();
            elapsed += Clock.FixedStep;
        }
    }

    // Put right first: the end of this play may start the next one.
    protected override void OnDisabled()
    {
        Animation.Resume();
        if (impactAngle is { } first) Owner.Angles = first;
        impactAngle = null;
        updator.Stop();
        base.OnDisabled();
    }

    private bool IsInReach(CreatureBehaviour target) => Collision.Range(Owner.Position, AttackRange, target);

    private void End() => Enabled = false;
}
