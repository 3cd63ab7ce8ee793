using System.Diagnostics;
using System.Runtime;
using BenchmarkDotNet.Attributes;
using Brix;
using Engine;
using Engine.Backend;

namespace Bench.Engine;

/// <summary>
/// From the start of a process to its end after one picture: the game's first scene beside an empty window.
/// Budget: 0.6 s more than the empty one.
/// </summary>
[InProcess, WarmupCount(1), IterationCount(10), InvocationCount(1)]
public class FirstPictureBench
{
    /// <summary>
    /// The argument with which this program shows one picture and ends, and the one that leaves it empty.
    /// </summary>
    public const string Argument = "--first-picture", Empty = "empty";

    [Benchmark(Baseline = true)]
    public void EmptyWindow() => Start(Empty);

    [Benchmark]
    public void Game() => Start("game");

    public static void Show(string what)
    {
        Task reading = Task.CompletedTask;
        if (what != Empty)
        {
            ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
            ProfileOptimization.StartProfile("start");
            reading = Task.Run(TitleScene.ReadAhead);
        }
        using var window = new Window("", 720, 1280, offscreen: true);
        reading.Wait();
        using SoundDevice? sound = what == Empty ? null : new();
        if (what != Empty)
        {
            StartUp.Begin(new NoServer());
            Scenes.Load(TitleScene.Name, TitleScene.Compose);
        }
        window.Pump();
        SceneLoop.Current.Advance(0);
        window.Present();
        window.Graphics.Finish();
        if (what != Empty) ProfileOptimization.StartProfile(null);
    }

    private static void Start(string what)
    {
        using Process program = Process.Start(
            Path.ChangeExtension(typeof(FirstPictureBench).Assembly.Location,
                OperatingSystem.IsWindows() ? ".exe" : null),
            [Argument, what]);
        program.WaitForExit();
        if (program.ExitCode != 0)
            throw new InvalidOperationException($"The {what} picture ended with {program.ExitCode}.");
    }

    /// <summary>The first picture doesn't wait for the server.</summary>
    private sealed class NoServer : IGameHost
    {
        public Task<HostAddress> Find() => new TaskCompletionSource<HostAddress>().Task;
    }
}
