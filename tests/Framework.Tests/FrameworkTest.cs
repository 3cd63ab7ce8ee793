using Brix;
using Engine;

namespace Framework.Tests;

/// <summary>
/// Base of the tests that need the update pump: fresh static state, frames stepped by hand, and no fault in the log
/// that the test did not expect.
/// </summary>
public abstract class FrameworkTest : IDisposable
{
    protected const float FrameTime = Clock.DefaultStep;

    private readonly List<LogEntry> log = [];

    protected FrameworkTest()
    {
        FrameworkState.Reset();
        Log.Written += log.Add;
    }

    public void Dispose()
    {
        FrameworkState.Reset();
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected static BehaviourManager MakePump() => new SceneObject("Pump").Add<BehaviourManager>();

    protected static void Frame(float seconds = FrameTime) => SceneLoop.Current.Advance(seconds);

    /// <summary>The lines logged since the last call.</summary>
    protected string[] TakeLog()
    {
        string[] lines = [.. log.Select(e => e.At.Length == 0 ? e.Text : $"{e.At}: {e.Text}")];
        log.Clear();
        return lines;
    }
}
