using System.Globalization;
using Brix.IdleGame;
using Engine;

namespace Brix;

public sealed partial class Scenario
{
    private readonly List<CreatureBehaviour> tempCreatures = new(10);

    /// <summary>Stands for the run under way. A routine that finds another one here has been ended.</summary>
    private object? doing;
    private string when = "";
    private bool skip;

    /// <summary>Runs once, when the current step or the run ends.</summary>
    public static event Action? OnEndSequence;

    public bool Running => doing is not null;

    /// <summary>
    /// Plays the first part of the script whose key contains the trigger. A run under way ends first.
    /// </summary>
    public void Do(string when)
    {
        if (Running) End();
        if (Part(table, when) is not { } body)
        {
            onEnd.Raise(when);
            return;
        }
        this.when = when;
        doing = new();
        Run(Steps(body, doing));
    }

    public void End()
    {
        doing = null;
        skip = false;
        EndSequence();
        SceneCreature.RemoveUpdateAll();
        ScenarioMove.RestoreAll();
        // Whoever hears of the end may begin the next run.
        string ended = when;
        when = "";
        if (ended.Length > 0) onEnd.Raise(ended);
    }

    /// <summary>
    /// Stops waiting for the current step; in cut-scene mode it goes on at the next step that switches that mode.
    /// </summary>
    public void Skip()
    {
        if (skip || !Running) return;
        if (!ScenarioCommand.SkipTimeline()) onCutscene.Raise(false);
        Talkbox.ReleaseAll();
        skip = true;
    }

    public void SkipTalk()
    {
        if (ScenarioCommand.timeline is { } timeline) timeline.NextKeyPoint();
        else Talkbox.SkipAll();
    }

    /// <summary>Lets an object live until the current step ends.</summary>
    public void ReleaseOnEnd(SceneObject go)
    {
        if (go.Get<BrixObject>() is not { } pooled)
        {
            OnEndSequence += go.Destroy;
            return;
        }
        OnEndSequence += pooled.Release;
        pooled.onRelease.Add(() => OnEndSequence -= pooled.Release);
    }

    /// <summary>What a script has for a trigger.</summary>
    internal static DictionaryObject? Part(DictionaryObject? script, string when) => script?.FirstOrDefault(part =>
        part.Key.Contains(when, StringComparison.Ordinal)).Value as DictionaryObject;

    private static void EndSequence() => OnceList.Run(ref OnEndSequence);

    private static SortedDictionary<int, object?> Sort(DictionaryObject body)
    {
        SortedDictionary<int, object?> steps = [];
        foreach ((string key, object? step) in body)
        {
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)
                && !steps.TryAdd(number, step))
                throw new InvalidDataException($"There are two steps {number}.");
        }
        return steps;
    }

    private IEnumerator<Wait?> Steps(DictionaryObject body, object run)
    {
        onStart.Raise(when);
        SortedDictionary<int, object?> steps = [];
        if (doing != run || !Try("", () => steps = Sort(body))) yield break;
        foreach ((int number, object? step) in steps)
        {
            if (skip && Cutscene && step is DictionaryObject keys && !keys.ContainsKey(ScenarioCommand.CutsceneCommand))
                continue;
            skip = false;

            // A list for each step: what was skipped may still complete, and must not count for a later one.
            List<string> waiting = new(10);
            if (!Try($", step {number}", () => Start(step, waiting))) yield break;
            while (doing == run && waiting.Count > 0 && !skip) yield return null;
            if (doing == run) EndSequence();
            if (doing != run) yield break;
        }
        End();
    }

    private void Start(object? step, List<string> waiting)
    {
        foreach ((string key, object? data) in step as DictionaryObject
            ?? throw new InvalidDataException("A step must be an object."))
        {
            if (ScenarioCommand.Commands.TryGetValue(key, out ScenarioCommand.Command? command))
            {
                command(data, Entry(key));
                continue;
            }
            var actions = data as DictionaryObject
                ?? throw new InvalidDataException($"\"{key}\" is no command, and has no actions.");
            foreach (CreatureBehaviour creature in SceneCreature.Get(key, false, tempCreatures))
            {
                foreach ((string name, object? value) in actions)
                {
                    if (!ScenarioAction.Actions.TryGetValue(name, out ScenarioAction.Act? act))
                        throw new InvalidDataException($"There is no action \"{name}\".");
                    act(creature, value, Entry(creature.Object.Name + name));
                }
            }
        }

        Action Entry(string name)
        {
            waiting.Add(name);
            return () => waiting.Remove(name);
        }
    }

    /// <summary>A broken script ends its run, and leaves a field that can be fought.</summary>
    private bool Try(string place, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception fault)
        {
            Log.Error($"The script of field {fieldID:X8} is broken at \"{when}\"{place}: {fault.Message}");
            GiveBack();
            SceneCreature.Clear();
            Q5.Field.Instance?.disableSpawnMonsters = false;
            FadeInOut.FadeIn(Theatre.Curtain);
            End();
            return false;
        }
    }
}
