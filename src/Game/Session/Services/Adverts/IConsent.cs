namespace Brix;

public enum ConsentStatus { Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3 }

/// <summary>
/// Asks the player what adverts may know of him, where the law wants that, and keeps the answers in the preferences.
/// An error text is null when all went well.
/// </summary>
public interface IConsent
{
    ConsentStatus Status { get; }
    bool IsFormAvailable { get; }
    bool CanRequestAds { get; }

    /// <summary>Learns anew whether the player has to be asked.</summary>
    void Update(Action<string?> updated);

    /// <summary>Shows the form if it is needed; calls back when it is gone, or at once.</summary>
    void LoadAndShowFormIfRequired(Action<string?> dismissed);

    /// <summary>
    /// Fetches a form; null when there is none. It is shown by calling it, and calls back when it is gone.
    /// </summary>
    void LoadForm(Action<Action<Action<string?>>?> loaded);

    /// <summary>Forgets the answers.</summary>
    void Reset();
}
