using Brix.Server;
using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>The folder with the server's data, readable by its owner only and used by one server at a time.</summary>
internal sealed class ServerFolder : IDisposable
{
    private const int Tries = 30;
    private const int PauseMilliseconds = 100;

    private readonly FileStream mine;
    private readonly string file, spare;

    public ServerFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder,
            UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        file = Path.Combine(folder, "game.db");
        spare = Path.Combine(folder, "spare.db");
        mine = Lock(folder);
    }

    /// <summary>
    /// Of a damaged file all that can be read goes into a new one, and it is kept itself under a name with its date.
    /// </summary>
    public Database OpenDatabase(Action<string> tell)
    {
        try
        {
            return new(file, spare);
        }
        catch (SqliteException fault) when (StoreFile.IsDamaged(fault))
        {
            string kept = $"{file}.{DateTime.UtcNow:yyyyMMdd-HHmmss}", rescued = file + ".new";
            StoreFile.Copy(file, kept);
            Rescue.Into(rescued, file, spare);
            StoreFile.Replace(file, rescued);
            tell(HostWords.KeptAside + kept);
            return new(file, spare);
        }
    }

    public void Dispose() => mine.Dispose();

    /// <summary>The server of a game that has just ended may still be writing.</summary>
    private static FileStream Lock(string folder)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException fault) when (IsHeld(fault))
            {
                if (tries == Tries) throw new InUse(folder);
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }

    /// <summary>What Linux, macOS and Windows say of a file that somebody else has locked.</summary>
    private static bool IsHeld(IOException fault) => fault.HResult is 11 or 35 or unchecked((int)0x80070020);

    public sealed class InUse(string folder)
        : IOException($"Another server uses {folder}: end it, or give this one a folder of its own with --data.");
}
