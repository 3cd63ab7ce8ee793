using Engine;

namespace Brix;

/// <summary>
/// Tells analytics and attribution what the player does, from the results of rules and from scenes. What happens before
/// analytics is ready is not told.
/// </summary>
public sealed partial class AnalyticsManager : Component
{
    private (string Method, Action<MethodResult> Listener)[] bound = [];
    private volatile bool isevent;

    public static AnalyticsManager? Instance { get; private set; }

    public required AttributionScript _attribution { get; init; }
    public required ApiGateway APIGateway { get; init; }

    /// <summary>To both: an event with one parameter.</summary>
    public void LogEvent(string format, string parametername, string parameterValue)
    {
        if (!isevent) return;
        _attribution.TrackEvent(format, parametername, parameterValue);
        PlatformServices.Analytics.LogEvent(format, parametername, parameterValue);
    }

    /// <summary>To analytics only.</summary>
    public void LogEvent(string format)
    {
        if (isevent) PlatformServices.Analytics.LogEvent(format);
    }

    public void LogEvent(string format, string info) => LogEvent(string.Format(format, info));

    public string FieldInfo(int fieldID) => StagePlay.FieldInfo(fieldID);

    protected override void OnCreated()
    {
        Instance = this;
        PlatformServices.Analytics.CheckDependencies(answer =>
        {
            if (answer != IAnalytics.Available)
            {
                Log.Error($"Could not resolve all analytics dependencies: {answer}");
                return;
            }
            isevent = true;
            PlatformServices.Messaging.Listen(_ => { }, _ => { });
        });
        bound = Listeners();
        foreach ((string method, Action<MethodResult> listener) in bound) APIGateway.BindMethodResult(method, listener);
    }

    protected override void OnEnabled() => Engine.Scenes.SceneLoaded += OnSceneLoaded;

    protected override void OnDisabled() => Engine.Scenes.SceneLoaded -= OnSceneLoaded;

    protected override void OnDestroyed()
    {
        if (APIGateway.Alive())
            foreach ((string method, Action<MethodResult> listener) in bound)
                APIGateway.UnbindMethodResult(method, listener);
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;

    private void OnSceneLoaded(string scene) => LogEvent("SCENE", "TYPE", scene);
}
