using Engine;

namespace Brix.IdleGame;

/// <summary>
/// A pooled object that fights: the hero, a partner, a monster, a summon. It is spawned, given graph, team and stats,
/// put on the field by its states, dies, and lies there until it is revived or released.
/// </summary>
public sealed partial class CreatureBehaviour : BrixObject
{
    [Flags]
    public enum CreatureFlag
    {
        Field = 65536,
        Dead = 131072,
        InitializedData = 262144,
    }

    private Interaction interaction;
    private TeamLayer team;
    private FSM? fsm;
    private bool deathUntold;

    public required CreatureData Data { get; init; }

    /// <summary>On only while the creature is on the field.</summary>
    public required CylinderCollider Collider { get; init; }

    /// <summary>One for each skill component of the object; the first is the basic attack.</summary>
    public List<CreatureSkill> Skills { get; } = [];

    /// <summary>The skill that it is about to use, or uses.</summary>
    public CreatureSkill FocusSkill { get; set; }

    /// <summary>Its own brain, whoever steers it at the moment.</summary>
    public CreatureController Controller => field ??= Object.Get<CreatureController>()!;

    public Interactor Interactor { get; } = new();
    public Interaction Interaction => interaction;

    /// <summary>True while it dies because it is being put away.</summary>
    public bool IsReleasing { get; private set; }

    public bool IsDead
    {
        get => CheckFlag(CreatureFlag.Dead);
        set => SetFlag(CreatureFlag.Dead, value);
    }

    /// <summary>Only on the field can it be found and hit.</summary>
    public bool OnField
    {
        get => CheckFlag(CreatureFlag.Field);
        set
        {
            if (OnField == value) return;
            if (Collider.Alive) Collider.Enabled = value;
            SetFlag(CreatureFlag.Field, value);
            if (value) Blackboard.Field.In(this);
            else Blackboard.Field.Out(this);
        }
    }

    public TeamLayer Team
    {
        get => team;
        set
        {
            if (team.team == value.team)
            {
                team = value;
                return;
            }
            Creatures.RemoveTeam(team.team, this);
            if (OnField) Blackboard.Field.Out(this);
            team = value;
            Collider.Object.Layer = value.layer;
            if (OnField) Blackboard.Field.In(this);
            Creatures.AddTeam(value.team, this);
            Raise(CreatureTrigger.UpdatedTeam);
        }
    }

    /// <summary>Takes a template, and gives the clone of it that runs for this creature.</summary>
    public FSM? FSM
    {
        get => fsm;
        set
        {
            fsm?.Release();
            fsm = value?.New(this);
            foreach (StateEvent state in states) state.State = fsm?.FindState(state.name);
        }
    }

    /// <summary>The name of the state that it is in.</summary>
    public string? State => fsm?.Current?.State;

    /// <summary>Its stats. Setting them works out the values of its skills anew.</summary>
    public DictionaryObject? Properties
    {
        get => interaction.Data;
        set
        {
            if (value is null)
            {
                interaction = default;
                return;
            }
            Interactor.Initialize(
                this, value,
                interactions.ConvertAll(e => new InteractionEvent(e.property, e.trigger, e.onUpdated.Raise)));
            interaction.Owner = Interactor;
            foreach (CreatureSkill skill in Skills)
            {
                value[skill.data!.Name] = skill.behaviour!.Properties;
                skill.behaviour.MakeProperties();
            }
            Raise(CreatureTrigger.InitializedData);
            SetFlag(CreatureFlag.InitializedData, true);
        }
    }

    public bool CheckFlag(CreatureFlag flag) => (this.flag & (Flag)flag) != 0;

    public void SetFlag(CreatureFlag flag, bool add) =>
        this.flag = add ? this.flag | (Flag)flag : this.flag & ~(Flag)flag;

    /// <summary>The empty pair when it has no such skill.</summary>
    public CreatureSkill GetSkill(string name) => Skills.Find(skill => skill.data?.Name == name);

    public override void Initialize()
    {
        base.Initialize();
        Creatures.Initialized(this);
    }

    /// <summary>Its death, once in a life.</summary>
    public void OnDeadTrigger()
    {
        if (!IsDead)
        {
            IsDead = true;
            deathUntold = true;
            foreach (CreatureSkill skill in Skills) skill.behaviour!.Release();
        }
        // Whoever hears of a summon's end may have put its owner away, and his death was told then.
        if (!deathUntold) return;
        deathUntold = false;
        OnField = false;
        Raise(CreatureTrigger.DeadTrigger);
        if (IsDead) GetEvent(CreatureTrigger.DeadTrigger)?.ClearAdded();
    }

    /// <summary>Puts it back on the field alive, with these stats or with those it has.</summary>
    public void Restore(DictionaryObject? properties = null)
    {
        properties ??= Properties;
        Raise(CreatureTrigger.Restore);
        foreach (CreatureSkill skill in Skills) skill.behaviour!.Enabled = false;
        IsDead = false;
        OnField = true;
        Properties = properties;
    }

    public override void Release()
    {
        if (BehaviourManager.ApplicationQuit || !Alive || IsReleasing || !Initialized) return;
        IsReleasing = true;
        try
        {
            Leave();
            base.Release();
        }
        finally
        {
            IsReleasing = false;
        }
        Creatures.Released(this);
    }

    protected override void OnCreated()
    {
        Data.Initialize();
        if (Models.Count > 0) Rotation = Models[0].Rotation;
        Collider.Enabled = false;
    }

    // One that goes down with its scene is never released, but must not stay listed or on the clock.
    protected override void OnDestroyed()
    {
        if (BehaviourManager.ApplicationQuit || !Initialized) return;
        IsReleasing = true;
        Leave();
        Creatures.Released(this);
    }

    private void Leave()
    {
        OnDeadTrigger();
        Team = new(IdleGame.Team.None);
        Interactor.Dispose();
        foreach (CreatureEvent known in events) known.onEvent.ClearAdded();
        foreach (PropertyEvent known in interactions) known.onUpdated.ClearAdded();
        Properties = null;
        FSM = null;
        FocusSkill = default;
        foreach (StateEvent state in states) state.Release();
    }
}
