namespace Brix.IdleGame;

/// <summary>A skill that waits between two uses.</summary>
public interface IInterval
{
    /// <summary>Raised when the time of the last use has been written.</summary>
    event Action? onUpdatedSkillTime;

    /// <summary>The cooldown, in seconds.</summary>
    float Interval { get; }

    /// <summary>The part of it that is still to wait: 1 right after a use, 0 when it is over.</summary>
    float IntervalLerp { get; }

    bool IsReadyInterval { get; }
    bool IsReady { get; }

    /// <summary>Begins the cooldown now.</summary>
    void UpdateSkillTime();

    /// <summary>Ends the cooldown at once.</summary>
    void ResetSkillTime();
}
