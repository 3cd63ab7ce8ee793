using System.Collections.Concurrent;

namespace Brix.Host;

/// <summary>The one thread on which all rules run. The documents they change need no locks.</summary>
internal sealed class GameThread : IDisposable
{
    private readonly BlockingCollection<Action> waiting = [];
    private readonly Thread thread;

    public GameThread()
    {
        thread = new(() =>
        {
            foreach (Action work in waiting.GetConsumingEnumerable()) work();
        })
        { Name = "Game" };
        thread.Start();
    }

    public Task<T> Run<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(() =>
        {
            try { done.SetResult(work()); }
            catch (Exception e) { done.SetException(e); }
        });
        return done.Task;
    }

    /// <summary>Does what still waits and ends.</summary>
    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        waiting.Dispose();
    }
}
