using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class SacrificeData : SkillData
{
    public override Type BehaviourType => typeof(SacrificeBehaviour);
}

/// <summary>
/// The last of a team on the field brings the hero back, or else another of the fallen.
/// It works once each time its owner is given his stats.
/// </summary>
public sealed class SacrificeBehaviour : SkillRangeBehaviour
{
    private const float AboveGround = .1f;

    private bool wipedOut, spent;

    public override bool IsReady => wipedOut && !spent && base.IsReady && SacrificeTarget is { IsDead: true };

    public CreatureBehaviour? SacrificeTarget =>
        Creatures.Hero(Owner.Team.team)
        ?? Creatures.TeamCreatures.GetValueOrDefault(Owner.Team.team)?.FindLast(mate => mate != Owner);

    public override void Impact()
    {
        if (SacrificeTarget is not { IsDead: true } fallen)
        {
            Enabled = false;
            return;
        }
        spent = true;
        // The last blow may have taken more than there was.
        if (fallen.Properties!.Long(생명력) < 0) fallen.Properties[생명력] = 0L;
        fallen.Restore();
        fallen.FSM!.Transition(BlackboardQ5.Event.홀드);
        fallen.FSM.Transition(BlackboardQ5.Event.시작);
        Target = fallen;
        base.Impact();
    }

    public override IProjectile? SpawnProjectile()
    {
        IProjectile light = base.SpawnProjectile()!;
        light.BrixObject.Transform.Position = goal.SetY(AboveGround);
        return light;
    }

    public void OnInitialized() => Owner.AddEvent(CreatureTrigger.InitializedData, OnInitializedData);

    public void OnInitializedData(CreatureBehaviour creature)
    {
        wipedOut = false;
        spent = false;
        // Who lives on is given his stats again after every field.
        StopWatching(creature);
        Blackboard.Field.OutField += OutField;
        creature.AddEvent(CreatureTrigger.DeadTrigger, StopWatching);
    }

    public void OutField(CreatureBehaviour another)
    {
        if (another != Owner && Blackboard.Field.GetCreatureCount(Owner.Team.layerMask) <= 1) wipedOut = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Owner.onInitialized.Add(OnInitialized);
    }

    protected override void OnDestroyed() => Blackboard.Field.OutField -= OutField;

    // It aims at nobody yet: whom it is for is dead.
    protected override void OnEnabled()
    {
        Raise(eSkillEvent.Enable);
        Attack();
    }

    private void StopWatching(CreatureBehaviour creature)
    {
        Blackboard.Field.OutField -= OutField;
        creature.RemoveEvent(CreatureTrigger.DeadTrigger, StopWatching);
    }
}
