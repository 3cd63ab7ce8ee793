using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class ChargeData : SkillData
{
    public override Type BehaviourType => typeof(ChargeBehaviour);

    /// <summary>Units in a second.</summary>
    public float chargeSpeed { get; set; } = 15;

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        chargeSpeed = record.Float("chargeSpeed", chargeSpeed);
    }
}

/// <summary>
/// Its owner dashes from target to target in straight runs, and hits whom he passes once in each. His clip stands still
/// meanwhile; its end closes the play.
/// </summary>
public sealed class ChargeBehaviour : SkillInterval
{
    private readonly HashSet<CreatureBehaviour> struck = [];
    private AnimationPause Animation;
    private Routine? charging;

    public override void Attack()
    {
        base.Attack();
        Owner.Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        Stop(charging);
        charging = Run(Charging());
    }

    /// <summary>Runs the whole distance, past the point.</summary>
    public void Charge(Vector3 point, float distance, float speed)
    {
        Owner.Controller.Stop();
        Owner.Controller.Look(point);
        Owner.Controller.ForceMove(Owner.Position + (point - Owner.Position).Direction() * distance, speed);
    }

    public CreatureBehaviour? FindChargeTarget(CreatureBehaviour? oldTarget) =>
        Owner.Controller.FindTarget(this, oldTarget) ?? oldTarget;

    // Put right first: the end of this play may start the next one.
    protected override void OnDisabled()
    {
        Stop(charging);
        Halt();
        base.OnDisabled();
    }

    private IEnumerator<Wait?> Charging()
    {
        Animation.Pause(Owner.Controller.PlayAnimation);
        float duration = Properties.Float(지속시간), step = Properties.Float(히트간격), radius = Properties.Float(히트범위);
        float speed = ((ChargeData)Data).chargeSpeed, stepTime = Target is null ? step : 0;
        Action<CreatureBehaviour> strike = Strike;
        try
        {
            struck.Clear();
            if (Target is { } first) Charge(first.Position, step * speed, speed);
            for (float elapsed = 0; elapsed < duration; elapsed += Clock.FixedStep, stepTime += Clock.FixedStep)
            {
                if (stepTime >= step)
                {
                    stepTime = 0;
                    if ((Target = FindChargeTarget(Target)) is not { } next) break;
                    struck.Clear();
                    Charge(next.Position, step * speed, speed);
                }
                Collision.Range(Owner.Position, radius, Owner.Team.opponentLayerMask, strike);
                yield return Wait.Step;
            }
        }
        finally
        {
            // Also after a failure, or the clip would never reach its end.
            Halt();
        }
    }

    private void Strike(CreatureBehaviour creature)
    {
        if (struck.Add(creature)) Interact(creature);
    }

    private void Halt()
    {
        Animation.Resume();
        Owner.Controller.Stop();
    }
}
