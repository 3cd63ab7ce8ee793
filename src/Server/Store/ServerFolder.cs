using Brix.Server;

namespace Brix.Host;

/// <summary>The folder with the server's data, readable by its owner only and used by one server at a time.</summary>
internal sealed class ServerFolder : IDisposable
{
    private const int Tries = 30;
    private const int PauseMilliseconds = 100;

    private readonly FileStream mine;
    private readonly string file, spare;
    private readonly string[] copies;

    public ServerFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder,
            UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        file = Path.Combine(folder, "game.db");
        spare = Path.Combine(folder, "spare.db");
        copies = [file, spare];
        mine = Lock(folder);
    }

    /// <summary>
    /// Before anything is written over, both copies are judged. The first stays as it is if it is whole and the second
    /// has no later commit. Else the best of each row goes into a new file, and both are kept under dated names.
    /// </summary>
    public Database OpenDatabase(Action<string> tell)
    {
        if (Mend() is { } kept) tell(HostWords.KeptAside + kept);
        return new(file, spare);
    }

    /// <summary>What the damaged file is kept as, if there was one.</summary>
    private string? Mend()
    {
        string date = $".{DateTime.UtcNow:yyyyMMdd-HHmmss}", mended = file + ".new";
        if (!copies.Any(File.Exists) && File.Exists(mended))
        {
            // The last mend was cut off between its names. The log beside them has gone into the new file.
            StoreFile.Delete(file);
            File.Move(mended, file);
        }
        foreach (string copy in copies)
        {
            WriteAheadLog.LeaveForeign(copy, date);
            StoreFile.TakeBackUnfinished(copy);
        }
        using (StoreCopy first = new(file), second = new(spare))
        {
            if (!first.Exists && !second.Exists || first.IsWhole && !second.IsLaterThan(first)) return null;
            bool isSecondBetter = second.IsLaterThan(first) || second.IsWhole && !first.IsLaterThan(second);
            if (isSecondBetter) Rescue.Into(mended, second, first);
            else Rescue.Into(mended, first, second);
        }
        // One after the other, so that at no moment all is under other names.
        StoreFile.Move(file, file + date);
        File.Move(mended, file);
        StoreFile.Move(spare, spare + date);
        return (File.Exists(file + date) ? file : spare) + date;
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
