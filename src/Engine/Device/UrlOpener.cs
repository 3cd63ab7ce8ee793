using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>Opens pages with the device's browser. Addresses of anything but pages are refused: they could start programs.</summary>
internal sealed class UrlOpener : IUrlOpener
{
    public void Open(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || address.Scheme is not ("http" or "https"))
        {
            Log.Warn($"\"{url}\" is no address of a page and is not opened.");
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception fault) when (fault is Win32Exception or FileNotFoundException)
        {
            Log.Warn($"The device can't open {address}: {fault.Message}");
        }
    }
}
