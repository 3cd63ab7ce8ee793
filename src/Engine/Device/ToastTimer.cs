using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>
/// Windows shows scheduled toasts by itself. Only its own runtime can schedule them, which PowerShell reaches;
/// the texts go there as values of the environment, so that nothing in them is read as a command.
/// </summary>
internal sealed class ToastTimer : INotificationTimer
{
    private const string Begin = """
        $id = 'LanternParade'
        [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $manager = [Windows.UI.Notifications.ToastNotificationManager]
        $toasts = $manager::CreateToastNotifier($id)

        """;

    private const string ClearScript = Begin + """
        foreach ($toast in @($toasts.GetScheduledToastNotifications())) { $toasts.RemoveFromSchedule($toast) }
        $manager::History.Clear($id)
        """;

    /// <summary>Windows shows toasts of programs that it knows, and takes their names from there.</summary>
    private const string SetScript = """
        $program = New-Item -Force 'HKCU:\Software\Classes\AppUserModelId\LanternParade'
        [void](New-ItemProperty -Force $program.PSPath -Name DisplayName -Value $env:LANTERN_NAME)

        """ + Begin + """
        $xml = $manager::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $texts = $xml.GetElementsByTagName('text')
        [void]$texts.Item(0).AppendChild($xml.CreateTextNode($env:LANTERN_TITLE))
        [void]$texts.Item(1).AppendChild($xml.CreateTextNode($env:LANTERN_TEXT))
        $at = [DateTimeOffset]::Parse($env:LANTERN_AT, [Globalization.CultureInfo]::InvariantCulture)
        $toasts.AddToSchedule([Windows.UI.Notifications.ScheduledToastNotification]::new($xml, $at))
        """;

    public static bool IsThere => OperatingSystem.IsWindowsVersionAtLeast(10);

    public ProcessStartInfo Set(DeviceNotice notification)
    {
        ProcessStartInfo command = Run(SetScript);
        command.Environment["LANTERN_NAME"] = DeviceServices.ProgramName;
        command.Environment["LANTERN_TITLE"] = notification.Title;
        command.Environment["LANTERN_TEXT"] = notification.Text;
        command.Environment["LANTERN_AT"] = notification.At.ToString("O", CultureInfo.InvariantCulture);
        return command;
    }

    public ProcessStartInfo Clear() => Run(ClearScript);

    private static ProcessStartInfo Run(string script) => new(
        Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe"),
        ["-NoProfile", "-NonInteractive", "-Command", script]);
}
