using Engine;

namespace Brix.IdleGame;

// What a template binds stays for ever; what is added is dropped when the creature is released.
public sealed partial class CreatureBehaviour
{
    private readonly List<CreatureEvent> events = [];
    private readonly List<StateEvent> states = [];
    private readonly List<PropertyEvent> interactions = [];

    /// <summary>None while nobody has ever waited for it.</summary>
    public SceneEvent<CreatureBehaviour>? GetEvent(CreatureTrigger trigger)
    {
        foreach (CreatureEvent known in events)
            if (known.trigger == trigger) return known.onEvent;
        return null;
    }

    public void BindEvent(CreatureTrigger trigger, Action<CreatureBehaviour> action) =>
        EventOrNew(trigger).Bind(action);

    public void AddEvent(CreatureTrigger trigger, Action<CreatureBehaviour> action, bool once = false)
    {
        if (once) EventOrNew(trigger).AddOnceListener(action);
        else EventOrNew(trigger).Add(action);
    }

    public void RemoveEvent(CreatureTrigger trigger, Action<CreatureBehaviour> action) =>
        GetEvent(trigger)?.Remove(action);

    public StateEvent GetStateEvent(string name)
    {
        if (states.Find(state => state.name == name) is { } known) return known;
        StateEvent made = new(name) { State = fsm?.FindState(name) };
        states.Add(made);
        return made;
    }

    public void BindInteractEvent(string property, Interaction.Trigger trigger, Action onAction) =>
        InteractEventOrNew(property, trigger).Bind(onAction);

    /// <summary>The first listener for a stat and a kind of change is heard once the stats are next set.</summary>
    public void AddInteractEvent(string property, Interaction.Trigger trigger, Action onAction) =>
        InteractEventOrNew(property, trigger).Add(onAction);

    public void RemoveInteractEvent(string property, Interaction.Trigger trigger, Action onAction) =>
        InteractEvent(property, trigger)?.Remove(onAction);

    internal void Raise(CreatureTrigger trigger) => GetEvent(trigger)?.Raise(this);

    private SceneEvent<CreatureBehaviour> EventOrNew(CreatureTrigger trigger)
    {
        if (GetEvent(trigger) is { } known) return known;
        events.Add(new(trigger, new()));
        return events[^1].onEvent;
    }

    private SceneEvent? InteractEvent(string property, Interaction.Trigger trigger) =>
        interactions.Find(known => known.property == property && known.trigger == trigger).onUpdated;

    private SceneEvent InteractEventOrNew(string property, Interaction.Trigger trigger)
    {
        if (InteractEvent(property, trigger) is { } known) return known;
        interactions.Add(new(property, trigger));
        return interactions[^1].onUpdated;
    }
}
