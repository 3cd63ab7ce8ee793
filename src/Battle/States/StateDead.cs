namespace Brix.IdleGame;

/// <summary>Entering it is the creature's death.</summary>
public sealed class StateDead() : FSMState(BlackboardQ5.State.죽음)
{
    public override void Initialize(CreatureBehaviour creature) => onEnter += creature.OnDeadTrigger;
}
