using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// Opens pages and mails with the device's own programs. Any other address is refused: it could start a program.
/// </summary>
internal sealed class UrlOpener : IUrlOpener
{
    /// <summary>A starter that ends later has run the program itself, and tells how that ended.</summary>
    private static readonly TimeSpan starting = TimeSpan.FromSeconds(5);

    public void Open(string url, Action? failed = null)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address)
            || address.Scheme is not ("http" or "https" or "mailto"))
        {
            Log.Warn($"\"{url}\" is no address of a page or a mail and is not opened.");
            return;
        }
        SceneLoop loop = SceneLoop.Current;
        Task.Run(() =>
        {
            if (Starts(Command(address.AbsoluteUri))) return;
            loop.Post(failed ?? (() => Log.Warn($"The device has no program for {address.Scheme} addresses.")));
        });
    }

    /// <summary>Waits for the desktop's starter to say whether it has found a program.</summary>
    internal static bool Starts(ProcessStartInfo command)
    {
        try
        {
            using Process? starter = Process.Start(command);
            return command.UseShellExecute || !starter!.WaitForExit(starting) || starter.ExitCode == 0;
        }
        catch (Exception fault) when (fault is Win32Exception or FileNotFoundException)
        {
            return false;
        }
    }

    /// <summary>The address is one argument, which no shell reads.</summary>
    internal static ProcessStartInfo Command(string address) =>
        OperatingSystem.IsWindows()
            ? new(address) { UseShellExecute = true }
            : new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
}
