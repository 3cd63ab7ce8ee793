using System.Collections.Concurrent;
using System.Threading.Channels;

namespace Brix;

/// <summary>
/// An open chat connection with its two workers: one puts what comes into a queue, the other sends what waits.
/// </summary>
internal sealed class ChatLink
{
    private readonly IChatSocket socket;
    private readonly Channel<string> outgoing;
    private readonly Action lost;
    private int ended;

    /// <param name="lost">
    /// Called once, on any thread, when the connection has broken. Not after <see cref="Close"/>.
    /// </param>
    public ChatLink(IChatSocket socket, ConcurrentQueue<string> received, Action lost)
    {
        this.socket = socket;
        this.lost = lost;
        outgoing = Channel.CreateUnbounded<string>(
            new() { SingleReader = true, AllowSynchronousContinuations = socket.IsLocal });
        Workers = Task.WhenAll(Work(() => Receive(received)), Work(Send));
    }

    /// <summary>Done when neither worker runs any more.</summary>
    public Task Workers { get; }

    public bool IsOpen => Volatile.Read(ref ended) == 0;

    public void Send(string text) => outgoing.Writer.TryWrite(text);

    public async Task Close(string reason)
    {
        Interlocked.Exchange(ref ended, 1);
        outgoing.Writer.TryComplete();
        try { await socket.Close(reason).ConfigureAwait(false); }
        catch (Exception) { /* It was broken already. */ }
        socket.Dispose();
    }

    private async Task Receive(ConcurrentQueue<string> received)
    {
        while (await socket.Receive().ConfigureAwait(false) is { } text) received.Enqueue(text);
    }

    private async Task Send()
    {
        await foreach (string text in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            await socket.Send(text).ConfigureAwait(false);
    }

    private async Task Work(Func<Task> worker)
    {
        try { await worker().ConfigureAwait(false); }
        catch (Exception) { /* However it broke, the connection is made anew. */ }
        outgoing.Writer.TryComplete();
        if (Interlocked.Exchange(ref ended, 1) == 0) lost();
    }
}
