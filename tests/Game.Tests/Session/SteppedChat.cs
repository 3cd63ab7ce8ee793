/*
 * Plays the far end of a chat connection in memory. Say queues a frame that Receive hands out in
 * order, and what the device sends gathers in Sent.
 */
using System.Collections.Concurrent;
using System.Threading.Channels;
using Brix;

namespace Game.Tests.Session;

/// <summary>The other end of a chat connection, in the test's hands.</summary>
internal sealed class SteppedChat : IChatSocket
{
    private readonly Channel<string> incoming = Channel.CreateUnbounded<string>();

    public bool IsRefused { get; init; }

    public string Url { get; private set; } = "";

    /// <summary>What the device sent and the test hasn't looked at yet.</summary>
    public ConcurrentQueue<string> Sent { get; } = new();

    public void Say(string frame) => incoming.Writer.TryWrite(frame);

    /// <summary>
    /// Frames already queued are still read; after them Receive throws.
    /// </summary>
    public void Break() => incoming.Writer.TryComplete(new IOException("The line is cut."));

    public Task Connect(string url)
    {
        // Kept even when the connection is refused, so a test can see what was tried.
        Url = url;
        return IsRefused ? Task.FromException(new IOException("Nobody answers.")) : Task.CompletedTask;
    }

    public Task Send(string text)
    {
        Sent.Enqueue(text);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Waits while the queue is empty. After Close it throws once the queue is drained, and doesn't
    /// return null.
    /// </summary>
    public async Task<string?> Receive() => await incoming.Reader.ReadAsync();

    public Task Close(string reason)
    {
        incoming.Writer.TryComplete();
        return Task.CompletedTask;
    }

    public void Dispose() { }
}
