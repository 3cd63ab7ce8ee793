using System.Diagnostics;
using System.Runtime.InteropServices;
using Brix.Server;

namespace Brix.Host;

/// <summary>
/// The life of a server that a game has started: it ends when the game says so or ends itself. A terminal or a shutdown
/// signals both at once, so it stays a little longer, for the game's last calls.
/// </summary>
internal sealed class ChildLifetime(int parent, IHostApplicationLifetime application) : IHostLifetime
{
    private static readonly TimeSpan grace = TimeSpan.FromSeconds(5), glance = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource patience = new();
    private PosixSignalRegistration[] signals = [];

    public Task WaitForStartAsync(CancellationToken cancellationToken)
    {
        signals = [Delay(PosixSignal.SIGTERM), Delay(PosixSignal.SIGINT), Delay(PosixSignal.SIGHUP)];
        application.ApplicationStarted.Register(() => _ = StopAfterParent());
        return Task.CompletedTask;
    }

    public Task StopAsync(CancellationToken cancellationToken)
    {
        foreach (PosixSignalRegistration signal in signals) signal.Dispose();
        return Task.CompletedTask;
    }

    private PosixSignalRegistration Delay(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        patience.CancelAfter(grace);
        // There the program ends with this answer.
        if (OperatingSystem.IsWindows()) application.ApplicationStopped.WaitHandle.WaitOne(grace);
    });

    private async Task StopAfterParent()
    {
        try
        {
            using Process process = Process.GetProcessById(parent);
            Task<bool> dismissed = Dismissed();
            // PERF: to wait for a process that isn't its child, .NET asks ten times a second whether it still runs.
            // The line to the game ends with it, so before that a glance now and then is enough.
            while (!dismissed.IsCompleted && !process.HasExited)
                await await Task.WhenAny(dismissed, Task.Delay(glance, patience.Token));
            if (!dismissed.IsCompleted || !await dismissed) await process.WaitForExitAsync(patience.Token);
        }
        catch (ArgumentException) { /* It has ended already. */ }
        catch (OperationCanceledException) { /* It was signalled, and has had its time. */ }
        application.StopApplication();
    }

    /// <summary>Whether the game has said goodbye before its line ended. Some have none from the start.</summary>
    private static Task<bool> Dismissed()
    {
        var dismissed = new TaskCompletionSource<bool>();
        new Thread(Listen) { Name = "Goodbye", IsBackground = true }.Start();
        return dismissed.Task;

        void Listen()
        {
            while (Console.ReadLine() is { } line)
                if (line == HostWords.Goodbye) dismissed.TrySetResult(true);
            dismissed.TrySetResult(false);
        }
    }
}
