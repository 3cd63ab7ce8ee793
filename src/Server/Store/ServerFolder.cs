namespace Brix.Host;

/// <summary>The folder with the server's data, readable by its owner only and used by one server at a time.</summary>
internal sealed class ServerFolder : IDisposable
{
    private const int Tries = 50;
    private const int PauseMilliseconds = 100;

    private readonly FileStream mine;

    public ServerFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        DatabaseFile = Path.Combine(folder, "game.db");
        mine = Lock(folder);
    }

    public string DatabaseFile { get; }

    public void Dispose() => mine.Dispose();

    /// <summary>The server of a game that has just ended may still be writing.</summary>
    private static FileStream Lock(string folder)
    {
        for (int tries = 1; ; tries++)
        {
            try { return new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (tries < Tries) { Thread.Sleep(PauseMilliseconds); }
            catch (IOException e) { throw new IOException($"Another server uses {folder}: end it, or give this one a folder of its own with --data.", e); }
        }
    }
}
