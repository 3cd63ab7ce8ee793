using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Plays one skill of a creature, for as long as it is switched on. The skill state switches it on; the moments of
/// the creature's clip then drive it: Attack, Impact, Impacted, and Attacked, which switches it off.
/// </summary>
public abstract class SkillBehaviour : BrixObjectPool
{
    private readonly Action?[] runtimeEvents = new Action?[SkillEvent.MaxType];
    private readonly CreatureReference target = new(deadTrigger: true);
    private Action<CreatureBehaviour>? interact;

    public SkillData data { get; set; } = null!;

    /// <summary>Of two for the same moment only the later one counts.</summary>
    public List<SkillEvent> skillEvents { get; } = [];

    public SkillData Data => data;
    public CreatureBehaviour Owner => field ??= Object.Get<CreatureBehaviour>()!;

    /// <summary>The skill's values for its owner.</summary>
    public DictionaryObject Properties { get; } = [];

    /// <summary>None once it has died.</summary>
    public CreatureBehaviour? Target
    {
        get => target.Creature;
        set => target.Creature = value;
    }

    public float AttackRange => Properties.Float(BlackboardQ5.Property.공격범위);

    /// <summary>Whether the creature has it at hand.</summary>
    public bool Select
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Raise(value ? eSkillEvent.Select : eSkillEvent.Deselect);
        }
    }

    /// <summary>A new hit of this skill. Whoever asks for it disposes it.</summary>
    public SkillInteraction SkillInteraction =>
        new(data, data.Operations, Owner.Interaction, runtimeEvents[(int)eSkillEvent.Interacted]);

    public virtual bool IsReady => Select && !Enabled && !Owner.IsDead;

    /// <summary>Whether it is used within one call, beside whatever the creature does.</summary>
    public virtual bool IsImmediate => false;

    public virtual int TargetLayerMask => Owner.Team.opponentLayerMask;

    public DictionaryObject MakeProperties() => data.MakeProperties(Owner.Properties!.ToParameters(), Properties);

    /// <summary>Works out its values anew in the middle of a fight. The wait since its last use goes on.</summary>
    public void RenewProperties()
    {
        bool used = Properties.TryGetValue(BlackboardQ5.Property.스킬시간, out object? lastUse);
        MakeProperties();
        if (used) Properties[BlackboardQ5.Property.스킬시간] = lastUse;
    }

    public virtual void Attack() => Raise(eSkillEvent.Attack);

    public virtual void Impact() => Raise(eSkillEvent.Impact);

    public virtual void Impacted() => Raise(eSkillEvent.Impacted);

    public virtual void Attacked()
    {
        Raise(eSkillEvent.Attacked);
        Enabled = false;
    }

    /// <summary>One whole use without the skill state. False when the target is dead or out of range.</summary>
    public virtual bool Immediate(CreatureBehaviour target, float attackRange)
    {
        if (target.IsDead || !Collision.Range(Owner.Position, attackRange, target)) return false;
        Target = target;
        Enabled = true;
        Attack();
        Impact();
        Enabled = false;
        return true;
    }

    /// <summary>Whether the player may start it at that target.</summary>
    public virtual bool CheackPlay(float attackRange, CreatureBehaviour? target) =>
        Collision.Range(Owner.Position, attackRange, target);

    /// <summary>Applies one hit to a creature.</summary>
    public void Interact(CreatureBehaviour target)
    {
        if (data.Operations.Count == 0) return;
        SkillInteraction hit = SkillInteraction;
        try
        {
            hit.Interact(Transform, target);
        }
        finally
        {
            hit.Dispose();
        }
    }

    /// <summary>Applies one hit to every opponent within a range of the owner.</summary>
    public void Interact(float range) =>
        Collision.Range(Owner.Position, range, Owner.Team.opponentLayerMask, interact ??= Interact);

    /// <summary>Listens until the owner dies.</summary>
    public void AddSkillEvent(eSkillEvent type, Action action) => runtimeEvents[(int)type] += action;

    public void RemoveSkillEvent(eSkillEvent type, Action action) => runtimeEvents[(int)type] -= action;

    public override void Release()
    {
        base.Release();
        // What is still in the air hits as hard as it would have while its owner lived.
        if (Properties.Count > 0 && Owner.Properties is { } stats) stats[data.Name] = Properties.CloneInChildren();
        Properties.Clear();
        BindSkillEvents();
        if (Alive) Enabled = false;
    }

    /// <summary>A skill that fails is logged and ends; its creature fights on.</summary>
    internal void Fail(Exception fault)
    {
        Log.Error(fault, Object);
        if (Alive) Enabled = false;
    }

    protected void Raise(eSkillEvent type) => runtimeEvents[(int)type]?.Invoke();

    protected override void OnCreated()
    {
        base.OnCreated();
        BindSkillEvents();
    }

    protected override void OnEnabled()
    {
        Raise(eSkillEvent.Enable);
        Attack();
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit) return;
        base.Release();
        Raise(eSkillEvent.Disable);
        if (!Enabled) Target = null;
    }

    protected override void OnHookFailed()
    {
        if (Enabled) Enabled = false;
        else Raise(eSkillEvent.Disable);
    }

    private void BindSkillEvents()
    {
        Array.Clear(runtimeEvents);
        foreach (SkillEvent bound in skillEvents) runtimeEvents[(int)bound.type] = bound.onEvent.Raise;
    }
}
