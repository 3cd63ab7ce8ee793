/*
 * Builds a scene of thirty figures and measures one step of the scene loop together with its
 * drawing. Fill sets up the snapshot, scenery, camera and figures, then runs sixty frames through
 * the same method that is measured, which also moves on the counter that times flashes and
 * numbers. It throws when the last of those frames breaks the limit on draw calls, so no time is
 * reported for a scene that is too costly.
 */
using BenchmarkDotNet.Attributes;
using Brix.Kit;
using Engine;
using Engine.Backend;

namespace Bench.Engine;

/// <summary>
/// One frame of a fight of 30 figures at 540 x 960, ten flashing, five dissolving, with life bars and numbers.
/// Budget on a software renderer: 33 ms and 60 draw calls.
/// </summary>
[InProcess, WarmupCount(1), IterationCount(5), MemoryDiagnoser]
public class FightBench
{
    private readonly List<FigureRenderer> figures = [];
    private Snapshot screen = null!;
    private FloatingNumbers numbers = null!;
    private int frame;

    [GlobalSetup]
    public void Fill()
    {
        screen = Snapshot.Open(540, 960);
        Diorama.Build("meadow");
        new SceneObject("Camera").Add<FieldCamera>();
        numbers = new SceneObject("Numbers").Add<FloatingNumbers>(n => n.SortingOrder = 200);
        for (int i = 0; i < 30; i++)
        {
            var actor = new SceneObject("Actor");
            actor.Transform.LocalPosition = new(i % 6 * 1.2f - 3, 0, i / 6 * 1.2f - 2.4f);
            figures.Add(actor.Add<FigureRenderer>(f => f.Figure = FigureLibrary.Names[i % 17]));
            figures[i].Life.Value = .5f;
            figures[i].Puppet.Play(i % 2 == 0 ? "move" : "victory", from: i * .1f);
            // True for 1, 7, 13, 19 and 25.
            if (i % 6 == 1) figures[i].Puppet.Dissolve = .4f;
        }
        for (int i = 0; i < 60; i++) Frame();
        Console.WriteLine($"{screen.Device.Description}: {screen.Device.DrawCalls} draw calls");
        if (screen.Device.DrawCalls >= 60)
            throw new InvalidOperationException($"{screen.Device.DrawCalls} draw calls are too many.");
    }

    [GlobalCleanup]
    public void Close()
    {
        screen.Dispose();
        Statics.Reset();
    }

    [Benchmark]
    public void Frame()
    {
        // True on every sixth call. The counter has already gone up inside, so the number rises
        // over figure 1, 7, 13, 19 or 25 in turn, while 0, 3 and so on to 27 flash.
        if (frame++ % 6 == 0)
        {
            for (int i = 0; i < 10; i++) figures[i * 3].Puppet.Flash = Look.Color.TextMain;
            numbers.Show("96,240B", figures[frame % 30].Socket("top"), style);
        }
        SceneLoop.Current.Advance(Clock.DefaultStep);
        screen.Device.Finish();
    }

    private readonly TextStyle style =
        Letters.Style(TextKind.Number) with { Outline = Look.Damage.Outline, OutlineColor = Look.Damage.OutlineColor };
}
