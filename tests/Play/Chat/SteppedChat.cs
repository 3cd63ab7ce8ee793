using System.Collections.Concurrent;
using System.Threading.Channels;
using Brix;
using Brix.Host;

namespace Play;

/// <summary>
/// The other end of a chat connection: in the test's hands, or a server's chat host on the same thread.
/// </summary>
internal sealed class SteppedChat : IChatSocket
{
    private readonly Channel<string> incoming;
    private readonly ChatHost? host;
    private readonly ChatMember member;

    public SteppedChat(TestServer? server = null)
    {
        host = server?.Chat;
        member = new(Say);
        incoming = Channel.CreateUnbounded<string>(new() { AllowSynchronousContinuations = IsLocal });
    }

    public bool IsLocal => host is not null;
    public bool IsRefused { get; init; }
    public string Url { get; private set; } = "";

    /// <summary>What the device sent and the test hasn't looked at yet.</summary>
    public ConcurrentQueue<string> Sent { get; } = new();

    public void Say(string frame) => AtOnce(() => incoming.Writer.TryWrite(frame));

    public void Break() => AtOnce(() => incoming.Writer.TryComplete(new IOException("The line is cut.")));

    public Task Connect(string url)
    {
        Url = url;
        return IsRefused ? Task.FromException(new IOException("Nobody answers.")) : Task.CompletedTask;
    }

    public Task Send(string text)
    {
        Sent.Enqueue(text);
        host?.Receive(member, text);
        return Task.CompletedTask;
    }

    public async Task<string?> Receive() => await incoming.Reader.ReadAsync().ConfigureAwait(false);

    public Task Close(string reason)
    {
        host?.Leave(member);
        AtOnce(() => incoming.Writer.TryComplete());
        return Task.CompletedTask;
    }

    public void Dispose() { }

    /// <summary>
    /// Under the test runner's context, what waits for the change would go on later, on another thread.
    /// </summary>
    private static void AtOnce(Action change)
    {
        SynchronizationContext? runner = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        change();
        SynchronizationContext.SetSynchronizationContext(runner);
    }
}
