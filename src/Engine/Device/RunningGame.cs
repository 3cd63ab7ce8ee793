using System.Diagnostics;
using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// The one game of a player's folder. Whoever starts it once more brings it to the front in place of a second one.
/// </summary>
public sealed partial class RunningGame : IDisposable
{
    private const PipeOptions Private = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;
    private const int Pause = 50;

    /// <summary>How long it may take to get its window, and then to come to the front.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    private readonly CancellationTokenSource ended = new();
    private Stream? folder;

    private RunningGame(Stream? folder) => this.folder = folder;

    /// <summary>Where a second start finds the game of the player's folder.</summary>
    private static string Pipe(string root) =>
        "LanternParade-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(root)))[..16];

    /// <summary>None when the folder has its game already, and that has come to the front.</summary>
    public static RunningGame? Begin()
    {
        for (var waiting = Stopwatch.StartNew(); ; Thread.Sleep(Pause))
        {
            // It belongs to whoever started first, also before he has a window and while he closes his files.
            if (Hold() is { } folder) return new(folder);
            if (Show()) return null;
            if (waiting.Elapsed > patience) return new(null);
        }
    }

    /// <summary>From now on it can come to the front.</summary>
    /// <param name="show">Brings the window there; it runs at the start of a frame.</param>
    public void Answer(Action show)
    {
        SceneLoop loop = SceneLoop.Current;
        string root = PlayerFolder.Root;
        // PERF: pipes and hashes load libraries for which the first frame needn't wait.
        _ = Task.Run(() => Listen(Pipe(root), loop, show));
    }

    public void Dispose()
    {
        ended.Cancel();
        folder?.Dispose();
    }

    private static bool Show()
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", Pipe(PlayerFolder.Root), PipeDirection.In, Private);
            // Only the program that the player has just started may hand the front on, and has to do so in advance.
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(-1);
            pipe.Connect(TimeSpan.Zero);
            using var waiting = new CancellationTokenSource(patience);
            return pipe.ReadAsync(new byte[1], waiting.Token).AsTask().GetAwaiter().GetResult() == 1;
        }
        catch (Exception fault) when (fault is IOException or TimeoutException or UnauthorizedAccessException
            or OperationCanceledException)
        {
            return false;
        }
    }

    private static Stream? Hold()
    {
        try
        {
            Directory.CreateDirectory(PlayerFolder.Root);
            return new FileStream(PlayerFolder.File("running"), FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (UnauthorizedAccessException)
        {
            // Nobody can play there, and the start will say why.
            return Stream.Null;
        }
        catch (IOException)
        {
            return null;
        }
    }

    private async Task Listen(string name, SceneLoop loop, Action show)
    {
        try
        {
            // The game that had it gave no sign of life, and will end some time.
            for (; folder is null; folder = Hold()) await Task.Delay(1000, ended.Token).ConfigureAwait(false);
            while (true)
            {
                using var pipe =
                    new NamedPipeServerStream(name, PipeDirection.Out, 1, PipeTransmissionMode.Byte, Private);
                await pipe.WaitForConnectionAsync(ended.Token).ConfigureAwait(false);
                await Answer(pipe, loop, show).ConfigureAwait(false);
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A second start won't find this game: {fault.Message}");
        }
    }

    private async Task Answer(Stream pipe, SceneLoop loop, Action show)
    {
        // The frame doesn't wait until the answer is read.
        var shown = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        loop.Post(() =>
        {
            show();
            shown.SetResult();
        });
        try
        {
            await shown.Task.WaitAsync(patience, ended.Token).ConfigureAwait(false);
            pipe.WriteByte(1);
        }
        catch (Exception fault) when (fault is TimeoutException or IOException) { /* Whoever asked has given up. */ }
    }

    [LibraryImport("user32")]
    private static partial int AllowSetForegroundWindow(int process);
}
