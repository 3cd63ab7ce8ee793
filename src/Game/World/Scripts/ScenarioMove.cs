using System.Numerics;
using Brix.IdleGame;
using Engine;
using static Brix.BlackboardQ5;

namespace Brix;

/// <summary>
/// Stands in for a creature's brain in its move state, and walks it along a straight line until it has passed its goal.
/// A walk also ends with the run, with the creature, and when something stands in its way for too long.
/// </summary>
public sealed class ScenarioMove : IController
{
    private const float Ahead = 10, Patience = 2;

    private static readonly List<ScenarioMove> walks = [];

    private readonly Vector3 goal, forward;
    private readonly CreatureController controller;
    private readonly CreatureReference creature;
    private readonly Action onFinish;
    private readonly float speed;
    private object? originSpeed;
    private IController? origin;
    private Routine? watch;

    /// <param name="speed">0 is the creature's own.</param>
    public ScenarioMove(Vector3 goal, CreatureController controller, float speed, Action onFinish)
    {
        this.goal = goal;
        this.controller = controller;
        this.speed = speed;
        this.onFinish = onFinish;
        creature = new(deadTrigger: false, controller.Creature);
        forward = ScenarioAction.Direction(controller.Creature.Position, goal);
    }

    public bool Moveable => controller.Moveable;
    public float MoveAnimationSpeed
    {
        get => controller.MoveAnimationSpeed;
        set => controller.MoveAnimationSpeed = value;
    }
    public float AttackAnimationSpeed
    {
        get => controller.AttackAnimationSpeed;
        set => controller.AttackAnimationSpeed = value;
    }
    public Func<CreatureSkill> SelectSkill { get => controller.SelectSkill; set => controller.SelectSkill = value; }

    private IControllerOwner? MoveState => creature.Creature?.FSM?.FindState(State.이동) as IControllerOwner;

    public void Do()
    {
        walks.Find(walk => walk.controller == controller)?.RestoreMove();
        CreatureBehaviour walker = controller.Creature;
        if (walker.State == State.홀드) controller.Transition(Event.시작);
        DictionaryObject stats = walker.Properties!;
        originSpeed = stats.Numeric(Property.이동속도, 0.0);
        if (speed > 0) stats[Property.이동속도] = (double)speed;
        walks.Add(this);

        float pace = stats.Float(Property.이동속도),
            expected = pace > 0 ? Vector3.Distance(walker.Position, goal) / pace : 0;
        SetOut();
        watch = BehaviourManager.AddCoroutine(Watch(Clock.Time + (expected + 1) * Patience));
    }

    /// <summary>Ends the walk: the creature has its brain and its speed back.</summary>
    public void RestoreMove()
    {
        if (!walks.Remove(this)) return;
        BehaviourManager.RemoveCoroutine(watch);
        // The stick may have let go of the creature meanwhile.
        if (MoveState is { } state && state.Controller == this)
            state.Controller = origin is Joystick stick && stick.Target != controller ? controller : origin!;
        if (speed > 0) creature.Creature?.Properties?[Property.이동속도] = originSpeed;
        creature.Dispose();
        onFinish();
    }

    public bool Move(ref CreatureBehaviour? target)
    {
        Vector3 position = controller.Creature.Position;
        if (Vector3.Dot(position - goal, forward) >= 0)
        {
            RestoreMove();
            return false;
        }
        // Or the state would have it attack on the way.
        target = null;
        controller.Destination = position + forward * Ahead;
        controller.Look(position + forward * Ahead);
        return true;
    }

    public Transform? FindLookTarget() => null;

    public void Stop() => controller.Stop();
    public void Look(Vector3 point) => controller.Look(point);
    public bool CheckAttackRange(SkillBehaviour skill, CreatureBehaviour? target) =>
        controller.CheckAttackRange(skill, target);
    public CreatureBehaviour? FindTarget(SkillBehaviour skill, CreatureBehaviour? ignore = null) =>
        controller.FindTarget(skill, ignore);
    public CreatureBehaviour? GetNearTarget(SkillBehaviour skill) => controller.GetNearTarget(skill);
    public void ImmediateSkill(CreatureBehaviour target) => controller.ImmediateSkill(target);

    internal static void RestoreAll()
    {
        while (walks.Count > 0) walks[^1].RestoreMove();
    }

    internal static void Reset() => walks.Clear();

    private void SetOut()
    {
        if (MoveState is { } state && state.Controller != this)
        {
            origin = state.Controller;
            state.Controller = this;
        }
        controller.Transition<CreatureBehaviour?>(Event.이동, null);
    }

    /// <summary>The move state stops by itself while no skill is ready, and a stun stops it too.</summary>
    private IEnumerator<Wait?> Watch(double deadline)
    {
        yield return Wait.Step;
        while (creature.Creature is { IsDead: false } walker && Clock.Time < deadline)
        {
            if (walker.State == State.정지 || MoveState?.Controller != this) SetOut();
            yield return Wait.Step;
        }
        if (creature.Creature?.State == State.이동) controller.Transition(Event.정지);
        RestoreMove();
    }
}
