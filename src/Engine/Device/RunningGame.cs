using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// The game that runs already, for whoever starts it once more: it comes to the front in place of a second one. Each
/// player's folder has a game of its own.
/// </summary>
public sealed partial class RunningGame : IDisposable
{
    private const PipeOptions Private = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;

    /// <summary>How long it may take to come to the front. One that hangs or ends doesn't answer.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource ended = new();

    /// <param name="show">Brings the window to the front; it runs at the start of a frame.</param>
    public RunningGame(Action show) => _ = Answer(SceneLoop.Current, show);

    private static string Name =>
        "LanternParade-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(PlayerFolder.Root)))[..16];

    /// <summary>Brings it to the front. False when there is none that answers.</summary>
    public static bool Show()
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", Name, PipeDirection.In, Private);
            pipe.Connect(TimeSpan.Zero);
            // Only the program that the player has just started may hand the front on.
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(-1);
            using var waiting = new CancellationTokenSource(patience);
            return pipe.ReadAsync(new byte[1], waiting.Token).AsTask().GetAwaiter().GetResult() == 1;
        }
        catch (Exception fault) when (fault is IOException or TimeoutException or UnauthorizedAccessException
            or OperationCanceledException)
        {
            return false;
        }
    }

    public void Dispose() => ended.Cancel();

    private async Task Answer(SceneLoop loop, Action show)
    {
        while (!ended.IsCancellationRequested)
        {
            try
            {
                using var pipe = new NamedPipeServerStream(Name, PipeDirection.Out, 1, PipeTransmissionMode.Byte, Private);
                await pipe.WaitForConnectionAsync(ended.Token).ConfigureAwait(false);
                var shown = new TaskCompletionSource();
                loop.Post(() =>
                {
                    show();
                    shown.SetResult();
                });
                await shown.Task.WaitAsync(patience, ended.Token).ConfigureAwait(false);
                pipe.WriteByte(1);
            }
            catch (Exception fault) when (fault is TimeoutException or OperationCanceledException) { }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Log.Warn($"A second start won't find this game: {fault.Message}");
                return;
            }
        }
    }

    [LibraryImport("user32")]
    private static partial int AllowSetForegroundWindow(int process);
}
