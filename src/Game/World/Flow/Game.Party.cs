using Brix.IdleGame;

namespace Brix;

public sealed partial class Game
{
    /// <summary>
    /// A death is announced once to each listener: whoever is revived, or joins in the fight, is watched anew.
    /// </summary>
    private void WatchParty()
    {
        ForgetParty();
        foreach (CreatureBehaviour member in Party.Members) Watch(member);
        IdleGame.Blackboard.Field.InField += OnEnterField;
    }

    private void ForgetParty()
    {
        foreach (CreatureBehaviour member in Party.Members) Forget(member);
        IdleGame.Blackboard.Field.InField -= OnEnterField;
    }

    private void Watch(CreatureBehaviour member)
    {
        Forget(member);
        member.AddEvent(CreatureTrigger.DeadTrigger, OnDeadPlayer);
        member.AddEvent(CreatureTrigger.Restore, OnRestorePlayer);
    }

    private void Forget(CreatureBehaviour member)
    {
        member.RemoveEvent(CreatureTrigger.DeadTrigger, OnDeadPlayer);
        member.RemoveEvent(CreatureTrigger.Restore, OnRestorePlayer);
    }

    private void OnEnterField(CreatureBehaviour creature)
    {
        if (!Party.Members.Contains(creature)) return;
        Field.AddCreature(creature, "", extra: false);
        Watch(creature);
    }

    private void OnRestorePlayer(CreatureBehaviour member) => Watch(member);

    private void OnDeadPlayer(CreatureBehaviour member)
    {
        // A partner that is sent away reports a death too, a moment before the next one takes its place.
        if (member.IsReleasing) return;
        member.Controller.TryDead();
        if (Party.Members.All(member => member.IsDead)) Gameover();
    }
}
