using System.Buffers.Binary;

namespace Brix.Host;

/// <summary>
/// Knows which calls of a session were run already. A device sends its next batch only when the last one was answered,
/// and its time never runs back; so whatever is older than all that is remembered can only be a late copy.
/// </summary>
internal sealed class CallHistory
{
    private const int BatchesKept = 256;
    private const int Size = 16;

    private readonly HashSet<(long Epoch, long Seed)> known = [];
    private readonly Queue<(long Number, (long Epoch, long Seed)[] Calls)> batches = [];
    private (long Epoch, long Seed) lastBegin;

    public CallHistory() { }

    public CallHistory(long forgotten, IEnumerable<(long Number, byte[] Calls)> stored)
    {
        Forgotten = forgotten;
        foreach ((long number, byte[] calls) in stored) Remember(number, Unpack(calls));
    }

    /// <summary>Calls from before this time were run, whether they are still remembered or not.</summary>
    public long Forgotten { get; private set; }

    /// <summary>The number of the batch run last, 0 before the first.</summary>
    public long LastNumber { get; private set; }

    public bool Knows((long Epoch, long Seed) call) => call.Epoch < Forgotten || known.Contains(call);

    /// <summary>Whether the batch run last began with this call.</summary>
    public bool LastBeganWith((long Epoch, long Seed) call) => LastNumber > 0 && lastBegin == call;

    /// <summary>Notes a batch that was just run and forgets old ones; the writes do the same in the database.</summary>
    public void Add(string account, (long Epoch, long Seed)[] calls, List<Write> writes)
    {
        Remember(LastNumber + 1, calls);
        writes.Add(new("INSERT OR REPLACE INTO batches VALUES (?1, ?2, ?3)", account, LastNumber, Pack(calls)));
        while (batches.Count > BatchesKept && Newest(batches.Peek().Calls) < calls[0].Epoch)
        {
            (long number, (long Epoch, long Seed)[] old) = batches.Dequeue();
            Forgotten = Math.Max(Forgotten, Newest(old) + 1);
            foreach ((long Epoch, long Seed) call in old) known.Remove(call);
            writes.Add(new("DELETE FROM batches WHERE account = ?1 AND number = ?2", account, number));
        }
    }

    private void Remember(long number, (long Epoch, long Seed)[] calls)
    {
        LastNumber = number;
        lastBegin = calls[0];
        batches.Enqueue((number, calls));
        known.UnionWith(calls);
    }

    private static long Newest((long Epoch, long Seed)[] calls) => calls.Max(call => call.Epoch);

    private static byte[] Pack((long Epoch, long Seed)[] calls)
    {
        byte[] bytes = new byte[calls.Length * Size];
        for (int i = 0; i < calls.Length; i++)
        {
            BinaryPrimitives.WriteInt64LittleEndian(bytes.AsSpan(i * Size), calls[i].Epoch);
            BinaryPrimitives.WriteInt64LittleEndian(bytes.AsSpan(i * Size + Size / 2), calls[i].Seed);
        }
        return bytes;
    }

    private static (long Epoch, long Seed)[] Unpack(byte[] bytes) => [.. Enumerable.Range(0, bytes.Length / Size)
        .Select(i =>
            (BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(i * Size)),
                BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(i * Size + Size / 2))))];
}
