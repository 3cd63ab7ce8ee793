using Engine;

namespace Brix;

/// <summary>
/// Plays the animations of an object by number, whatever it is that moves, and runs code at their named moments.
/// </summary>
public abstract class IAnimation : Component
{
    public abstract void Play(int index);

    /// <summary>Starts the default animation; false when there is none.</summary>
    public abstract bool PlayAutomatically();
    public abstract void Speed(int index, float speed);
    public abstract float GetSpeed(int index);

    /// <summary>How far the animation is that was played last.</summary>
    public abstract AnimationCurrent GetCurrent();
    public virtual AnimationEvent[] Events { get; set; } = [];

    /// <summary>The number played last; -1 before any.</summary>
    public abstract int LastPlay { get; }

    /// <summary>Adds each action to the event of its name. Events that are missing are made.</summary>
    public void AddEventAction(params AnimationAction[] actions)
    {
        List<AnimationEvent>? missing = null;
        foreach (AnimationAction action in actions)
        {
            if (action.onAction is not { } call) continue;
            if (Find(action.name) is { } known) known.Add(call);
            else (missing ??= []).Add(new(action.name, call));
        }
        if (missing != null) Events = [.. Events, .. missing];
    }

    public void RemoveEventAction(params AnimationAction[] actions)
    {
        foreach (AnimationAction action in actions)
            if (action.onAction is { } call) Find(action.name)?.Remove(call);
    }

    /// <summary>Raises the event of that name. The moments of animations come here.</summary>
    public void SendEvent(string name) => Find(name)?.Raise();

    private SceneEvent? Find(string name)
    {
        foreach (AnimationEvent known in Events)
            if (known.name == name) return known.onEvent;
        return null;
    }
}
