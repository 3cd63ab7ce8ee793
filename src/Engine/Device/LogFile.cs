using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Writes down what the log says, for whoever looks into a fault; the file of the run before stays beside it. It may be
/// passed on: secrets and the player's own name are left out. Without it the game runs all the same.
/// </summary>
public sealed partial class LogFile : IDisposable
{
    private const int LongestEntry = 4000;
    private const long LongestFile = 4 << 20;

    private static readonly string Home =
        Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);

    private readonly Lock gate = new();
    private readonly TimeProvider time;
    private StreamWriter? file;

    public LogFile(TimeProvider time)
    {
        this.time = time;
        string path = PlayerFolder.File("log.txt");
        try
        {
            Directory.CreateDirectory(PlayerFolder.Root);
            if (File.Exists(path)) SetAside(path);
            file = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
            Path = path;
            file.WriteLine(
                $"Lantern Parade {DeviceInfo.ProgramVersion}, {DeviceInfo.OperatingSystem}, {DeviceInfo.Model}");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"There is no log of this run: {fault.Message}");
            Close();
        }
        Log.Watched += Write;
    }

    /// <summary>Where it lies; nothing when it can't be written.</summary>
    public string? Path { get; private set; }

    public void Dispose()
    {
        Log.Watched -= Write;
        lock (gate) Close();
    }

    /// <summary>Another game that still writes it keeps it.</summary>
    private static void SetAside(string path)
    {
        using (new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.None)) { }
        File.Move(path, PlayerFolder.File("log-before.txt"), overwrite: true);
    }

    private static string Harmless(string text)
    {
        if (Home.Length > 1) text = text.Replace(Home, "~", StringComparison.OrdinalIgnoreCase);
        text = Secret().Replace(text, "(left out)");
        return text.Length > LongestEntry ? text[..LongestEntry] + " ..." : text;
    }

    /// <summary>Keys, the device's id, and whatever is locked with them.</summary>
    [GeneratedRegex(@"locked:\S+|[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}|[0-9a-f]{24,}", RegexOptions.IgnoreCase)]
    private static partial Regex Secret();

    private void Write(LogEntry entry)
    {
        string at = time.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        string line = $"{at} {entry.Level}: {Harmless(entry.ToString())}";
        lock (gate)
        {
            try
            {
                file?.WriteLine(line);
                if (file?.BaseStream.Length > LongestFile) Close();
            }
            // A full disk must not stop the game.
            catch (IOException) { Close(); }
        }
    }

    private void Close()
    {
        try { file?.Dispose(); }
        catch (IOException) { /* What it still held is lost with it. */ }
        file = null;
    }
}
