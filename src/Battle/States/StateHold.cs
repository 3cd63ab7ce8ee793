namespace Brix.IdleGame;

/// <summary>Off duty. Leaving this state is what puts a creature on the field, with all its skills ready.</summary>
public sealed class StateHold() : FSMState(BlackboardQ5.State.홀드)
{
    public override void Initialize(CreatureBehaviour creature)
    {
        onEnter += () => Rest(creature);
        onExit += () => Wake(creature);
    }

    private static void Rest(CreatureBehaviour creature)
    {
        if (creature.IsDead || creature.Controller is not { } controller) return;
        if (creature.OnField) controller.Stop();
        if (controller.PlayAnimation is { } player && !player.PlayAutomatically()) player.Play(Clips.Idle);
    }

    private static void Wake(CreatureBehaviour creature)
    {
        foreach (CreatureSkill skill in creature.Skills) (skill.behaviour as IInterval)?.ResetSkillTime();
        if (!creature.IsDead) creature.OnField = true;
    }
}
