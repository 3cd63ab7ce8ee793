using Engine;

namespace Brix;

/// <summary>What is to happen at a named moment.</summary>
public readonly record struct AnimationAction(string name, Action? onAction);

/// <summary>A named moment of an object's animations.</summary>
public readonly record struct AnimationEvent(string name, SceneEvent onEvent)
{
    public AnimationEvent(string name, Action action) : this(name, new SceneEvent()) => onEvent.Add(action);
}

/// <summary>How far an animation is, as a part of its length in seconds.</summary>
public readonly record struct AnimationCurrent(float length, float normalizeTime, float speed)
{
    /// <summary>Seconds until its end; endless at a speed of 0.</summary>
    public float Remaining => (length - length * normalizeTime) / speed;
}
