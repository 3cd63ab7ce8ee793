namespace Engine;

/// <summary>What the device does for the game. Each can be replaced, by a store's own or by one that tests speak through.</summary>
public static class DeviceServices
{
    public static IUrlOpener Urls { get; set; } = new UrlOpener();
    public static IReviewService Reviews { get; set; } = new NoReviews();

    public static IKeyStore Keys { get; set; } = new KeyFile();

    internal static void Reset() => (Urls, Reviews, Keys) = (new UrlOpener(), new NoReviews(), new KeyFile());

    /// <summary>A desktop has no store to ask.</summary>
    private sealed class NoReviews : IReviewService
    {
        public void Request(Action<ReviewError, object?> answer) => answer(ReviewError.Unavailable, null);
        public void Launch(object? review) { }
    }
}
