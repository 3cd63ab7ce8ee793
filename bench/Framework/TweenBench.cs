using System.Numerics;
using BenchmarkDotNet.Attributes;
using Brix;
using Engine;

namespace Bench.Framework;

/// <summary>
/// A frame with a thousand running tweens of every kind a screen uses. Budget: 0.2 ms, and nothing allocated.
/// </summary>
[ShortRunJob, MemoryDiagnoser]
public class TweenBench
{
    [GlobalSetup]
    public void Start()
    {
        new SceneObject("Pump").Add<BehaviourManager>();
        for (int i = 0; i < 250; i++)
        {
            SceneObject moved = new("Moved", rect: true);
            moved.Add<Image>();
            Run<TweenPosition, Vector3>(moved, Vector3.Zero, Vector3.One);
            Run<TweenRotation, Vector3>(moved, Vector3.Zero, new(0, 0, 90));
            Run<TweenAlpha, float>(moved, 0, 1);
            Run<TweenScale, Vector3>(moved, Vector3.One, new(2));
        }
    }

    [Benchmark]
    public void Frame() => SceneLoop.Current.Advance(Clock.DefaultStep);

    private static void Run<T, V>(SceneObject on, V from, V to) where T : ITween<V>, new() => on.Add<T>(t =>
    {
        t.flags = ITween.Flag.Loop | ITween.Flag.PingPong;
        t.update = BehaviourManager.Mode.Frame;
        t.SeValues(from, to);
    });
}
