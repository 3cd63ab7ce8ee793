using Brix;
using Brix.Host.Tests;

namespace Game.Tests.Session;

/// <summary>Carries packets to a server on the same thread. The test decides when and how they arrive and are answered.</summary>
internal sealed class SteppedTransport(TestServer server) : ITransport, IGameHost
{
    private readonly Queue<Delivery> faults = new();
    private readonly Queue<Sending> held = new();

    public enum Delivery { Fine, Lost, Unanswered, Doubled, Held, Nonsense }

    public bool IsOnline { get; set; } = true;

    /// <summary>The packets that left the device, in order.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>What happens to the next packets; afterwards all is fine.</summary>
    public void Expect(params ReadOnlySpan<Delivery> deliveries)
    {
        foreach (Delivery delivery in deliveries) faults.Enqueue(delivery);
    }

    public Task<HostAddress> Find() => Task.FromResult(new HostAddress("http://127.0.0.1:1/secret", server.Keys.PublicKey));

    public bool IsReachable(string url) => IsOnline;

    public Task<string> Post(string url, string text, string? signature, TimeSpan timeout)
    {
        Sent.Add(text);
        switch (faults.TryDequeue(out Delivery fault) ? fault : Delivery.Fine)
        {
            case Delivery.Lost: return Timeout();
            case Delivery.Unanswered: server.Post(text, signature); return Timeout();
            case Delivery.Doubled: server.Post(text, signature); break;
            case Delivery.Nonsense: return Task.FromResult("<html>");
            case Delivery.Held:
                var sending = new Sending(text, signature, new());
                held.Enqueue(sending);
                return sending.Answer.Task;
        }
        return Task.FromResult(server.Post(text, signature));
    }

    /// <summary>Delivers the oldest held packet.</summary>
    public void Deliver()
    {
        Sending sending = held.Dequeue();
        sending.Answer.SetResult(server.Post(sending.Text, sending.Signature));
    }

    private static Task<string> Timeout() => Task.FromException<string>(new TimeoutException("Request timeout"));

    private readonly record struct Sending(string Text, string? Signature, TaskCompletionSource<string> Answer);
}
