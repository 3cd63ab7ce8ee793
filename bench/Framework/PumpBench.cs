using BenchmarkDotNet.Attributes;
using Brix;
using Engine;

namespace Bench.Framework;

/// <summary>A frame that pumps a thousand callbacks. Nothing is allocated.</summary>
[ShortRunJob, MemoryDiagnoser]
public class PumpBench
{
    private float sum;

    [GlobalSetup]
    public void Start()
    {
        new SceneObject("Pump").Add<BehaviourManager>();
        for (int i = 0; i < 250; i++)
            foreach (BehaviourManager.Mode mode in (BehaviourManager.Mode[])
            [
                BehaviourManager.Mode.Frame, BehaviourManager.Mode.LateFrame,
                BehaviourManager.Mode.PhysicsStep, BehaviourManager.Mode.EndOfFrame,
            ])
                BehaviourManager.AddEvent(mode, seconds => sum += seconds);
    }

    [Benchmark]
    public void Frame() => SceneLoop.Current.Advance(Clock.DefaultStep);
}
