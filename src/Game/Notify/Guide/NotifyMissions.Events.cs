using Engine;

namespace Brix;

// What a scene ties to the missions, by their "Tag".
public sealed partial class NotifyMissions
{
    private readonly Dictionary<int, List<Event>> EventDictionary = [];
    private readonly Dictionary<int, ActiveTag> ActivatedEvents = [];
    private readonly Dictionary<string, int> tagToIndex = [];
    private int toIndex;

    public enum Trigger { Progress, Clear, Complete }

    /// <summary>Raised once in a run, when the mission shows, is reached or is collected.</summary>
    public readonly record struct Event(string tag, Trigger trigger, SceneEvent onEvent);

    /// <summary>Told at the start whether the chain has come to the mission, and again when it does.</summary>
    public readonly record struct ActiveTag(string tag, SceneEvent<bool> onEvent);

    public List<Event> events { get; } = [];
    public List<ActiveTag> activated { get; } = [];

    /// <summary>The first mission with that tag; 0 when none has it.</summary>
    public int TagToIndex(string tag)
    {
        for (; !tagToIndex.ContainsKey(tag) && toIndex < table.Count; toIndex++)
            if (Row(toIndex).String("Tag", "") is { Length: > 0 } found) tagToIndex.TryAdd(found, toIndex);
        return tagToIndex.GetValueOrDefault(tag);
    }

    public void CheckEvent(int index, Trigger trigger)
    {
        if (EventDictionary.GetValueOrDefault(index) is { } waiting
            && waiting.FindIndex(e => e.trigger == trigger) is >= 0 and var at)
        {
            SceneEvent due = waiting[at].onEvent;
            waiting.RemoveAt(at);
            due.Raise();
        }
        if (ActivatedEvents.Remove(index, out ActiveTag reached)) reached.onEvent.Raise(true);
    }

    private void TieEvents()
    {
        foreach (IGrouping<int, Event> tied in events.GroupBy(entry => TagToIndex(entry.tag)))
            EventDictionary[tied.Key] = [.. tied];
        foreach (ActiveTag entry in activated)
        {
            int index = TagToIndex(entry.tag);
            entry.onEvent.Raise(missionIndex >= index);
            if (missionIndex < index) ActivatedEvents[index] = entry;
        }
    }
}
