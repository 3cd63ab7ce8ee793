using Engine;

namespace Brix;

/// <summary>
/// Raises an event once its condition becomes true. A trigger armed while it is true already does nothing.
/// </summary>
public sealed class DataTriggers : Component
{
    private readonly List<(Action<object?> Listener, string[] Keys)> armed = [];

    [Flags]
    public enum Flags { TriggerOnEnable = 1, TriggerOnStart = 2 }

    public readonly record struct Trigger(DataCondition condition, SceneEvent onEvent);

    public Flags flags { get; set; } = Flags.TriggerOnStart;
    public List<Trigger> triggers { get; init; } = [];

    /// <summary>Arms all triggers. One armed twice while its condition is false raises its event twice.</summary>
    public void Triggers()
    {
        foreach (Trigger trigger in triggers)
            if (!trigger.condition.True) Arm(trigger);
    }

    protected override void OnEnabled()
    {
        if (flags.HasFlag(Flags.TriggerOnEnable)) Triggers();
    }

    protected override void OnStarted()
    {
        if (flags.HasFlag(Flags.TriggerOnStart)) Triggers();
    }

    // A disabled object keeps its triggers armed.
    protected override void OnDestroyed()
    {
        foreach ((Action<object?> listener, string[] keys) in armed) DataUpdateEvent.Remove(listener, keys);
        armed.Clear();
    }

    private void Arm(Trigger trigger)
    {
        string[] keys = trigger.condition.DesData.Keys ?? [];
        DataUpdateEvent.Add(Check, keys);
        armed.Add((Check, keys));

        void Check(object? update)
        {
            if (!trigger.condition.True) return;
            DataUpdateEvent.Remove(Check, keys);
            armed.Remove((Check, keys));
            trigger.onEvent.Raise();
        }
    }
}
