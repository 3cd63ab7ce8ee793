[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Engine.Tests;

/// <summary>
/// Base of the tests that need scenes: fresh static state, frames stepped by hand, and no fault in the log that
/// the test did not expect.
/// </summary>
public abstract class SceneTest : IDisposable
{
    protected const float FrameTime = Clock.DefaultStep;

    private readonly List<LogEntry> log = [];
    private readonly List<string> folders = [];

    protected SceneTest()
    {
        Statics.Reset();
        Log.Written += log.Add;
    }

    public void Dispose()
    {
        Statics.Reset();
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected static void Frame(float seconds = FrameTime) => SceneLoop.Current.Advance(seconds);

    protected static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Frame();
    }

    /// <summary>An empty folder that goes with the test.</summary>
    protected string NewFolder()
    {
        folders.Add(Directory.CreateTempSubdirectory("engine").FullName);
        return folders[^1];
    }

    /// <summary>The lines logged since the last call, each as "path: text".</summary>
    protected string[] TakeLog()
    {
        string[] lines = [.. log.Select(e => e.At.Length == 0 ? e.Text : $"{e.At}: {e.Text}")];
        log.Clear();
        return lines;
    }
}
