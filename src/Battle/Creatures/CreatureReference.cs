using Engine;

namespace Brix.IdleGame;

/// <summary>Remembers a creature until it dies, or in the other mode until it goes back to its pool.</summary>
public sealed class CreatureReference : IDisposable
{
    private readonly bool deadTrigger;
    private readonly Action<CreatureBehaviour> onDead;
    private readonly Action onRelease;
    private CreatureBehaviour? creature;

    public CreatureReference(bool deadTrigger, CreatureBehaviour? creature = null)
    {
        this.deadTrigger = deadTrigger;
        // An event that is under way still calls a reference that has moved on to another creature.
        onDead = dead => { if (dead == this.creature) Dispose(); };
        onRelease = () => { if (this.creature is { Initialized: false }) Dispose(); };
        Creature = creature;
    }

    /// <summary>One that waits for a death takes no dead creature.</summary>
    public CreatureBehaviour? Creature
    {
        get => creature.OrNull();
        set
        {
            if (creature == value) return;
            if (deadTrigger && value is { IsDead: true }) value = null;

            if (deadTrigger) Creature?.RemoveEvent(CreatureTrigger.DeadTrigger, onDead);
            else Creature?.onRelease.Remove(onRelease);

            creature = value;
            if (deadTrigger) value?.AddEvent(CreatureTrigger.DeadTrigger, onDead);
            else value?.onRelease.Add(onRelease);
        }
    }

    public void Dispose() => Creature = null;
}
