/*
 * Runs the server as a child process and talks to it over HTTP and its standard streams. Start
 * launches it and blocks until its first line of output, which is taken as the address; the
 * constructor then fetches the public key for the devices made here. Error output is collected in
 * the background as Complaints. After Kill or End, Start can be called again over the same folder,
 * and Dispose kills the process and deletes that folder.
 */
using System.Diagnostics;
using System.Globalization;
using Brix.Server;

namespace Play;

/// <summary>The real server program over a folder of its own.</summary>
internal sealed class ServerProcess : IDisposable
{
    private static readonly HttpClient http = new();

    private readonly string folder;
    private readonly string[] settings;
    /// <summary>
    /// Filled from the thread that reads error output, so every access takes the lock and readers
    /// get a copy.
    /// </summary>
    private readonly List<string> complaints = [];
    private Process? process;

    public ServerProcess(params string[] settings)
        : this(Directory.CreateTempSubdirectory("server").FullName, settings) { }

    private ServerProcess(string folder, string[] settings)
    {
        this.folder = folder;
        this.settings = settings;
        Start();
        // Needs the address, which is known only once Start has returned.
        PublicKey = http.GetStringAsync(Address + "/key").GetAwaiter().GetResult();
    }

    /// <summary>As a game starts it, over accounts that are there already. It deletes them in the end.</summary>
    public static ServerProcess OfGame(string folder) =>
        new(folder, ["--parent", Environment.ProcessId.ToString(CultureInfo.InvariantCulture)]);

    public string Address { get; private set; } = "";

    public string PublicKey { get; }

    public int ID => process!.Id;

    public string DatabaseFile => Path.Combine(folder, "game.db");

    /// <summary>
    /// The device keeps Post rather than an address, so it reaches the server again after a restart
    /// changes Address.
    /// </summary>
    public Device NewDevice(string? machine = null) =>
        machine is null ? new(Post, PublicKey) : new(Post, PublicKey) { Machine = machine };

    public static HttpRequestMessage Packet(string address, string packet, string? signature)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(packet) };
        if (signature is not null) request.Headers.Add(Packets.SignatureHeader, signature);
        return request;
    }

    public string Post(string packet, string? signature)
    {
        using HttpRequestMessage request = Packet(Address, packet, signature);
        using HttpResponseMessage answer = http.Send(request);
        // A status other than success throws here instead of being returned as an answer.
        using var reader = new StreamReader(answer.EnsureSuccessStatusCode().Content.ReadAsStream());
        return reader.ReadToEnd();
    }

    /// <summary>What it has said of its trouble.</summary>
    public IReadOnlyList<string> Complaints
    {
        get { lock (complaints) return [.. complaints]; }
    }

    /// <summary>Ends the process at once, as a crash or a power cut would.</summary>
    public void Kill()
    {
        process!.Kill();
        process.WaitForExit();
    }

    /// <summary>Lets the server close its files.</summary>
    public void End()
    {
        // Waits without a limit until the server has exited by itself.
        process!.StandardInput.WriteLine(HostWords.Goodbye);
        process.WaitForExit();
    }

    public void Start()
    {
        // Frees only the handle of the earlier process and does not stop it, so Kill or End comes
        // first.
        process?.Dispose();
        process = Process.Start(new ProcessStartInfo("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "LanternServer.dll"), "--data", folder, .. settings])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, line) =>
        {
            // Data is null when the stream ends; that and blank lines are skipped.
            if (line.Data is { Length: > 0 } words) lock (complaints) complaints.Add(words);
        };
        // Begins before the blocking read below, since a full error pipe could stall the server
        // before it prints its address.
        process.BeginErrorReadLine();
        Address = process.StandardOutput.ReadLine()
            ?? throw new InvalidOperationException(
                "The server ended before it was ready. " + string.Join('\n', Complaints));
    }

    public bool Ends(TimeSpan within) => process!.WaitForExit(within);

    public void Dispose()
    {
        // The process must be gone before its folder is deleted, as it may still hold files open
        // there.
        Kill();
        process!.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
