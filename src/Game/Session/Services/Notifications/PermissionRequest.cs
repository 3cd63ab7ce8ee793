using System.Globalization;

namespace Brix;

/// <summary>Asks the player whether the game may notify him, on systems that want to be asked.</summary>
public static class PermissionRequest
{
    internal const string PostNotifications = "android.permission.POST_NOTIFICATIONS";

    private const int FirstToAsk = 33;

    /// <summary>Whether notifications are seen at all.</summary>
    internal static bool MayNotify => !IsAsked || PlatformServices.Permissions.Has(PostNotifications);

    private static bool IsAsked => LevelOf(PlatformServices.Permissions.SystemDescription) >= FirstToAsk;

    internal static bool IsDue => NotificationsPlatform.CanDeliver && !MayNotify
        && !PlatformServices.Permissions.IsSettled(PostNotifications);

    public static void OnInitialize()
    {
        if (IsDue) PlatformServices.Permissions.Ask(PostNotifications);
    }

    public static void IOSInitalize() { }

    /// <summary>The two digits after the first "-"; 0 for a text without them.</summary>
    internal static int LevelOf(string system)
    {
        int line = system.IndexOf('-');
        return line >= 0 && line + 3 <= system.Length
            && int.TryParse(system.AsSpan(line + 1, 2), NumberStyles.None, CultureInfo.InvariantCulture, out int level)
            ? level
            : 0;
    }
}
