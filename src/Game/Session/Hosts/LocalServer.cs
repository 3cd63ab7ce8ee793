using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The game server on the player's own machine: a child process on the loopback address, with a secret in
/// its address that only it and the game know. It is started anew when it has ended, and ends with the
/// game, even when that breaks down.
/// </summary>
/// <param name="program">The server's program file.</param>
/// <param name="dataFolder">Where it keeps the accounts.</param>
/// <param name="contentFolder">The built content, which it shares with the game.</param>
public sealed class LocalServer(string program, string dataFolder, string contentFolder) : IGameHost, IDisposable
{
    private static readonly TimeSpan EndPatience = TimeSpan.FromSeconds(2), StartPatience = TimeSpan.FromSeconds(60);

    private readonly string secret = RandomNumberGenerator.GetHexString(32, lowercase: true);
    private Process? process;
    private Task<HostAddress>? starting;
    private bool ended;

    /// <summary>The server that the build puts beside the game, with this player's folder.</summary>
    public static LocalServer BesideGame()
    {
        string folder = AppContext.BaseDirectory,
            name = OperatingSystem.IsWindows() ? "LanternServer.exe" : "LanternServer";
        return new(Path.Combine(folder, name), PlayerFolder.File("server"), Path.Combine(folder, "content"));
    }

    /// <summary>The process id of the running server, for whoever wants to look after it.</summary>
    internal int? ProcessID => process is { HasExited: false } running ? running.Id : null;

    public string? DataFolder => dataFolder;

    public Task<HostAddress> Find()
    {
        if (starting is null || starting.IsFaulted || process is not { HasExited: false }) starting = Start();
        return starting;
    }

    public bool Replace(HostAddress failed)
    {
        // Several requests may fail together: the first has done it for all.
        if (starting is { IsCompletedSuccessfully: true } && ReferenceEquals(starting.Result, failed)) Stop();
        return !ended;
    }

    /// <summary>The server closes its files, so that each can be read without the others beside it.</summary>
    public void Dispose()
    {
        ended = true;
        try
        {
            process?.StandardInput.WriteLine(HostWords.Goodbye);
            process?.WaitForExit(EndPatience);
        }
        catch (Exception fault) when (fault is IOException or InvalidOperationException) { /* It has ended already. */ }
        Stop();
    }

    private void Stop()
    {
        if (process is null) return;
        try
        {
            // What it has answered is on the disk already.
            process.Kill();
            process.WaitForExit(EndPatience);
        }
        catch (InvalidOperationException) { /* It has ended already. */ }
        process.Dispose();
        process = null;
    }

    private async Task<HostAddress> Start()
    {
        ObjectDisposedException.ThrowIf(ended, this);
        Stop();
        Process started = process = Launch();
        string lastWords = "";
        started.ErrorDataReceived += (_, line) =>
        {
            if (string.IsNullOrEmpty(line.Data)) return;
            Log.Warn("Server: " + (lastWords = line.Data));
            if (lastWords.StartsWith(HostWords.KeptAside, StringComparison.Ordinal))
                SafeFile.Report(lastWords[HostWords.KeptAside.Length..]);
        };
        started.BeginErrorReadLine();
        StreamReader output = started.StandardOutput;
        if (await output.ReadLineAsync().WaitAsync(StartPatience).ConfigureAwait(false) is not { } url)
        {
            await started.WaitForExitAsync().ConfigureAwait(false);
            throw Explain(started.ExitCode, $"The game server has ended before it was ready. {lastWords}");
        }
        _ = output.ReadToEndAsync();
        return new(url, await HttpTransport.Get(url + "/key", TimeSpan.FromSeconds(5)).ConfigureAwait(false));
    }

    /// <summary>
    /// The last two codes are those of a .NET program that finds no runtime, or not the one it needs.
    /// </summary>
    private IOException Explain(int exitCode, string message) => (exitCode & 0xFF) switch
    {
        HostWords.FolderInUse => new HostFault(HostFault.Reason.RunsAlready, dataFolder, message),
        HostWords.FolderUnwritable => new HostFault(HostFault.Reason.CannotSave, dataFolder, message),
        0x83 or 0x96 => new HostFault(HostFault.Reason.NoRuntime, program, message),
        _ => new IOException(message),
    };

    private Process Launch()
    {
        var start = new ProcessStartInfo(program)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            UseShellExecute = false,
            CreateNoWindow = true,
            ArgumentList =
            {
                "--data", dataFolder,
                "--content", contentFolder,
                "--parent", System.Environment.ProcessId.ToString(CultureInfo.InvariantCulture),
            },
        };
        // Other users of the machine can read the arguments, but not the environment.
        start.Environment["LANTERN_SECRET"] = secret;
        // PERF: it serves one player, so profiled code and a C heap for each thread would only cost memory.
        start.Environment.TryAdd("DOTNET_TieredPGO", "0");
        start.Environment.TryAdd("MALLOC_ARENA_MAX", "1");
        // The server runs on the same .NET as the game, wherever that is installed.
        string root = Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "..", "..", ".."));
        if (Directory.Exists(Path.Combine(root, "host", "fxr"))) start.Environment.TryAdd("DOTNET_ROOT", root);
        try
        {
            return Process.Start(start)!;
        }
        catch (Win32Exception fault)
        {
            Log.Warn($"The game server can't be started: {fault.Message}");
            throw new HostFault(HostFault.Reason.NoProgram, program, "The game server can't be started.");
        }
    }
}
