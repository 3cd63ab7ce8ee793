namespace Brix;

/// <summary>A provider of adverts that reward the player for watching. It answers on the main thread.</summary>
public interface IAdverts
{
    void Initialize(Action ready);

    /// <summary>Fetches an advert for a place; calls back with none when there is none to be had.</summary>
    void Load(string unit, Action<IRewardedAd?> loaded);

    /// <summary>Shows how the adverts stand, for those who build the game.</summary>
    void Inspect(Action closed);
}

/// <summary>An advert that has been loaded and can be shown once.</summary>
public interface IRewardedAd
{
    bool CanShow { get; }

    Action? Opened { get; set; }
    Action? Closed { get; set; }
    Action? Failed { get; set; }

    /// <param name="earned">Called when the player has watched enough, before <see cref="Closed"/>.</param>
    void Show(Action earned);

    void Destroy();
}
