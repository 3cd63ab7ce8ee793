using Brix.IdleGame;

namespace Brix;

public static partial class ScenarioCommand
{
    private const string WaitCommand = "대기";

    private static void WaitFor(object? data, Action finish)
    {
        if (data is DictionaryObject entries) ReadConditions(entries).Await(WaitCommand, finish, replaced: finish);
        else if (INumerics.ToFloat(data, 0) is > 0 and var seconds) BehaviourManager.Alarm(seconds, finish);
        else finish();
    }

    private static SceneConditions ReadConditions(DictionaryObject entries)
    {
        SceneConditions conditions = new();
        foreach ((string key, object? value) in entries)
        {
            if (key == "거리")
            {
                if (value is ListObject distance) conditions.CheckDistance(distance);
                continue;
            }
            foreach (CreatureBehaviour creature in SceneCreature.Get(key, true, []))
            {
                if (value is ListObject state) AddState(conditions, creature, state.String(0, "")!, state.Bool(1));
                else if (value is "소멸") AddGone(conditions, creature);
            }
        }
        return conditions;
    }

    /// <summary>
    /// A creature that is released is not waited for any longer, nor, when its death is awaited, one that has died.
    /// </summary>
    private static void AddState(SceneConditions conditions, CreatureBehaviour creature, string state, bool expected)
    {
        CreatureReference watched = new(deadTrigger: expected && state == BlackboardQ5.State.죽음, creature);
        conditions.Add(() => watched.Creature is not { } there || (there.State == state) == expected);
        conditions.Over += watched.Dispose;
    }

    private static void AddGone(SceneConditions conditions, CreatureBehaviour creature)
    {
        CreatureReference watched = new(deadTrigger: false, creature);
        conditions.Add(() => watched.Creature is null);
        conditions.Over += watched.Dispose;
    }
}
