using Brix;
using Brix.Server;

namespace Play;

/// <summary>What becomes of one packet, given the way to hand it to the server.</summary>
internal delegate Task<string> Delivery(Func<string> server);

/// <summary>Carries packets to a server on the same thread. The test decides what happens to the next ones.</summary>
internal sealed class SteppedTransport(TestServer server) : ITransport, IGameHost
{
    private readonly Queue<Delivery> next = new();
    private readonly Queue<Action> held = new();

    public static Delivery Fine { get; } = server => Task.FromResult(server());

    /// <summary>The packet never arrives.</summary>
    public static Delivery Lost { get; } = _ => Timeout();

    /// <summary>The packet arrives, but its answer doesn't.</summary>
    public static Delivery Unanswered { get; } = server =>
    {
        server();
        return Timeout();
    };

    /// <summary>The packet arrives twice.</summary>
    public static Delivery Doubled { get; } = server =>
    {
        server();
        return Task.FromResult(server());
    };

    /// <summary>Waits for <see cref="Deliver"/>.</summary>
    public Delivery Held => server =>
    {
        var answer = new TaskCompletionSource<string>();
        held.Enqueue(() => answer.SetResult(server()));
        return answer.Task;
    };

    public bool IsOnline { get; set; } = true;

    public string? DataFolder { get; set; }

    /// <summary>
    /// What happens to all packets that nothing special is expected of; none for a server that works.
    /// </summary>
    public Delivery? Fallback { get; set; }

    /// <summary>The packets that left the device, in order.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>The requests among them, in order.</summary>
    public IEnumerable<string> Methods =>
        Sent.Select(packet => ((DictionaryObject)Json.ToJsonObject(packet)!).String("Method", ""));

    /// <summary>Something else answers.</summary>
    public static Delivery Says(string text) => _ => Task.FromResult(text);

    public static Delivery Refuses(string error) => Says(Packets.Error(error));

    /// <summary>What happens to the next packets; after them all is fine.</summary>
    public void Expect(params ReadOnlySpan<Delivery> deliveries)
    {
        foreach (Delivery delivery in deliveries) next.Enqueue(delivery);
    }

    public void Deliver() => held.Dequeue()();

    public Task<HostAddress> Find() =>
        Task.FromResult(new HostAddress("http://127.0.0.1:1/secret", server.Keys.PublicKey));

    public bool IsReachable(string url) => IsOnline;

    public Task<string> Post(string url, string text, string? signature, TimeSpan timeout)
    {
        Sent.Add(text);
        Delivery? delivery = next.TryDequeue(out Delivery? expected) ? expected : Fallback;
        return delivery is null ? Task.FromResult(Answer()) : delivery(Answer);

        string Answer() => server.Post(text, signature);
    }

    private static Task<string> Timeout() => Task.FromException<string>(new TimeoutException("Request timeout"));
}
