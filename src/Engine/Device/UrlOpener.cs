using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// Opens pages and mails with the device's own programs. Any other address is refused: it could start a program.
/// </summary>
internal sealed class UrlOpener : IUrlOpener
{
    public void Open(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address)
            || address.Scheme is not ("http" or "https" or "mailto"))
        {
            Log.Warn($"\"{url}\" is no address of a page or a mail and is not opened.");
            return;
        }
        try
        {
            Process.Start(Command(address.AbsoluteUri))?.Dispose();
        }
        catch (Exception fault) when (fault is Win32Exception or FileNotFoundException)
        {
            Log.Warn($"The device can't open {address}: {fault.Message}");
        }
    }

    /// <summary>The address is one argument, which no shell reads.</summary>
    internal static ProcessStartInfo Command(string address) =>
        OperatingSystem.IsWindows()
            ? new(address) { UseShellExecute = true }
            : new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
}
