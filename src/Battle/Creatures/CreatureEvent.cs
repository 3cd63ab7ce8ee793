using Engine;

namespace Brix.IdleGame;

public enum CreatureTrigger
{
    /// <summary>Its stats were set.</summary>
    InitializedData = 0,

    /// <summary>It died. Added listeners are dropped afterwards.</summary>
    DeadTrigger = 1,
    UpdatedTeam = 2,

    /// <summary>It is about to be revived.</summary>
    Restore = 3,

    /// <summary>It has applied a hit.</summary>
    Interacted = 10,
}

/// <summary>Those who wait for one thing to happen to a creature.</summary>
public readonly record struct CreatureEvent(CreatureTrigger trigger, SceneEvent<CreatureBehaviour> onEvent);
