/*
 * Impact starts a routine that asks the hitbox for opponents in every step until Impacted or
 * disabling stops it. The set of those struck lets each creature through to Interact once per
 * impact. Attacked leaves it to the Controller whether to swing again or end.
 */
using Engine;

namespace Brix.IdleGame;

public sealed class AreaAttackData : SkillData
{
    public override Type BehaviourType => typeof(AreaAttackBehaviour);
}

/// <summary>A swing that hits everybody who is in its hitbox while its impact lasts, each once.</summary>
public sealed class AreaAttackBehaviour : SkillMeleeBehaviour, IControllerOwner
{
    private readonly HashSet<CreatureBehaviour> struck = [];
    /// <summary>
    /// Kept so that the loop doesn't make a new delegate in each step.
    /// </summary>
    private Action<CreatureBehaviour>? strike;
    private Routine? hitting;

    public IController Controller { get; set; } = null!;

    public override void Attack()
    {
        base.Attack();
        Controller.Face(Target);
    }

    public override void Impact()
    {
        base.Impact();
        // An earlier routine still running would share the struck set with the new one.
        Stop(hitting);
        hitting = Run(Hitting());
    }

    public override void Impacted()
    {
        base.Impacted();
        Stop(hitting);
    }

    public override void Attacked()
    {
        Raise(eSkillEvent.Attacked);
        Controller.SwingAgainOrEnd(this, paced: false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Controller = Object.Get<IController>()!;
    }

    protected override void OnDisabled()
    {
        // The play may end before Impacted has come, and the loop has no end of its own.
        Stop(hitting);
        base.OnDisabled();
    }

    private IEnumerator<Wait?> Hitting()
    {
        struck.Clear();
        while (true)
        {
            hitbox.Hit(Owner.Team.opponentLayerMask, strike ??= Strike);
            yield return Wait.Step;
        }
    }

    private void Strike(CreatureBehaviour creature)
    {
        if (struck.Add(creature)) Interact(creature);
    }
}
