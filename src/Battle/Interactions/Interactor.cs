using Engine;

namespace Brix.IdleGame;

/// <summary>What is to happen when a stat changes in a certain way.</summary>
public readonly record struct InteractionEvent(string property, Interaction.Trigger trigger, Action? onAction);

/// <summary>The listeners that a creature keeps for one kind of change of a stat.</summary>
public readonly record struct PropertyEvent(string property, Interaction.Trigger trigger)
{
    public SceneEvent onUpdated { get; } = new();
}

/// <summary>
/// One side of an interaction: a creature, its stats and who listens to them. A copy follows its creature until that
/// one dies, and then keeps its last stats to itself.
/// </summary>
public sealed class Interactor : IDisposable
{
    private bool update;

    public Interactor() { }

    public Interactor(Interactor? other) => Update(other);

    public CreatureBehaviour? owner { get; private set; }
    public DictionaryObject? data { get; private set; }
    public List<InteractionEvent>? events { get; private set; }

    private Action<CreatureBehaviour> OnDead => field ??= OnDeadTrigger;

    public void Initialize(CreatureBehaviour? owner, DictionaryObject? data, List<InteractionEvent>? events)
    {
        this.owner = owner;
        this.data = data;
        this.events = events;
    }

    /// <summary>Follows another side from now on.</summary>
    public void Update(Interactor? interactor)
    {
        owner?.RemoveEvent(CreatureTrigger.DeadTrigger, OnDead);
        Initialize(interactor?.owner, interactor?.data, interactor?.events);
        owner?.AddEvent(CreatureTrigger.DeadTrigger, OnDead);
        update = true;
    }

    public void OnDeadTrigger(CreatureBehaviour creature) => Initialize(null, data is null ? null : Copy(data), null);

    public void Dispose()
    {
        if (update) owner?.RemoveEvent(CreatureTrigger.DeadTrigger, OnDead);
        Initialize(null, null, null);
    }

    public void AddEvent(InteractionEvent added)
    {
        if (events is null) return;
        int index = IndexOf(added);
        if (index < 0) events.Add(added);
        else events[index] = added with { onAction = events[index].onAction + added.onAction };
    }

    public void RemoveEvent(InteractionEvent removed)
    {
        int index = IndexOf(removed);
        if (index >= 0) events![index] = removed with { onAction = events[index].onAction - removed.onAction };
    }

    private int IndexOf(InteractionEvent like) =>
        events?.FindIndex(known => known.trigger == like.trigger && known.property == like.property) ?? -1;

    // PERF: the document and the table row are shared.
    // A death doesn't change them, and they are a hundred times the rest.
    private static DictionaryObject Copy(DictionaryObject stats)
    {
        DictionaryObject copy = [];
        foreach ((string key, object? value) in stats)
        {
            copy[key] = value switch
            {
                _ when key is "User" or "Table" => value,
                DictionaryObject nested => Copy(nested),
                ListObject list => list.CloneInChildren(),
                _ => value,
            };
        }
        return copy;
    }
}
