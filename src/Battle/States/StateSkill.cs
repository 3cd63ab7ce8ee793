namespace Brix.IdleGame;

/// <summary>Plays the chosen skill until it switches itself off; immediate skills go on being used meanwhile.</summary>
public sealed class StateSkill() : FSMState(BlackboardQ5.State.스킬), IControllerOwner, FSMArgument<CreatureBehaviour>
{
    private CreatureBehaviour creature = null!;
    private Action? ended;

    public CreatureReference Target => field ??= new(deadTrigger: true);
    public IController Controller { get; set; } = null!;
    public CreatureBehaviour? Argument { set => Target.Creature = value; }

    /// <summary>The skill that is being played.</summary>
    public SkillBehaviour? SelectSkill { get; private set; }

    /// <summary>Sends the event that waits for the end of the skill.</summary>
    public Action? onRerserveEvent { get; set; }

    /// <summary>That event is "홀드".</summary>
    public bool LeadsToHold { get; set; }

    public override void Initialize(CreatureBehaviour creature)
    {
        this.creature = creature;
        Controller = creature.Object.Get<IController>()!;
        onEnter += Begin;
        onExit += End;
        if (creature.Skills.Exists(skill => skill.behaviour!.IsImmediate)) onUpdate += Update;
    }

    public override void Release()
    {
        base.Release();
        Target.Dispose();
        creature = null!;
        Controller = null!;
        SelectSkill = null;
        onRerserveEvent = null;
        LeadsToHold = false;
    }

    private void Begin()
    {
        SkillBehaviour? skill = SelectSkill = creature.FocusSkill.behaviour;
        if (skill is null)
        {
            OnDisableSkill();
            return;
        }
        skill.Target = Target.Creature;
        // Listen first: a skill may end while it starts.
        skill.AddSkillEvent(eSkillEvent.Disable, ended ??= OnDisableSkill);
        skill.Enabled = true;
    }

    private void Update()
    {
        if ((Target.Creature ?? Controller.GetNearTarget(SelectSkill!)) is { } target)
            Controller.ImmediateSkill(target);
    }

    private void End()
    {
        SkillBehaviour? skill = SelectSkill;
        SelectSkill = null;
        onRerserveEvent = null;
        LeadsToHold = false;
        if (skill is null) return;
        skill.RemoveSkillEvent(eSkillEvent.Disable, ended!);
        // A skill that was cut short and stayed on would never be ready again.
        skill.Enabled = false;
    }

    private void OnDisableSkill()
    {
        Action? reserved = onRerserveEvent;
        onRerserveEvent = null;
        creature.FSM!.Transition(BlackboardQ5.Event.정지);
        reserved?.Invoke();
    }
}
