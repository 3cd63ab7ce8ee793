/*
 * Runs the server program as a child process over a temporary folder, so that tests can talk to it
 * over HTTP, crash it and start it again. The constructor starts it, waits for the address it
 * prints and then fetches its public key. Kill followed by Start brings up a new process over the
 * same folder and settings, so what the old one had written is there for the new one.
 */
using System.Diagnostics;

namespace Brix.Host.Tests;

/// <summary>The real server program over a folder of its own.</summary>
internal sealed class ServerProcess : IDisposable
{
    private static readonly HttpClient http = new();

    private readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    private readonly string[] settings;
    private Process process = null!;

    public ServerProcess(params string[] settings)
    {
        this.settings = settings;
        Start();
        PublicKey = http.GetStringAsync(Address + "/key").GetAwaiter().GetResult();
    }

    public string Address { get; private set; } = "";

    public string PublicKey { get; }

    public int ID => process.Id;

    public string DatabaseFile => Path.Combine(folder, "game.db");

    /// <summary>
    /// Hands over Post itself, which reads Address at each call, so a device made before a restart
    /// posts to the address the new process printed.
    /// </summary>
    public Device NewDevice() => new(Post, PublicKey);

    public static HttpRequestMessage Packet(string address, string packet, string? signature)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(packet) };
        if (signature is not null) request.Headers.Add(Server.Packets.SignatureHeader, signature);
        return request;
    }

    public string Post(string packet, string? signature)
    {
        using HttpRequestMessage request = Packet(Address, packet, signature);
        using HttpResponseMessage answer = http.Send(request);
        using var reader = new StreamReader(answer.EnsureSuccessStatusCode().Content.ReadAsStream());
        return reader.ReadToEnd();
    }

    /// <summary>Ends the process at once, as a crash or a power cut would.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    public void Start()
    {
        process = Process.Start(new ProcessStartInfo("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "LanternServer.dll"), "--data", folder, .. settings])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        // Blocks until the server prints its first line, which is taken as its address; null means
        // its output closed before that.
        Address = process.StandardOutput.ReadLine()
            ?? throw new InvalidOperationException("The server ended before it was ready.");
    }

    public bool Ends(TimeSpan within) => process.WaitForExit(within);

    public void Dispose()
    {
        // Kill waits for the exit, so the server no longer holds files open when their folder is
        // deleted.
        Kill();
        Directory.Delete(folder, recursive: true);
    }
}
