using Tmds.DBus.Protocol;

namespace Engine;

/// <summary>The message bus over which Linux desktops offer their services. Without a desktop there is none.</summary>
internal static class SessionBus
{
    /// <summary>A desktop that takes longer counts as absent; the game doesn't wait for it.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    /// <summary>Runs calls on the bus. False when there is none, or when the service is missing or fails.</summary>
    public static async Task<bool> Try(Func<DBusConnection, Task> calls)
    {
        if (!OperatingSystem.IsLinux() || DBusAddress.Session is not { } address) return false;
        try
        {
            using var bus = new DBusConnection(address);
            await bus.ConnectAsync().AsTask().WaitAsync(patience).ConfigureAwait(false);
            await calls(bus).WaitAsync(patience).ConfigureAwait(false);
            return true;
        }
        catch (Exception fault)
            when (fault is DBusExceptionBase or TimeoutException or IOException or System.Net.Sockets.SocketException)
        {
            return false;
        }
    }
}
