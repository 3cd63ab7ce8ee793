namespace Engine;

/// <summary>A set of content on its way to this device.</summary>
public sealed class Download : ILoad
{
    private readonly CancellationTokenSource release = new();
    private readonly Task work;
    private long loaded;

    /// <param name="load">
    /// Runs on another thread. Without it nothing is missing, and the download is done at once.
    /// </param>
    internal Download(long size, Action<Download, CancellationToken>? load)
    {
        Size = size;
        work = load is null ? Task.CompletedTask : Task.Run(() => load(this, release.Token));
    }

    /// <summary>The bytes that were missing when it began.</summary>
    public long Size { get; }
    public long Loaded => Interlocked.Read(ref loaded);

    /// <summary>From 0 to 1.</summary>
    public float Fraction => Done && !Failed ? 1 : Size == 0 ? 0 : (float)Loaded / Size;

    public bool Done => work.IsCompleted;
    public bool Failed => work.IsCompleted && !work.IsCompletedSuccessfully;

    /// <summary>Why it failed.</summary>
    public string Error => work.Exception?.InnerException?.Message ?? "";

    /// <summary>Gives it up if it is still under way. What has arrived stays.</summary>
    public void Release() => release.Cancel();

    /// <summary>Until it has ended, however it ended.</summary>
    public void Wait() => ((IAsyncResult)work).AsyncWaitHandle.WaitOne();

    internal void Add(long bytes) => Interlocked.Add(ref loaded, bytes);
}
