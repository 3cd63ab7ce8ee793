namespace Engine;

/// <summary>
/// Reads and writes files that the player would miss: the old one stays whole until the new one is,
/// and a damaged one is kept.
/// </summary>
public static class SafeFile
{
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
        File.Move(beside, path, overwrite: true);
    }

    /// <summary>
    /// What the file holds, or nothing if there is none.
    /// One that can't be understood is kept aside, and the log says so.
    /// </summary>
    /// <param name="read">Throws whatever it likes at a damaged file.</param>
    public static T? Read<T>(string path, Func<byte[], T?> read) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            return read(File.ReadAllBytes(path)) ?? throw new InvalidDataException("It is empty.");
        }
        catch (Exception fault)
        {
            Log.Error($"{path} is damaged and is kept as {SetAside(path)}: {fault.Message}");
            return null;
        }
    }

    /// <summary>Keeps a file under a name with its date, out of the way of a new one. Gives that name.</summary>
    public static string SetAside(string path)
    {
        string dated = $"{path}.{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}", kept = dated;
        for (int i = 2; File.Exists(kept); i++) kept = $"{dated}-{i}";
        File.Move(path, kept);
        Report(kept);
        return kept;
    }

    /// <summary>Adds a file that somebody else has kept aside. May be called on any thread.</summary>
    public static void Report(string kept)
    {
        lock (gate) damaged = [.. damaged, kept];
    }

    public static void Told() => damaged = [];
}
