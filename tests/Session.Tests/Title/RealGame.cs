using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Game.Tests.Title;

/// <summary>
/// The game's own program in its window on a virtual screen. Places are those of the look's reference, 1080 px wide.
/// </summary>
internal sealed class RealGame : IDisposable
{
    /// <summary>
    /// Any letter: the game's is the only window with a title, and the title's own letters can't be searched for.
    /// </summary>
    private const string Title = ".";

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    private readonly VirtualScreen screen;
    private readonly Process process;
    private readonly ConcurrentQueue<string?> complaints = [];
    private readonly string[] opened;
    private readonly float scale;

    public RealGame(VirtualScreen screen, string playerFolder)
    {
        this.screen = screen;
        System.Environment.SetEnvironmentVariable(PlayerFolder.Variable, playerFolder);
        System.Environment.SetEnvironmentVariable("SDL_AUDIO_DRIVER", "dummy");
        process = VirtualScreen.Start(Program, "");
        process.ErrorDataReceived += (_, line) => complaints.Enqueue(line.Data);
        process.BeginErrorReadLine();
        for (var waited = Stopwatch.StartNew(); !VirtualScreen.Sees(Title); Thread.Sleep(50))
            AssertRunning(waited, "the window");
        opened = VirtualScreen.Ask($"search --onlyvisible --name {Title} getwindowgeometry --shell %1").Split('\n');
        // What the mouse points at is brighter, so it waits in a corner.
        VirtualScreen.Do($"search --onlyvisible --name {Title} windowmove %1 0 0 windowfocus %1 mousemove 2 2");
        scale = Opened("WIDTH") / 1080f;
    }

    /// <summary>
    /// The published game that the environment names, else what the build made of it, with its server beside it.
    /// </summary>
    public static string Program => System.Environment.GetEnvironmentVariable("LANTERN_PARADE_PROGRAM")
        ?? Path.Combine(
            AppContext.BaseDirectory.Replace(Path.Combine("tests", "Session.Tests"), Path.Combine("src", "Game")),
            "LanternParade");

    private string Said => string.Join('\n', complaints.Take(40));

    /// <summary>Where and how large its window was when it came up: "X", "Y", "WIDTH", "HEIGHT".</summary>
    public int Opened(string side) => int.Parse(
        opened.First(line => line.StartsWith(side + "=", StringComparison.Ordinal))[(side.Length + 1)..],
        CultureInfo.InvariantCulture);

    /// <summary>Whoever starts it once more gets this window, and no second game.</summary>
    public void StartAgain()
    {
        using Process second = VirtualScreen.Start(Program, "");
        bool ended = second.WaitForExit(patience);
        if (!ended) second.Kill(entireProcessTree: true);
        Assert.True(ended && second.ExitCode == 0, "There are two games at once.");
    }

    public void Tap(int x, int y) => VirtualScreen.Do($"{MoveTo(new(x, y))} mousedown 1 sleep 0.1 mouseup 1");

    /// <summary>Taps one place after the other, and lets what each has set in motion come to rest.</summary>
    public void Tap(params ReadOnlySpan<Vector2> places)
    {
        foreach (Vector2 place in places)
            VirtualScreen.Do($"{MoveTo(place)} mousedown 1 sleep 0.1 mouseup 1 sleep 0.6");
    }

    public void Drag(Vector2 from, Vector2 to) =>
        VirtualScreen.Do($"{MoveTo(from)} mousedown 1 sleep 0.1 {MoveTo(to)} sleep 0.1 mouseup 1");

    /// <summary>
    /// Waits until something has happened, and meanwhile does what a player would: more and more slowly, for on a busy
    /// machine his next press might undo what the last one is about to show.
    /// </summary>
    public void Await(Func<bool> reached, string what, Action meanwhile)
    {
        int pause = 1000;
        for (var waited = Stopwatch.StartNew(); !reached(); Thread.Sleep(pause), pause += 250)
        {
            AssertRunning(waited, what);
            meanwhile();
        }
    }

    /// <summary>Waits until a place has a colour, or one near to it.</summary>
    /// <param name="meanwhile">What the player does as long as it hasn't.</param>
    public void Await(int x, int y, string color, string what, Action? meanwhile = null)
    {
        for (var waited = Stopwatch.StartNew(); !Shows(new(x, y), color); Thread.Sleep(50))
        {
            AssertRunning(waited, $"{what}; there is {At(x, y)}, not {color}");
            meanwhile?.Invoke();
        }
    }

    /// <summary>
    /// Waits until nothing has changed in an area for a second: then fades are over, and taps are heard.
    /// </summary>
    public string StillPicture(int x, int y, int width, int height)
    {
        string seen = Picture(x, y, width, height);
        Stopwatch waited = Stopwatch.StartNew(), still = Stopwatch.StartNew();
        for (; still.Elapsed.TotalSeconds < 1; Thread.Sleep(50))
        {
            AssertRunning(waited, "a still picture");
            string now = Picture(x, y, width, height);
            if (now == seen) continue;
            seen = now;
            still.Restart();
        }
        return seen;
    }

    /// <summary>
    /// What stands bright on dark in an area, to be compared with that of another time.
    /// The letters' finest edges may differ.
    /// </summary>
    private string Picture(int x, int y, int width, int height) => string.Concat(
        screen.Area((int)(x * scale), (int)(y * scale), (int)(width * scale), (int)(height * scale))
            .Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(color => Convert.ToInt32(color[2..4], 16) > 128 ? '#' : '.'));

    public bool Shows(Vector2 place, string color) => Distance(At((int)place.X, (int)place.Y), color) <= 30;

    /// <summary>Ends the game as a machine that shuts down does.</summary>
    public void Terminate()
    {
        VirtualScreen.Start("/bin/sh", $"-c \"kill -TERM {process.Id}\"").Dispose();
        AwaitEnd();
    }

    public void AwaitEnd()
    {
        Assert.True(process.WaitForExit(patience), "The game goes on. " + Said);
        Assert.Equal(0, process.ExitCode);
        // Slow frames may be told of, but no fault with its place in the program.
        process.WaitForExit();
        Assert.False(Said.Contains("   at "), Said);
    }

    public void Dispose()
    {
        if (!process.HasExited) process.Kill(entireProcessTree: true);
        process.Dispose();
    }

    private void AssertRunning(Stopwatch waited, string what)
    {
        Assert.False(process.HasExited, "The game has ended: " + Said);
        Assert.True(waited.Elapsed < patience, $"Waited in vain for {what}. {Said}");
    }

    private string MoveTo(Vector2 place) => $"mousemove {(int)(place.X * scale)} {(int)(place.Y * scale)}";

    private string At(int x, int y) => screen.At((int)(x * scale), (int)(y * scale));

    private static int Distance(string a, string b) => Enumerable.Range(0, 3).Max(i =>
        Math.Abs(Convert.ToInt32(a.Substring(1 + i * 2, 2), 16) - Convert.ToInt32(b.Substring(1 + i * 2, 2), 16)));
}
