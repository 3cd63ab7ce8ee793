namespace Brix.Match3;

/// <summary>
/// Callbacks that run once every board frame, in the order they were added.
/// One that is added while the list runs waits for the next frame; one that is taken out does not run again.
/// </summary>
public sealed class FrameList
{
    // PERF: a multicast delegate would copy itself whenever a tile starts or stops falling.
    private readonly List<System.Action?> actions = [];
    private bool running;
    private bool gaps;

    public void Add(System.Action action) => actions.Add(action);

    public void Remove(System.Action action)
    {
        int i = actions.Count;
        while (--i >= 0 && !ReferenceEquals(actions[i], action)) { }
        if (i < 0) i = actions.LastIndexOf(action);
        if (i < 0) return;
        if (!running) actions.RemoveAt(i);
        else
        {
            actions[i] = null;
            gaps = true;
        }
    }

    public void Clear()
    {
        if (!running) actions.Clear();
        else for (int i = 0; i < actions.Count; i++)
        {
            actions[i] = null;
            gaps = true;
        }
    }

    public void Run()
    {
        running = true;
        try
        {
            for (int i = 0, count = actions.Count; i < count; i++) actions[i]?.Invoke();
        }
        finally
        {
            running = false;
            if (gaps) actions.RemoveAll(static a => a is null);
            gaps = false;
        }
    }
}
