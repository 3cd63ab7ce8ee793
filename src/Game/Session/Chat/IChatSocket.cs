namespace Brix;

/// <summary>
/// One connection that carries whole texts. Used by one sender and one receiver at a time, on any thread.
/// </summary>
public interface IChatSocket : IDisposable
{
    /// <summary>Whether its other end is on the game's own thread, where sending must then happen.</summary>
    bool IsLocal => false;

    Task Connect(string url);

    Task Send(string text);

    /// <summary>The next text, none when the other side has closed.</summary>
    Task<string?> Receive();

    /// <summary>Says goodbye; the receiver then ends.</summary>
    Task Close(string reason);
}
