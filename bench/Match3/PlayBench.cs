using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Brix;
using Brix.Match3;
using Boards;

namespace Bench.Match3;

/// <summary>
/// The game's own board as it is played, pump included: a recorded minute has to play again in under 10 milliseconds,
/// and a move with all that follows it may take 120 microseconds (a million in two minutes).
/// </summary>
[InProcess, WarmupCount(5), IterationCount(50), InvocationCount(1), MedianColumn]
public class PlayBench
{
    private const int Minute = 60 * Brix.Match3.Timer.FrameCount, Moves = 100;

    private Record.Info info;
    private DictionaryObject recording = null!;
    private ulong end;
    private Boards.Player player = null!;
    private BoardState state = null!;

    [GlobalSetup]
    public void SetUp()
    {
        FrameworkState.Reset(); // or the pump would run the clocks of boards that earlier benches made without one
        JsonExtention.Initialize();
        Manager.Reset();
        OwnBoard.Make().Initialize();
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 3000; player.Dispose())
        {
            Start();
            Run(Minute);
        }
        FixedRandom.Seed(1);
        Start();
        Run(Minute);
        info = Record.Setting;
        recording = Record.Records;
        end = state.Hash();
        player.Dispose();
    }

    [IterationSetup(Target = nameof(ReplayedMinute))]
    public void Load()
    {
        Record.Playback(info, recording);
        Start();
    }

    [IterationSetup(Target = nameof(Move))]
    public void Start()
    {
        state = new();
        player = new(OwnBoard.Level(), OwnBoard.DropTiles, 1, setOffBoosters: true) { Eagerness = 10, Skill = 100 };
    }

    [IterationCleanup(Target = nameof(ReplayedMinute))]
    public void Compare()
    {
        if (state.Hash() != end)
            throw new InvalidOperationException("The replay ends in another state than the recording.");
        player.Dispose();
    }

    [IterationCleanup(Target = nameof(Move))]
    public void Destroy() => player.Dispose();

    [Benchmark]
    public void ReplayedMinute() => Run(Minute);

    [Benchmark(OperationsPerInvoke = Moves)]
    public void Move()
    {
        while (player.Moves < Moves) player.Frame();
    }

    private void Run(int frames)
    {
        for (int i = 0; i < frames; i++) player.Frame();
    }
}
