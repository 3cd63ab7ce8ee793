namespace Brix.Host;

/// <summary>The one thread on which all rules run. The documents they change need no locks.</summary>
internal sealed class GameThread : IDisposable
{
    private readonly WorkQueue<Action> queue = new();
    private readonly Thread thread;

    public GameThread()
    {
        thread = new(WorkAll) { Name = "Game" };
        thread.Start();
    }

    public Task<T> Run<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        queue.Add(() =>
        {
            try { done.SetResult(work()); }
            catch (Exception e) { done.SetException(e); }
        });
        return done.Task;
    }

    /// <summary>Does what still waits and ends.</summary>
    public void Dispose()
    {
        queue.Close();
        thread.Join();
    }

    private void WorkAll()
    {
        var works = new List<Action>();
        while (queue.Take(ref works))
            foreach (Action work in works) work();
    }
}
