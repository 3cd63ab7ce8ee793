namespace Brix;

/// <summary>Counts what players do in the game.</summary>
public interface IAnalytics
{
    /// <summary>The answer of <see cref="CheckDependencies"/> when all is there.</summary>
    const int Available = 0;

    /// <summary>Finds out whether events can be taken; answers on any thread.</summary>
    void CheckDependencies(Action<int> answer);

    void LogEvent(string name);
    void LogEvent(string name, string parameter, string value);
}

/// <summary>Knows from where players came, and hears what became of them.</summary>
public interface IAttribution
{
    void Start(string key, string program);
    void TrackEvent(string name, IReadOnlyDictionary<string, string> values);
}

/// <summary>Messages that are sent to the device while the game is closed.</summary>
public interface IMessaging
{
    /// <summary>The device makes itself known at every start.</summary>
    bool AutoInit { get; set; }

    void Listen(Action<string> onToken, Action<string> onMessage);
}
