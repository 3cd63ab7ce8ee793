using System.Numerics;
using Brix.Kit;
using Engine;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Framework.Tests.Kit;

/// <summary>
/// Base of the tests that show parts of the kit: a window of 1080 x 1920, stepped by hand and used by fed input.
/// </summary>
public abstract class KitTest : IDisposable
{
    private readonly List<LogEntry> log = [];

    protected SceneObject Surface { get; }

    protected KitTest()
    {
        Statics.Reset();
        Log.Written += log.Add;
        new SceneObject("EventSystem").Add<EventSystem>();
        Surface = Parts.Surface("Surface").Under(null);
    }

    public void Dispose()
    {
        Statics.Reset();
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    protected static Vector2 Middle(SceneObject part) =>
        part.GetUp<Canvas>()!.ToScreen(part.Rect!.ToWorld(new(part.Rect.Rect.Center, 0)));

    protected static void Feed(InputKind kind, SceneObject part) => Input.Feed(new(kind, Position: Middle(part)));

    protected static void Tap(SceneObject part)
    {
        Frames();
        Feed(InputKind.PointerDown, part);
        Frames();
        Feed(InputKind.PointerUp, part);
        Frames();
    }
}
