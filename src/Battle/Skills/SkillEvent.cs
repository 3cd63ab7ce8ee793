using Engine;

namespace Brix.IdleGame;

/// <summary>The moments of a skill.</summary>
public enum eSkillEvent
{
    Enable,
    Disable,
    Select,
    Deselect,
    Impact,

    /// <summary>A hit was applied while its owner lived.</summary>
    Interacted,
    Attack,
    Attacked,
    Impacted,
}

/// <summary>What a creature's template binds to one moment of a skill.</summary>
public readonly record struct SkillEvent(eSkillEvent type)
{
    public const int MaxType = 9;

    public SceneEvent onEvent { get; } = new();
}
