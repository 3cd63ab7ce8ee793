using Engine;

namespace Brix;

public sealed partial class WebServer
{
    private static readonly Wait look = new Wait.RealSeconds(.5), rest = new Wait.RealSeconds(10);

    /// <summary>The program ends: what the server hasn't answered even now is left to the next start.</summary>
    internal void LeaveUnanswered()
    {
        if (Packets.Count > 0) Keep().Wait();
    }

    private Task<bool> Keep() =>
        UnansweredCalls.Write(Packets.Where(packet => packet.Method == Rules)
            .Select(packet => Web.Instance!.Sign(packet.Sender, packet.Method, packet.Json)));

    /// <summary>What waits behind a request that two looks have found unanswered is kept on the disk as well.</summary>
    private IEnumerator<Wait?> KeepUnanswered()
    {
        LinkedListNode<Packet>? seen = null;
        Packet? newestKept = null;
        while (Instance == this)
        {
            yield return look;
            if (Packets.First is null)
            {
                if (newestKept is not null) UnansweredCalls.Delete();
                newestKept = null;
            }
            else if (Packets.First == seen && Packets.Last!.Value != newestKept)
            {
                Packet newest = Packets.Last.Value;
                Task<bool> writing = Keep();
                do yield return null; while (!writing.IsCompleted);
                // A full disk may stay so for a while.
                if (writing.Result) newestKept = newest;
                else yield return rest;
            }
            seen = Packets.First;
        }
    }
}
