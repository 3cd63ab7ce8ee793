using Brix.Server;
using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>The folder with the server's data, readable by its owner only and used by one server at a time.</summary>
internal sealed class ServerFolder : IDisposable
{
    private const int Tries = 30;
    private const int PauseMilliseconds = 100;

    private readonly FileStream mine;
    private readonly string file;

    public ServerFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder,
            UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        file = Path.Combine(folder, "game.db");
        mine = Lock(folder);
    }

    /// <summary>Damaged accounts are kept under a name with their date, and a new file begins.</summary>
    public Database OpenDatabase(Action<string> tell)
    {
        try
        {
            return new(file);
        }
        catch (SqliteException fault) when (Database.IsDamaged(fault))
        {
            string kept = $"{file}.{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            // What SQLite keeps beside its file belongs to it under the new name as well.
            foreach (string part in (string[])["", "-wal", "-shm"])
                if (File.Exists(file + part)) File.Move(file + part, kept + part);
            tell(HostWords.KeptAside + kept);
            return new(file);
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
