using Engine;

namespace Brix;

/// <summary>
/// The platform's services for the game. A desktop has no provider for them, so local stand-ins answer in their place.
/// Each can be replaced, by a provider's own or by one that tests speak through.
/// </summary>
public static class PlatformServices
{
    public static IStore Store { get; set; } = null!;

    /// <summary>None on a desktop: what an advert would pay comes without one.</summary>
    public static IAdverts? Adverts { get; set; }

    public static IConsent Consent { get; set; } = null!;
    public static IPermissions Permissions { get; set; } = null!;
    public static IAnalytics Analytics { get; set; } = null!;
    public static IAttribution Attribution { get; set; } = null!;
    public static IMessaging Messaging { get; set; } = null!;

    static PlatformServices() => UseStandIns();

    /// <summary>Adds what the whole run needs of them. Call it once the start-up list is through.</summary>
    public static void ComposeSession()
    {
        var platform = new SceneObject("Platform");
        Engine.Scenes.KeepAcrossScenes(platform);
        platform.Add<AdjustWindowFlags>();
        platform.Add<AppleLogin>();
        platform.Add<GoogleLogin>();
        platform.Add(new InApp
        {
            table = DataReference.Parse("Shop"),
            aosInApps = [.. LocalStore.Catalogue.Select(row => row.String("id", "")!)],
        });
        AttributionScript attribution = platform.Add<AttributionScript>();
        platform.Add(new AnalyticsManager { APIGateway = ApiGateway.Instance!, _attribution = attribution });
    }

    /// <summary>Adds what only the game itself needs, and what asks the player something at its start.</summary>
    /// <param name="whenFree">Runs a question once the player has time for it.</param>
    public static void ComposeGame(Action<Action> whenFree)
    {
        var platform = new SceneObject("Adverts and notifications");
        if (Adverts is null) platform.Add<InstantAdvertising>();
        else platform.Add<SdkAdvertising>();
        // It takes back what was announced. Who turns round at the title is told of it all the same.
        platform.Add<NotificationManager>();
        // A new player has the story before him, and nothing has gathered for him yet.
        if (Player.User.Dictionary("오프라인").Long("시간") > 0) platform.Add(new LocalPush { WhenFree = whenFree });
    }

    internal static void Reset()
    {
        UseStandIns();
        StandInPanel.Reset();
        Advertising.Reset();
        CurrentGdpr.Reset();
        AnalyticsManager.Reset();
        InApp.Reset();
        NotificationManager.Reset();
        NotificationsPlatform.Reset();
    }

    private static void UseStandIns()
    {
        var events = new EventLog();
        Store = new LocalStore();
        Adverts = null;
        Consent = new LocalConsent();
        Permissions = new LocalPermissions();
        Analytics = events;
        Attribution = events;
        Messaging = events;
    }
}
