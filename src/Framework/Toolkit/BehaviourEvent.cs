using Engine;

namespace Brix;

/// <summary>
/// Raises what the scene binds when its object is switched on, started and switched off. Only the first event of a kind
/// counts.
/// </summary>
public sealed class BehaviourEvent : Component
{
    public enum Behaviour
    {
        Enable,
        Disable,
        /// <summary>At the start, and at each enabling after it.</summary>
        StartAfterEnable,
        Start,
    }

    public readonly record struct Event(Behaviour behaviour, SceneEvent onEvent);

    public List<Event> events { get; set; } = [];

    protected override void OnEnabled() => Find(Behaviour.Enable)?.Raise();
    protected override void OnDisabled() => Find(Behaviour.Disable)?.Raise();

    protected override void OnStarted()
    {
        if (Find(Behaviour.StartAfterEnable) is { } after)
        {
            after.Raise();
            if (Find(Behaviour.Enable) is not { } enable) events.Add(new(Behaviour.Enable, enable = new()));
            enable.Add(after.Raise);
        }
        Find(Behaviour.Start)?.Raise();
    }

    private SceneEvent? Find(Behaviour behaviour) => events.Find(e => e.behaviour == behaviour).onEvent;
}
