using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Game.Tests.Siege;

/// <summary>A process that plays, seen from outside: what it showed when, and the ways to kill it.</summary>
internal sealed class BesiegedGame : IDisposable
{
    private readonly Process process;
    private readonly List<(long Time, Progress State)> shown = [];
    private readonly List<string> errors = [];
    private int? server;

    public BesiegedGame(string folder, int seed)
    {
        var start = new ProcessStartInfo("dotnet",
            [typeof(BesiegedGame).Assembly.Location, SiegeRun.Word, "1", seed.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true,
        };
        start.Environment[PlayerFolder.Variable] = folder;
        start.Environment[Besieged.Variable] = "1";
        process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) => Hear(line.Data ?? "");
        process.BeginOutputReadLine();
    }

    /// <summary>How many different states the player has seen.</summary>
    public int Shown { get; private set; }

    /// <summary>What he found when he came back.</summary>
    public Progress First { get; private set; }

    public IReadOnlyList<string> Errors
    {
        get { lock (shown) return [.. errors]; }
    }

    public bool HasEnded => process.HasExited;

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void KillServer()
    {
        int id;
        lock (shown) id = server ?? throw new InvalidOperationException("The game has no server yet.");
        using var running = Process.GetProcessById(id);
        running.Kill();
        running.WaitForExit();
    }

    /// <summary>How long the first thing that is missing in the kept state had been on the screen.</summary>
    public TimeSpan Lost(Progress kept, long now, out Progress missing)
    {
        lock (shown)
        {
            foreach ((long time, Progress state) in shown)
            {
                if (kept.Covers(state)) continue;
                missing = state;
                return Stopwatch.GetElapsedTime(time, now);
            }
        }
        missing = default;
        return TimeSpan.Zero;
    }

    public void Dispose()
    {
        if (!process.HasExited) Kill();
        process.Dispose();
    }

    /// <summary>
    /// A purchase whose answer was lost is delivered again, and seems to be a second one until the server corrects it.
    /// </summary>
    private void Add(Progress state)
    {
        shown.RemoveAll(earlier => !state.Covers(earlier.State));
        shown.Add((Stopwatch.GetTimestamp(), state));
        if (Shown == 0) First = state;
        Shown++;
    }

    private void Hear(string line)
    {
        lock (shown)
        {
            if (line.StartsWith(Besieged.Shown, StringComparison.Ordinal))
                Add(Progress.Parse(line[Besieged.Shown.Length..]));
            else if (line.StartsWith(Besieged.Server, StringComparison.Ordinal))
                server = int.Parse(line[Besieged.Server.Length..], CultureInfo.InvariantCulture);
            else if (line.Length > 0) errors.Add(line);
        }
    }
}
