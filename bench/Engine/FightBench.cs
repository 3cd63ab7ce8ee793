using System.Numerics;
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
    private readonly List<FigureRenderer> _figures = [];
    private Snapshot _screen = null!;
    private FloatingNumbers _numbers = null!;
    private int _frame;

    [GlobalSetup]
    public void Fill()
    {
        _screen = Snapshot.Open(540, 960);
        Diorama.Build("meadow");
        new SceneObject("Camera").Add<FieldCamera>();
        _numbers = new SceneObject("Numbers").Add<FloatingNumbers>(n => n.SortingOrder = 200);
        for (int i = 0; i < 30; i++)
        {
            var actor = new SceneObject("Actor");
            actor.Transform.LocalPosition = new(i % 6 * 1.2f - 3, 0, i / 6 * 1.2f - 2.4f);
            _figures.Add(actor.Add<FigureRenderer>(f => f.Figure = FigureLibrary.Names[i % 17]));
            _figures[i].Life.Value = .5f;
            _figures[i].Puppet.Play(i % 2 == 0 ? "move" : "victory", from: i * .1f);
            if (i % 6 == 1) _figures[i].Puppet.Dissolve = .4f;
        }
        for (int i = 0; i < 60; i++) Frame();
        Console.WriteLine($"{_screen.Device.Description}: {_screen.Device.DrawCalls} draw calls");
        if (_screen.Device.DrawCalls >= 60) throw new InvalidOperationException($"{_screen.Device.DrawCalls} draw calls are too many.");
    }

    [GlobalCleanup]
    public void Close() => _screen.Dispose();

    [Benchmark]
    public void Frame()
    {
        if (_frame++ % 6 == 0)
        {
            for (int i = 0; i < 10; i++) _figures[i * 3].Flash(Look.Color.TextMain);
            _numbers.Show("96,240B", _figures[_frame % 30].Socket("top"), _style);
        }
        SceneLoop.Current.Advance(Clock.DefaultStep);
        _screen.Device.Finish();
    }

    private readonly TextStyle _style = Letters.Style(TextKind.Number) with { Outline = Look.Damage.Outline, OutlineColor = Look.Damage.OutlineColor };
}
