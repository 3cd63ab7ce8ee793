/*
 * Times a battle in two ways, with stepping alone and with stepping plus drawing, each prepared by
 * its own setup. Both setups go through Begin, which loads the game and starts the bout; one then
 * steps with the screen minimised, the other opens a snapshot and adds scenery and a camera.
 * Before BenchmarkDotNet measures, each setup prints figures of its own over a long run. Close
 * serves both and resets the static state.
 */
using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Brix;
using Brix.IdleGame;
using Engine;
using Engine.Backend;
using Play;

namespace Bench.Battle;

/// <summary>
/// A real fight of three against six that never ends, the hero with all sixteen skills. Budgets: a step takes 0.05 ms
/// in the median and a quiet one allocates nothing; drawn at 540 x 960 on a software renderer, 16 ms and 30 draw calls.
/// </summary>
[InProcess, WarmupCount(2), IterationCount(5), MemoryDiagnoser]
public class BattleBench
{
    /// <summary>
    /// Counted in steps, at 60 a second.
    /// </summary>
    private const int Minute = 3600;

    private Snapshot? screen;

    [GlobalSetup(Target = nameof(Step))]
    public void Undrawn()
    {
        Begin();
        Screen.Minimised = true;
        // Half an hour of battle, 108,000 steps, goes by first, so that the costs of starting stay
        // out of the figures.
        for (int i = 0; i < 30 * Minute; i++) Step();

        var steps = new (double Milliseconds, long Bytes)[5 * Minute];
        foreach (ref var step in steps.AsSpan())
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), began = Stopwatch.GetTimestamp();
            Step();
            step = (Stopwatch.GetElapsedTime(began).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
        }
        // Tuples sort by their first item, the time: of 18,000 steps the median is entry 9,000 and
        // the other mark entry 17,820. The percentage is rounded down, so 100 means that no step
        // allocated.
        Array.Sort(steps);
        Console.WriteLine($"A step: median {steps[steps.Length / 2].Milliseconds:0.000} ms, "
            + $"99 in 100 under {steps[steps.Length * 99 / 100].Milliseconds:0.000} ms; "
            + $"{steps.Count(step => step.Bytes == 0) * 100 / steps.Length} % allocate nothing");
    }

    [GlobalSetup(Target = nameof(Frame))]
    public void Drawn()
    {
        screen = Snapshot.Open(540, 960);
        Begin();
        Diorama.Build("meadow");
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>();
        int[] calls = new int[Minute / 2];
        foreach (ref int count in calls.AsSpan())
        {
            Frame();
            count = screen.Device.DrawCalls;
        }
        Array.Sort(calls);
        Console.WriteLine(
            $"{screen.Device.Description}: median {calls[calls.Length / 2]} draw calls, at most {calls[^1]}; "
                + $"{calls.Count(count => count >= 30)} of {calls.Length} frames take 30 or more");
    }

    [GlobalCleanup]
    public void Close()
    {
        // Null after the undrawn setup, which opens no picture.
        screen?.Dispose();
        FrameworkState.Reset();
        SessionState.Reset();
        Data.Root.Clear();
    }

    /// <summary>With the frame's hooks, so a little more than the battle's own step.</summary>
    [Benchmark]
    public void Step() => SceneLoop.Current.Advance(Clock.DefaultStep);

    [Benchmark]
    public void Frame()
    {
        Step();
        screen!.Device.Finish();
    }

    private static void Begin()
    {
        Initialization.instance = new()
        {
            InitializeAssets =
                [new Setup { Languages = [new("ko", "")], CurrentISO = "ko" }, new Assets { local = ["Data"] }],
        };
        Initialization.Initialize();
        new SceneObject("Pump").Add<BehaviourManager>();
        StartUp.LoadWorld();
        Bout.Compose();
        SharedRandom.Seed(1);

        string[] skills =
            [.. Brix.Q5.Manager.Instance.GetCreatureData(CreatureData.Hero).skills.Select(skill => skill.Name)];
        string[] monsters = ["이슬방울", "졸린버섯", "등불나방", "밤송이", "귀마개부엉이", "이끼돌이"];
        _ = new Bout(Bout.Party("PromotionD", partners: ["E", "C"], skills: skills),
            [[.. monsters.Select(name => (name, 60L))]]);
        // The loop below reaches only creatures that are in the list by then, so the bout gets two
        // steps first.
        SceneLoop.Current.Advance(2 * Clock.DefaultStep);
        // Chained assignments run from the right, so the maximum is raised before the life itself.
        foreach (CreatureBehaviour creature in Creatures.List)
            creature.Properties!["생명력"] = creature.Properties["생명력_최대"] = 1_000_000_000_000L;
    }
}
