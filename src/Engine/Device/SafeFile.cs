using System.Diagnostics;

namespace Engine;

/// <summary>
/// Reads and writes files that the player would miss: the old one stays whole until the new one is,
/// and a damaged one is kept.
/// </summary>
public static class SafeFile
{
    /// <summary>A virus scanner or a backup lets go of a file after a moment.</summary>
    private static readonly TimeSpan readPatience = TimeSpan.FromSeconds(2), movePatience = TimeSpan.FromSeconds(.3),
        pause = TimeSpan.FromSeconds(.05);

    private static readonly Lock gate = new();
    private static volatile string[] damaged = [];

    /// <summary>
    /// The damaged files that were kept aside, under their new names, until the player <see cref="Told">was told</see>.
    /// </summary>
    public static IReadOnlyList<string> Damaged => damaged;

    /// <param name="secret">Nobody but the player may read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool secret = false)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        string beside = path + ".new";
        // One that a crash left behind would keep its own rights.
        File.Delete(beside);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (secret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(beside, options))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        Patiently(movePatience, () => File.Move(beside, path, overwrite: true));
    }

    /// <summary>
    /// What the file holds, or nothing if there is none.
    /// One that can't be understood is kept aside, and the log says so.
    /// One that can't be read now may be whole: it stays as it is, and an <see cref="IOException"/> names it.
    /// </summary>
    /// <param name="read">Throws whatever it likes at a damaged file.</param>
    public static T? Read<T>(string path, Func<byte[], T?> read) where T : class
    {
        if (!File.Exists(path)) return null;
        byte[] bytes = [];
        try
        {
            Patiently(readPatience, () => bytes = File.ReadAllBytes(path));
        }
        catch (Exception fault) when (IsBlocked(fault))
        {
            throw new IOException($"{path} can't be read now. Does another program use it? {fault.Message}", fault);
        }
        try
        {
            return read(bytes) ?? throw new InvalidDataException("It is empty.");
        }
        catch (Exception fault)
        {
            Log.Error($"{path} is damaged and {SetAside(path)}: {fault.Message}");
            return null;
        }
    }

    /// <summary>
    /// Keeps a file under a name with its date, out of the way of a new one. Says where, as the end of a sentence.
    /// </summary>
    private static string SetAside(string path)
    {
        string dated = $"{path}.{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}", kept = dated;
        for (int i = 2; File.Exists(kept); i++) kept = $"{dated}-{i}";
        try
        {
            Patiently(movePatience, () => File.Move(path, kept));
        }
        catch (Exception fault) when (IsBlocked(fault))
        {
            Report(path);
            return $"can't be moved away ({fault.Message})";
        }
        Report(kept);
        return "is kept as " + kept;
    }

    private static void Patiently(TimeSpan patience, Action step)
    {
        for (long begin = Stopwatch.GetTimestamp(); ; Thread.Sleep(pause))
        {
            try
            {
                step();
                return;
            }
            catch (Exception fault) when (IsBlocked(fault) && Stopwatch.GetElapsedTime(begin) < patience) { }
        }
    }

    private static bool IsBlocked(Exception fault) => fault is IOException or UnauthorizedAccessException;

    /// <summary>Adds a file that somebody else has kept aside. May be called on any thread.</summary>
    public static void Report(string kept)
    {
        lock (gate) damaged = [.. damaged, kept];
    }

    public static void Told() => damaged = [];
}
