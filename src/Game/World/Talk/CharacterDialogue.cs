using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// All that one character says: lines for events, chatter from time to time, and the answers that a line calls for.
/// </summary>
public sealed class CharacterDialogue
{
    private const string Randoms = "Randoms", Triggers = "Triggers", Delay = "Delay", AnyPartner = "파트너";

    private readonly Dictionary<string, DialogStrings> dialogueStrings = [];
    private readonly Dictionary<string, TriggerDialogue> triggerDialogues = [];
    private readonly RandomDialogue[] randomDialogues;
    private readonly Queue<RandomDialogue> randoms = [];
    private readonly List<Routine?> timers = [];

    /// <summary>When the chatter's next lines are due. It outlives the field, however short that is.</summary>
    private readonly List<double> due = [];

    private sealed record RandomDialogue(RangeFloat range, DialogStrings strings);

    private sealed record TriggerDialogue(float delay, (string Character, DialogStrings Strings)[] targetStrings);

    /// <param name="file">None gives a character who says nothing.</param>
    public CharacterDialogue(DictionaryObject? file)
    {
        file ??= [];
        randomDialogues = [.. file.List(Randoms, true).Select(ReadRandom)];
        foreach ((string key, object? trigger) in file.Dictionary(Triggers, true))
            triggerDialogues[key] = ReadTrigger(key, trigger);
        foreach ((string key, object? lines) in file)
            if (key is not (Randoms or Triggers)) dialogueStrings[key] = new(lines);
    }

    /// <summary>The timers of the chatter run on, but nothing is said.</summary>
    public static bool DisableRandomTalk { get; set; } = true;

    /// <summary>Who chatters; none while nobody does.</summary>
    public CreatureBehaviour? randomTarget { get; private set; }

    /// <summary>Takes over the lines for those events for which it has none.</summary>
    public void FallBackOn(CharacterDialogue other)
    {
        foreach ((string key, DialogStrings lines) in other.dialogueStrings) dialogueStrings.TryAdd(key, lines);
    }

    /// <summary>Draws the line for an event and sets off its answers. Empty when there is none.</summary>
    /// <param name="rest">Seconds for which neither line nor answer is repeated.</param>
    public string Talk(string key, double rest = 0)
    {
        if (!dialogueStrings.TryGetValue(key, out DialogStrings? lines)) return "";
        string text = Draw(lines, rest);
        if (text.Length > 0 || rest == 0) Trigger(key, rest);
        return text;
    }

    public void Trigger(string key, double rest = 0)
    {
        if (triggerDialogues.TryGetValue(key, out TriggerDialogue? trigger))
            After(trigger.delay, () => Answer(trigger, rest));
    }

    public void InitializeRandomTalk(CreatureBehaviour creature)
    {
        if (randomDialogues.Length == 0) return;
        Dispose();
        randomTarget = creature;
        double[] kept = [.. due];
        due.Clear();
        foreach ((int place, RandomDialogue entry) in randomDialogues.Index())
            AddRandom(entry, place < kept.Length ? kept[place] : NextTime(entry));
    }

    /// <summary>Ends the chatter, and the answers that are still to come.</summary>
    public void Dispose()
    {
        randomTarget = null;
        timers.ForEach(BehaviourManager.StopAlarm);
        timers.Clear();
        randoms.Clear();
    }

    private static RandomDialogue ReadRandom(object? entry) =>
        entry is DictionaryObject random && random.ConvertValue<RangeFloat?>("Time", null) is { } time
            ? new(time, new(random.ConvertValue<object>("대사", null)))
            : throw new InvalidDataException("Every entry of \"Randoms\" needs a \"Time\" that is a RangeFloat.");

    private static TriggerDialogue ReadTrigger(string key, object? entry) => entry is DictionaryObject trigger
        ? new(trigger.Float(Delay),
            [.. trigger.Where(e => e.Key != Delay).Select(e => (e.Key, new DialogStrings(e.Value)))])
        : throw new InvalidDataException($"The trigger \"{key}\" must be a dictionary.");

    private static double NextTime(RandomDialogue entry) =>
        Clock.Time + entry.range.Lerp(SharedRandom.ForShow.NextSingle());

    private static void Answer(TriggerDialogue trigger, double rest)
    {
        // An answer that comes late doesn't talk into a scene.
        if (Scenario.Instance is { Cutscene: true }) return;
        foreach ((string character, DialogStrings lines) in trigger.targetStrings)
        {
            string name = Resolve(character);
            if (Dialog.OnField(name) is { IsDead: false } creature && !Talkbox.Talking(name)
                && lines.Pop(rest) is { Trigger: null } line)
                Talkbox.Say(creature, line.Text);
        }
    }

    private static string Resolve(string character)
    {
        if (character == "주인공") return Player.CharacterID;
        if (character != AnyPartner) return character;
        ListReader chosen = Player.User.List("동료선택");
        return chosen.String(SharedRandom.ForShow.Next(chosen.Count), "")!;
    }

    /// <summary>Nobody speaks to a partner who isn't there, nor of one whom the player may not know yet.</summary>
    private bool IsHeard(string trigger) => !triggerDialogues.TryGetValue(trigger, out TriggerDialogue? answers)
        || Array.Exists(answers.targetStrings, answer =>
            answer.Character == AnyPartner || Dialog.OnField(Resolve(answer.Character)) is not null);

    private string Draw(DialogStrings lines, double rest)
    {
        DialogStrings.Line line = lines.Pop(rest, IsHeard);
        if (line.Trigger is { } key) Trigger(key, rest);
        return line.Text;
    }

    private void AddRandom(RandomDialogue entry, double time)
    {
        due.Add(time);
        After((float)Math.Max(0, time - Clock.Time), () =>
        {
            due.Remove(time);
            RandomTalk();
        });
        randoms.Enqueue(entry);
    }

    private void RandomTalk()
    {
        if (!randoms.TryDequeue(out RandomDialogue? entry)) return;
        if (!DisableRandomTalk && randomTarget is { Alive: true, IsDead: false })
            Talkbox.Say(randomTarget, Draw(entry.strings, DialogStrings.Rest));
        AddRandom(entry, NextTime(entry));
    }

    private void After(float seconds, Action act)
    {
        timers.RemoveAll(timer => timer is not { Done: false });
        timers.Add(BehaviourManager.Alarm(seconds, act));
    }
}
