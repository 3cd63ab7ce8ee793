namespace Brix.IdleGame;

public sealed class MeleeAttackData : SkillData
{
    public override Type BehaviourType => typeof(MeleeAttackBehaviour);
}

/// <summary>A blow at the target, again and again.</summary>
public sealed class MeleeAttackBehaviour : SkillMeleeBehaviour, IControllerOwner
{
    public IController Controller { get; set; } = null!;

    public override void Attack()
    {
        base.Attack();
        Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        HitTarget();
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
