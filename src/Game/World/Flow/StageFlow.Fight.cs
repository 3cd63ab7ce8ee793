using Brix.IdleGame;
using Engine;

namespace Brix;

internal sealed partial class StageFlow
{
    private Outcome outcome = Outcome.Left;

    private enum Outcome
    {
        Won,
        Lost,
        GivenUp,
        /// <summary>For another field, without a rule: the next start overwrites the record of this one.</summary>
        Left,
        /// <summary>Won, but the documents don't allow it.</summary>
        Void,
    }

    private void BindFight()
    {
        game.onNextBattle.Bind(() => Guarded(battlefield.SpawnMonsters));
        // A step later, for a duel's opponent only comes with this event; without him the empty wave would be a win.
        battlefield.onMonsterSpawned.Bind(() => BehaviourManager.FixedOnceUpdate += WaveStands);
        play.onTimeout.Bind(() => Guarded(game.Timeout));
        game.onSuccess.Bind(() => Decide(won: true));
        game.onFailed.Bind(() => Decide(won: false));
    }

    private void Fight()
    {
        Now = Phase.Fight;
        play.Pause = false;
        game.GameStart();
        game.Battle();
        onFight.Raise();
        game.EnableEntryField = true;
    }

    private void WaveStands() => Guarded(() =>
    {
        if (IsDuel && !versus.OnField) throw new InvalidOperationException("The opponent has not come.");
        play.BattleUpdate();
        onWave.Raise();
        game.Battle();
    });

    /// <summary>A step of the fight that fails would leave nothing to wait for, so it ends the field.</summary>
    private void Guarded(Action step)
    {
        if (Now != Phase.Fight) return;
        try
        {
            step();
        }
        catch (Exception fault)
        {
            Log.Error($"The field {battlefield.FieldID} can't be played: {fault}");
            EndFight(Outcome.Left);
        }
    }

    private void Decide(bool won)
    {
        if (EndFight(won ? Outcome.Won : Outcome.Lost)) onDecided.Raise(won);
    }

    /// <summary>Only the first end of a fight counts.</summary>
    private bool EndFight(Outcome how)
    {
        if (Now != Phase.Fight) return false;
        Now = Phase.Result;
        outcome = how;
        play.Pause = true;
        game.EnableEntryField = false;
        game.CancelSteps();
        battlefield.StopSequence();
        BehaviourManager.FixedOnceUpdate -= WaveStands;
        foreach (CreatureBehaviour creature in battlefield.Creatures.Where(creature => !creature.IsDead).ToArray())
            creature.Controller.Transition(BlackboardQ5.Event.홀드);
        // A blow that is on its way fells nobody whose party has won.
        IEnumerable<CreatureBehaviour> winners =
            how == Outcome.Won ? Party.Members : how == Outcome.Lost ? battlefield.Monsters : [];
        foreach (CreatureBehaviour winner in winners)
        {
            // The party may still have this check from its last win.
            winner.Controller.AddDeadCheck(CanFall, false);
            winner.Controller.AddDeadCheck(CanFall, true);
        }
        return true;
    }

    private bool CanFall() => Now == Phase.Fight;
}
