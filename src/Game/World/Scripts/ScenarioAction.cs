/*
 * Maps the action names of a script to the code that moves, turns, hides, holds or changes a
 * creature. Scenario.Start looks a name up in Actions and calls it with the creature, the script's
 * value and a callback that takes the entry off the step's waiting list. Quick actions call it
 * before they return, while talk, walking and a plain hold hand it on to be called later. An
 * action that never called it would keep its step waiting until a skip or the end of the run.
 */
using System.Numerics;
using Brix.IdleGame;
using Engine;
using static Brix.BlackboardQ5;

namespace Brix;

/// <summary>
/// What a script lets a creature do. Each completes exactly once; with data of another kind it does nothing else.
/// </summary>
public static class ScenarioAction
{
    private const float Tiny = .00001f;

    public delegate void Act(CreatureBehaviour creature, object? data, Action finish);

    public static IReadOnlyDictionary<string, Act> Actions { get; } = new Dictionary<string, Act>
    {
        ["숨김"] = AtOnce<bool>(Hide),
        ["대화"] = (creature, data, finish) => Talk(creature, data, finish),
        ["속삭임"] = (creature, data, finish) => Talk(creature, data, finish)?.onWhisper.Raise(),
        ["시선"] = AtOnce<ListObject>((creature, look) => creature.Angles = new(0, Yaw(look, creature.Position), 0)),
        ["위치"] = AtOnce<ListObject>((creature, place) => creature.Controller.SetPosition(Place(place))),
        ["홀드"] = Hold,
        ["이동"] = Walk,
        ["언데드"] = AtOnce<bool>((creature, on) => SceneCreature.AddUndead(creature.Controller, on)),
        ["전이"] = AtOnce<string>((creature, name) => creature.Controller.Transition(name)),
        ["능력치"] = AtOnce<DictionaryObject>(SetStats),
        ["자세"] = AtOnce<string>((creature, clip) =>
            creature.Controller.Model?.Object.GetBelow<MotionPlayer>()?.Play(clip)),
    };

    /// <summary>Takes [x, y, z, anchor].</summary>
    internal static Vector3 Place(ListObject place) =>
        new Vector3(place.Float(0), place.Float(1), place.Float(2))
        + (SceneCreature.Find(place.String(3, ""))?.Position ?? default);

    /// <summary>Takes [degrees, whom to look at], and gives degrees about the vertical axis.</summary>
    internal static float Yaw(ListObject look, Vector3 from) => SceneCreature.Find(look.String(1, "")) is { } seen
        ? look.Float(0) + float.RadiansToDegrees(Direction(from, seen.Position).NormalToAngle().Y)
        : look.Float(0);

    /// <summary>
    /// Two places closer than Tiny give a zero vector, because normalizing a zero difference would
    /// yield NaN and spoil the angle made from it.
    /// </summary>
    internal static Vector3 Direction(Vector3 from, Vector3 to) =>
        Vector3.Distance(from, to) > Tiny ? Vector3.Normalize(to - from) : default;

    /// <summary>
    /// Wraps work that needs no waiting. Null or a value of another type skips the work but still
    /// finishes, so a text given to "숨김" hides nobody and the step goes on. If the work throws,
    /// finish is not reached and Scenario.Try ends the run.
    /// </summary>
    private static Act AtOnce<T>(Action<CreatureBehaviour, T> work) => (creature, data, finish) =>
    {
        if (data is T value) work(creature, value);
        finish();
    };

    /// <summary>
    /// Looks, state, OnField and talk change together, so showing a creature must undo all four.
    /// </summary>
    private static void Hide(CreatureBehaviour creature, bool hidden)
    {
        creature.Controller.SetRenderersLayer(hidden ? Layer.Hide : -1);
        creature.FSM!.Transition(hidden ? Event.홀드 : Event.시작);
        creature.OnField = !hidden;
        Dialog.EnableTalk(creature, !hidden);
    }

    private static Talkbox? Talk(CreatureBehaviour creature, object? data, Action finish)
    {
        Talkbox? bubble = null;
        if (data is ListObject talk)
            bubble = Talkbox.Say(creature, talk.String(0, "")!, finish, MathF.Max(0, talk.Float(1)));
        // Without a bubble nobody else holds the callback, so it is called here; with one, Talkbox
        // has it and a second call would be wrong.
        if (bubble is null) finish();
        return bubble;
    }

    private static void SetStats(CreatureBehaviour creature, DictionaryObject stats)
    {
        // Only the named stats are overwritten, and the values go in just as the script has them.
        foreach ((string key, object? value) in stats) creature.Properties![key] = value;
    }

    private static void Walk(CreatureBehaviour creature, object? data, Action finish)
    {
        if (data is not ListObject walk)
        {
            finish();
            return;
        }
        // The target is fixed before the move starts. With [[2, name], 0, 5] and that creature at
        // x 10 it is (12, 0, 5); if nobody is found, x is just 2.
        new ScenarioMove(new(Coordinate(0), Coordinate(1), Coordinate(2)), creature.Controller, walk.Float(3), finish)
            .Do();

        // A number, or [offset, creature].
        float Coordinate(int axis) => walk.Value(axis, null) is ListObject beside
            ? beside.Float(0)
                + (SceneCreature.Get(beside.String(1, ""), respawnCached: true, false)?.Position[axis] ?? 0)
            : walk.Float(axis);
    }

    private static void Hold(CreatureBehaviour creature, object? data, Action finish)
    {
        string key = creature.Object.Name + Event.홀드;
        // A new order for this creature first drops the wait that an earlier one left under the
        // same key, or that wait could still start him.
        SceneCreature.RemoveUpdate(key);
        if (data is bool hold)
        {
            BehaviourManager.AddCoroutine(Send(creature, hold ? Event.홀드 : Event.시작, finish));
            return;
        }
        // Finishes before the conditions are set up, so the step does not wait for them and the
        // hold can outlast it.
        finish();
        if (data is not DictionaryObject entries) return;

        SceneConditions conditions = HoldConditions(creature, entries);
        CreatureReference held = new(deadTrigger: false, creature);
        conditions.Over += held.Dispose;
        // He is held only if Await accepts the conditions. When they are met he is started through
        // the reference, which may have no creature by then.
        if (conditions.Await(key, () => held.Creature?.FSM!.Transition(Event.시작), replaced: null))
            creature.FSM!.Transition(Event.홀드);
    }

    /// <summary>
    /// A skill puts the event off. It may be dropped, by death or for a later one: then no notice comes.
    /// </summary>
    private static IEnumerator<Wait?> Send(CreatureBehaviour creature, string name, Action finish)
    {
        bool taken = false;
        // The notice may come within this call; then the loop below does not wait at all.
        creature.Controller.Transition(name, () => taken = true);
        while (!taken && creature.Alive && creature.Controller.HasReservedEvent) yield return null;
        finish();
    }

    private static SceneConditions HoldConditions(CreatureBehaviour creature, DictionaryObject entries)
    {
        SceneConditions conditions = new();
        if (entries.List("거리", false) is { } distance) conditions.CheckDistance(distance);
        if (entries.ContainsKey("시간"))
        {
            float left = entries.Float("시간");
            // Each check takes Clock.Delta off the captured rest: 1 with a delta of 0.25 is met at
            // the fourth check.
            conditions.Add(() => (left -= Clock.Delta) <= 0);
        }
        if (entries.String("상호작용", null) is { } stat)
        {
            // The flag stays set once the stat has changed, so a change between two checks is not
            // lost. The listener goes when the conditions are over.
            bool changed = false;
            InteractionEvent change = new(stat, Interaction.Trigger.변화, () => changed = true);
            creature.Interactor.AddEvent(change);
            conditions.Add(() => changed);
            conditions.Over += () => creature.Interactor.RemoveEvent(change);
        }
        return conditions;
    }
}
