using BenchmarkDotNet.Attributes;
using Brix;
using Brix.Kit;
using Engine;
using Engine.Backend;

namespace Bench.Framework;

/// <summary>
/// A drawn frame with 200 texts tied to the data tree.
/// While nothing changes, nothing is allocated; beside it, one value that 100 of them show changes in every frame.
/// </summary>
[InProcess, WarmupCount(1), IterationCount(5), MemoryDiagnoser]
public class BoundTextBench
{
    private Snapshot screen = null!;
    private long level;

    [GlobalSetup]
    public void Start()
    {
        screen = Snapshot.Open(540, 960);
        Data.Root["User"] = new DictionaryObject { ["LV"] = 1L, ["골드"] = 918_204_000L };
        new SceneObject("Pump").Add<BehaviourManager>();
        SceneObject list = Parts.Cells(10, 40, 4).Cover().Under(Parts.Surface("Surface").Under(null));
        for (int i = 0; i < 100; i++)
        {
            Parts.Small("").Showing("Lv.{0}", new DataSerialize.DataString("User/LV")).Under(list);
            Parts.Small("").Showing("User/골드", DataSerialize.DataFlag.CastNumberUnit).Under(list);
        }
        for (int i = 0; i < 60; i++) Steady();
    }

    [GlobalCleanup]
    public void Close() => screen.Dispose();

    [Benchmark(Baseline = true)]
    public void Steady()
    {
        SceneLoop.Current.Advance(Clock.DefaultStep);
        screen.Device.Finish();
    }

    [Benchmark]
    public void Changing()
    {
        Table.DataSet(Data.Root, ++level % 1000, 0, "User", "LV");
        DataUpdateEvent.Notify("User", "LV");
        Steady();
    }
}
