/*
 * Steers a creature at every battle step while it walks. Update picks the skill anew, lets the
 * controller move and adjust the target, and sends 공격 once the skill reaches it, or 정지 when no
 * skill is ready or the move fails. IsBlocked measures progress with nearest and blocked, which
 * Begin resets. Controller calls may change the state or release the creature, so Update checks
 * Current after them.
 */
using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>Walks towards a target until the chosen skill reaches it.</summary>
public sealed class StateMove() : FSMState(BlackboardQ5.State.이동), IControllerOwner, FSMArgument<CreatureBehaviour>
{
    private const float Patience = .75f, Headway = .2f;

    private CreatureBehaviour creature = null!;
    private float nearest, blocked;

    public CreatureReference Target => field ??= new(deadTrigger: true);
    public IController Controller { get; set; } = null!;
    public CreatureBehaviour? Argument { set => Target.Creature = value; }

    public override void Initialize(CreatureBehaviour creature)
    {
        this.creature = creature;
        Controller = creature.Object.Get<IController>()!;
        onEnter += Begin;
        onUpdate += Update;
        onExit += End;
    }

    public override void Release()
    {
        base.Release();
        Target.Dispose();
        creature = null!;
        Controller = null!;
    }

    private void Begin()
    {
        nearest = float.PositiveInfinity;
        blocked = 0;
        // Scales the walk animation to the speed: a stat of 3 over a base of 2 gives 1.5, a
        // missing stat 0.
        Controller.MoveAnimationSpeed =
            (creature.Properties?.Float(BlackboardQ5.Property.이동속도) ?? 0) / creature.Data.speed;
    }

    private void Update()
    {
        creature.FocusSkill = Controller.SelectSkill();
        // A blocked target is passed on as null, and Move may put another in its place.
        CreatureBehaviour? target = Target.Creature is { } known && !IsBlocked(known) ? known : null;
        if (creature.FocusSkill.behaviour is not { IsReady: true } skill || !Controller.Move(ref target))
        {
            creature.FSM!.Transition(BlackboardQ5.Event.정지);
            return;
        }
        if (creature?.FSM?.Current != this) return; // the brain has ended the walk
        Target.Creature = target;
        if (target is null) return;

        Controller.ImmediateSkill(target);
        if (creature?.FSM?.Current != this || !Controller.CheckAttackRange(skill, target)) return;
        Controller.Stop();
        creature.FSM.Transition(BlackboardQ5.Event.공격, target);
    }

    /// <summary>
    /// Who has come no nearer for a while chooses anew, or he would push past the very enemy who bars his way.
    /// </summary>
    private bool IsBlocked(CreatureBehaviour target)
    {
        float distance = Vector3.Distance(creature.Position, target.Position);
        // With nearest at 5, a distance of 4.9 is no headway and the wait goes on, while 4.7
        // starts it anew. At infinity any finite distance counts.
        if (distance < nearest - Headway)
        {
            nearest = distance;
            blocked = 0;
        }
        blocked += Clock.FixedStep;
        if (blocked < Patience) return false;
        nearest = float.PositiveInfinity;
        blocked = 0;
        return true;
    }

    private void End()
    {
        Target.Dispose();
        Controller.MoveAnimationSpeed = 1;
        Controller.Stop();
    }
}
