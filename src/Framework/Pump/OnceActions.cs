namespace Brix;

/// <summary>
/// Actions that have one chance each, as in <see cref="OnceList"/>. They may be added from any thread.
/// PERF: for lists that change in every step; a combined delegate is made anew with each change.
/// </summary>
internal sealed class OnceActions
{
    private readonly Lock changing = new();
    private List<Action> waiting = [];
    private List<Action>? spare;

    public void Add(Action? action)
    {
        if (action is null) return;
        lock (changing) waiting.Add(action);
    }

    /// <summary>Takes out the equal action that was added last.</summary>
    public void Remove(Action? action)
    {
        lock (changing)
        {
            if (waiting.LastIndexOf(action!) is >= 0 and var index) waiting.RemoveAt(index);
        }
    }

    public void Clear()
    {
        lock (changing) waiting.Clear();
    }

    /// <summary>
    /// Runs those that wait now; what they add waits for the next time. A failing one costs only itself.
    /// </summary>
    public void Run()
    {
        List<Action> running;
        lock (changing)
        {
            if (waiting.Count == 0) return;
            running = waiting;
            waiting = spare ?? [];
            spare = null;
        }
        foreach (Action action in running) OnceList.Run(action);
        running.Clear();
        spare = running;
    }
}
