namespace Engine;

/// <summary>
/// What the device does for the game. Each can be replaced, by a store's own or by one that tests speak through.
/// </summary>
public static class DeviceServices
{
    public static IUrlOpener Urls { get; set; } = null!;
    public static IReviewService Reviews { get; set; } = null!;
    public static IKeyStore Keys { get; set; } = null!;
    public static INetwork Network { get; set; } = null!;
    public static INotifications Notifications { get; set; } = null!;
    public static IShare Sharing { get; set; } = null!;

    /// <summary>What the program is called on the player's desktop.</summary>
    public static string ProgramName { get; set; } = null!;

    static DeviceServices() => Reset();

    /// <summary>
    /// Lets the player's desktop show notifications and keep the key, where it offers that. Tests and tools do without.
    /// </summary>
    public static void UseDesktop()
    {
        Keys = new KeyRing(KeyRing.OfSystem(), new KeyFile());
        Notifications = SystemNotifications.Find()
            ?? (INotifications)new NotificationSchedule(TimeProvider.System, new DesktopNotifications());
    }

    internal static void Reset()
    {
        ProgramName = "꿈등 원정대";
        Urls = new UrlOpener();
        Reviews = new NoReviews();
        Keys = new KeyFile();
        Network = new Network();
        Sharing = new ClipboardShare();
        Notifications = new NotificationSchedule(TimeProvider.System, null);
    }

    /// <summary>A desktop has no store to ask.</summary>
    private sealed class NoReviews : IReviewService
    {
        public void Request(Action<ReviewError, object?> answer) => answer(ReviewError.Unavailable, null);
        public void Launch(object? review) { }
    }
}
