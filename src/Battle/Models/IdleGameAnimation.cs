using Engine;

namespace Brix.IdleGame;

/// <summary>Plays a model's clips, and lets its template bind to their named moments.</summary>
public sealed class IdleGameAnimation : PlayAnimation
{
    public readonly record struct IdleGameEvent(string name, SceneEvent onEvent);

    public List<IdleGameEvent> idleGameEvents { get; } = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        AddEventAction([.. idleGameEvents.Select(moment => new AnimationAction(moment.name, moment.onEvent.Raise))]);
    }

    // Whoever is put away in the middle of a swing or a stun must not come back slow or frozen.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        foreach (MotionState state in Animation.States) state.Speed = 1;
    }
}
