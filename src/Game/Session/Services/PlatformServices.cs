namespace Brix;

/// <summary>
/// The platform's services for the game. A desktop has no provider for them, so local stand-ins answer in their place.
/// Each can be replaced, by a provider's own or by one that tests speak through.
/// </summary>
public static class PlatformServices
{
    public static IStore Store { get; set; } = null!;
    public static IAdverts Adverts { get; set; } = null!;
    public static IConsent Consent { get; set; } = null!;
    public static IPermissions Permissions { get; set; } = null!;
    public static IAnalytics Analytics { get; set; } = null!;
    public static IAttribution Attribution { get; set; } = null!;
    public static IMessaging Messaging { get; set; } = null!;

    static PlatformServices() => UseStandIns();

    internal static void Reset()
    {
        UseStandIns();
        StandInPanel.Reset();
        CurrentGdpr.Reset();
        NotificationsPlatform.Reset();
    }

    private static void UseStandIns()
    {
        var events = new EventLog();
        (Store, Adverts, Consent, Permissions) = (new LocalStore(), new LocalAdverts(), new LocalConsent(), new LocalPermissions());
        (Analytics, Attribution, Messaging) = (events, events, events);
    }
}
