using System.Diagnostics;
using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class Web
{
    private readonly List<Exchange> running = [];

    /// <summary>Posts a request of the running session.</summary>
    public void Post(string method, string? json, Action<Result>? callback) => Post(Player, method, json, callback);

    /// <summary>Posts a request of the account that made it, whoever is logged in by now.</summary>
    internal void Post(Sender sender, string method, string? json, Action<Result>? callback)
    {
        sender = Renewed(sender);
        Start(new(this, () => PostPacket(sender, method, json), sender.Key, timeout, callback));
    }

    /// <summary>A request as it would leave now, for a later run of the game.</summary>
    internal UnansweredCalls.SignedPacket Sign(Sender sender, string method, string? json)
    {
        sender = Renewed(sender);
        string packet = PostPacket(sender, method, json);
        return new(packet, Packets.Signature(packet, sender.Key));
    }

    /// <summary>
    /// Posts what an earlier run has left, up to the first packet that doesn't arrive. Nobody needs the answers: the
    /// login follows.
    /// </summary>
    internal async Task HandIn(IEnumerable<UnansweredCalls.SignedPacket> packets)
    {
        HostAddress place = await host.Find().ConfigureAwait(false);
        foreach (UnansweredCalls.SignedPacket packet in packets)
        {
            await transport.Post(place.Url + versions, packet.Text, packet.Signature, TimeSpan.FromSeconds(timeout))
                .ConfigureAwait(false);
        }
    }

    /// <summary>Posts a packet as it is.</summary>
    public void Post(string json, Action<Result>? callback) => Post(() => json, callback);

    /// <summary>Posts a packet that is made once the server is known, for it needs the server's key.</summary>
    public void Post(Func<string> packet, Action<Result>? callback) => Post(packet, timeout, callback);

    internal void Post(Func<string> packet, int seconds, Action<Result>? callback) =>
        Start(new(this, packet, null, seconds, callback));

    /// <summary>
    /// Goes on with all requests without frames, for there are none when the program ends. Gives up after that time.
    /// </summary>
    internal void Finish(TimeSpan patience)
    {
        long begin = Stopwatch.GetTimestamp();
        while (running.Count > 0)
        {
            TimeSpan left = patience - Stopwatch.GetElapsedTime(begin);
            if (left <= TimeSpan.Zero || !running[0].Wait(left)) return;
            running[0].Advance();
        }
    }

    /// <summary>An account that has logged in anew has a new key.</summary>
    private Sender Renewed(Sender sender) => sender.ID == Account.User ? Player : sender;

    private void Start(Exchange exchange)
    {
        running.Add(exchange);
        exchange.TrySend();
        BehaviourManager.AddCoroutine(SendRequest(exchange));
    }

    private static IEnumerator<Wait?> SendRequest(Exchange exchange)
    {
        var answered = new Wait.Until(exchange);
        do yield return answered; while (!exchange.Advance());
    }

    /// <summary>An error that is no text counts as none.</summary>
    /// <param name="isLocked">
    /// Only the server can have encrypted the data: without it, something else has answered, and the
    /// request may not count as done.
    /// </param>
    private Result Read(string answer, bool isLocked)
    {
        if (Json.ToJsonObject(answer) is not DictionaryObject reply)
            throw new InvalidDataException("The answer is no JSON object");
        object? data = reply.ConvertValue<object?>("Data", null);
        if (data is string text) data = Decryption(text);
        else if (isLocked && !reply.ContainsKey("Error"))
            throw new InvalidDataException("The answer is not the game server's");
        return new(reply.String("Error", null), data);
    }

    /// <summary>
    /// One request on its way: the server is found, the packet posted, the answer read, the callback told.
    /// </summary>
    private sealed class Exchange(
        Web web, Func<string> makePacket, string? signatureKey, int seconds, Action<Result>? callback) : ILoad
    {
        private Task<HostAddress> place = web.host.Find();
        private string packet = "";
        private Task<string>? answer;
        private Result? result;
        private bool told, repeated;

        public bool Done => result is not null || Current.IsCompleted;

        private Task Current => answer ?? (Task)place;

        private bool IsNotSaved => result?.error?.StartsWith(HostWords.NotSaved, StringComparison.Ordinal) == true;

        /// <summary>Posts at once when the server is known already.</summary>
        public void TrySend()
        {
            if (place.IsCompletedSuccessfully) Try(Send);
        }

        public bool Wait(TimeSpan patience) => Done || Task.WaitAny([Current], patience) >= 0;

        /// <summary>True when the callback has had its result.</summary>
        public bool Advance()
        {
            if (told || !Done) return told;
            if (result is null) Try(answer is null ? Send : Read);
            if (result is null || TryAnotherServer()) return false;
            if (IsNotSaved && web.host.DataFolder is { } folder)
                web.HostFault = new(HostFault.Reason.CannotSave, folder, result.Value.error!);
            told = true;
            web.running.Remove(this);
            callback?.Invoke(result.Value);
            return true;
        }

        /// <summary>
        /// A server of the game's own that fails or hangs is replaced once, before anybody hears of it.
        /// </summary>
        private bool TryAnotherServer()
        {
            if (repeated || answer is null) return false;
            if (!(answer.IsFaulted || IsNotSaved) || !web.host.Replace(place.Result)) return false;
            place = web.host.Find();
            answer = null;
            result = null;
            repeated = true;
            return true;
        }

        private void Send()
        {
            web.HostFault = place.Exception?.InnerException as HostFault;
            web.MoveTo(place.GetAwaiter().GetResult());
            packet = makePacket();
            if (!web.transport.IsReachable(web.RuntimeUrl)) result = new("NetworkError: NotReachable", null);
            else answer = web.transport.Post(web.RuntimeUrl, packet,
                signatureKey is null ? null : Packets.Signature(packet, signatureKey), TimeSpan.FromSeconds(seconds));
        }

        private void Read() => result = web.Read(answer!.GetAwaiter().GetResult(), isLocked: signatureKey is not null);

        /// <summary>Whatever goes wrong on the way is the request's result: a server may send anything.</summary>
        private void Try(Action step)
        {
            try { step(); }
            catch (Exception fault)
            {
                result = new(
                    $"NetworkError: {fault.Message}, Timeout:{seconds}, Size: {packet.Length}\n Json:{packet}", null);
            }
        }
    }
}
