namespace Brix.IdleGame;

public class RangeAttackData : SkillData
{
    public override Type BehaviourType => typeof(RangeAttackBehaviour);
}

/// <summary>A projectile at the target, again and again.</summary>
public class RangeAttackBehaviour : SkillRangeBehaviour, IControllerOwner
{
    public IController Controller { get; set; } = null!;

    public override void Attack()
    {
        base.Attack();
        Controller.Face(Target);
    }

    public override void Attacked()
    {
        Raise(eSkillEvent.Attacked);
        Controller.SwingAgainOrEnd(this, paced: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Controller = Object.Get<IController>()!;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Controller.Pace(this);
    }

    protected override void OnDisabled()
    {
        // The end of this play may start the next one, which sets the speed for itself.
        Controller.AttackAnimationSpeed = 1;
        base.OnDisabled();
    }
}
