namespace Brix.Host;

/// <summary>Hands work to the one thread that does it, all that waits at once.</summary>
/// <remarks>
/// PERF: the platform's blocking collections spin before they sleep, which costs more than a request does.
/// </remarks>
internal sealed class WorkQueue<T>
{
    private readonly object gate = new();
    private List<T> waiting = [];
    private bool isClosed;

    public void Add(T item)
    {
        lock (gate)
        {
            ObjectDisposedException.ThrowIf(isClosed, this);
            waiting.Add(item);
            if (waiting.Count == 1) Monitor.Pulse(gate);
        }
    }

    /// <summary>Lets the thread end once it has done what still waits.</summary>
    public void Close()
    {
        lock (gate)
        {
            isClosed = true;
            Monitor.Pulse(gate);
        }
    }

    /// <summary>
    /// Waits until there is something and puts it into the list, whose old content is dropped. False at the end.
    /// </summary>
    public bool Take(ref List<T> taken)
    {
        taken.Clear();
        lock (gate)
        {
            while (waiting.Count == 0)
            {
                if (isClosed) return false;
                Monitor.Wait(gate);
            }
            (taken, waiting) = (waiting, taken);
            return true;
        }
    }
}
