using Brix.Server;

namespace Brix;

/// <summary>Rule calls on their way to the server, as texts in order, with whoever waits for the answer.</summary>
internal sealed class PacketQueue(int capacity)
{
    private readonly Queue<string> texts = new(capacity);
    private Action<Web.Result>? callbacks;

    public int Count => texts.Count;

    public static string ToJson(string method, string? json, long epoch, long seed) =>
        Packets.Call(method, json, epoch, seed);

    public void Enqueue(string method, string? json, long epoch, long seed, Action<Web.Result>? callback)
    {
        texts.Enqueue(ToJson(method, json, epoch, seed));
        callbacks += callback;
    }

    /// <summary>Takes all calls out as one JSON list; null when there are none.</summary>
    /// <param name="callback">Everybody who waits for one of the calls.</param>
    public string? ClearPacket(out Action<Web.Result>? callback)
    {
        callback = callbacks;
        callbacks = null;
        if (texts.Count == 0) return null;
        string batch = $"[{string.Join(',', texts)}]";
        texts.Clear();
        return batch;
    }
}
