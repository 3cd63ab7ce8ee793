using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Brix.Match3;
using Boards;
using BoardObject = Brix.Match3.Object;

namespace Bench.Match3;

/// <summary>
/// A frame of the board while 28 to 35 tiles fall: at most 2 microseconds in the median, and no memory.
/// </summary>
[InProcess, WarmupCount(10), IterationCount(300), InvocationCount(1), MedianColumn, MemoryDiagnoser]
public class FallBench
{
    private const int Frames = 200;

    /// <summary>
    /// One round is too short for the compiler to notice what is hot, so it gets a while before anything is measured.
    /// </summary>
    [GlobalSetup]
    public void SetUp()
    {
        ToyTiles.Make().Initialize();
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 3000;)
        {
            Build();
            BoardFrame();
            Destroy();
        }
    }

    [IterationSetup]
    public void Build()
    {
        string[] rows = [.. Enumerable.Repeat("1234561", 5), .. Enumerable.Repeat(".......", 35)];
        Field board = Manager.Instance!.CreateField(BoardText.Level(string.Join('\n', rows)));
        board.DropTile = () => null;
        for (int y = 35; y < 40; y++)
            for (int x = 0; x < 7; x++) Field.GetSafeCell(new(x, y))!.TryFall(false);
        Brix.Match3.Timer.Current!.Update();
        if (BoardObject.FallingObject < 25)
            throw new InvalidOperationException($"Only {BoardObject.FallingObject} tiles fall.");
    }

    [IterationCleanup]
    public void Destroy()
    {
        if (BoardObject.FallingObject < 25)
            throw new InvalidOperationException($"Only {BoardObject.FallingObject} tiles fall at the end.");
        Field.Instance!.Destroy();
    }

    [Benchmark(OperationsPerInvoke = Frames)]
    public void BoardFrame()
    {
        Brix.Match3.Timer clock = Brix.Match3.Timer.Current!;
        for (int i = 0; i < Frames; i++) clock.Update();
    }
}
