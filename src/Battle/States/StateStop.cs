/*
 * Looks for work at every battle step. Update returns early while no skill is ready, turns the
 * creature towards something to look at if there is no target, and otherwise passes the target on
 * with 공격 or 이동.
 */
namespace Brix.IdleGame;

/// <summary>Stands and looks for work: picks a skill and a target, then attacks or sets out.</summary>
public sealed class StateStop() : FSMState(BlackboardQ5.State.정지), IControllerOwner
{
    private CreatureBehaviour creature = null!;

    public IController Controller { get; set; } = null!;

    public override void Initialize(CreatureBehaviour creature)
    {
        this.creature = creature;
        Controller = creature.Object.Get<IController>()!;
        onEnter += () => Controller.Stop();
        onUpdate += Update;
    }

    public override void Release()
    {
        base.Release();
        creature = null!;
        Controller = null!;
    }

    private void Update()
    {
        creature.FocusSkill = Controller.SelectSkill();
        if (creature.FocusSkill.behaviour is not { IsReady: true } skill) return;

        if (Controller.GetNearTarget(skill) is not { } target)
        {
            if (Controller.FindLookTarget() is { } look) Controller.Look(look.Position);
            return;
        }
        Controller.ImmediateSkill(target);
        // The immediate skill may have changed the state or, through Release, set creature to
        // null, hence the null check.
        if (creature?.FSM?.Current != this) return; // that hit has ended the fight

        // Out of range and not moveable, the creature stays here and tries again at the next step.
        if (Controller.CheckAttackRange(skill, target)) creature.FSM.Transition(BlackboardQ5.Event.공격, target);
        else if (Controller.Moveable) creature.FSM.Transition(BlackboardQ5.Event.이동, target);
    }
}
