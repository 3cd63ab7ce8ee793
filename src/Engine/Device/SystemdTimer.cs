using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>
/// A timer of the player's own systemd, which most Linux desktops run. It lasts until he signs out.
/// </summary>
internal sealed class SystemdTimer : INotificationTimer
{
    private const string Unit = "lantern-parade-", Service = "org.freedesktop.Notifications",
        Place = "/org/freedesktop/Notifications";

    public static bool IsThere =>
        OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { Length: > 0 } folder
        && Directory.Exists(Path.Combine(folder, "systemd"));

    public ProcessStartInfo Set(DeviceNotice notification) => new("systemd-run",
    [
        "--user", "--collect", "--quiet", $"--unit={Unit}{notification.Id}",
        $"--on-calendar={Utc(notification.At)}",
        "busctl", "--user", "--", "call", Service, Place, Service, "Notify", "susssasa{sv}i",
        DeviceServices.ProgramName, "0", "",
        Plain(notification.Title), Plain(Unmarked(notification.Text)), "0", "0", "0",
    ]);

    public ProcessStartInfo Clear() => new("systemctl", ["--user", "--quiet", "stop", Unit + "*.timer"]);

    private static string Utc(DateTimeOffset time) =>
        time.UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss 'UTC'", CultureInfo.InvariantCulture);

    /// <summary>systemd puts the environment's values in place of names after this sign.</summary>
    private static string Plain(string text) => text.Replace("$", "$$");

    /// <summary>The desktop reads marks in the text.</summary>
    private static string Unmarked(string text) => text.Replace("&", "&amp;").Replace("<", "&lt;");
}
