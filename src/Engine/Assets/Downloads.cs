namespace Engine;

/// <summary>
/// Sets of content that come after the program, by label. They are fetched from a local folder, in which each folder is
/// a set, and kept in the player's folder, where one that is whole costs nothing more.
/// </summary>
public static class Downloads
{
    private const int Piece = 64 * 1024;

    private static readonly EnumerationOptions everything =
        new() { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };

    /// <summary>
    /// Where the sets come from.
    /// By default the folder "downloads" beside the program; without it there is nothing to fetch.
    /// </summary>
    public static string Source { get; set; } = "";

    /// <summary>Provokes a failure: a download breaks off after so many bytes.</summary>
    public static long? BreakAfter { get; set; }

    /// <summary>How many bytes a second arrive at most, as over a slow line; 0 for as many as can.</summary>
    public static int Pace { get; set; }

    private static string Kept => PlayerFolder.File("downloads");

    /// <summary>The bytes that a set still lacks on this device.</summary>
    public static long SizeOf(string label) => Missing(label).Sum(f => f.File.Length);

    public static Download Start(string label)
    {
        (FileInfo File, string Target)[] missing = [.. Missing(label)];
        if (missing.Length == 0) return new(0, null);
        return new(missing.Sum(f => f.File.Length), (download, released) =>
        {
            foreach ((FileInfo file, string target) in missing) Fetch(file, target, download, released);
        });
    }

    /// <summary>Where a set lies on this device once it is there; null if the source has none by that label.</summary>
    public static string? FolderOf(string label) => Find(label) is { } set ? Path.Combine(Kept, set.Name) : null;

    /// <summary>Removes all that was downloaded. False when something could not be removed.</summary>
    public static bool Clear()
    {
        try
        {
            // A link in its place is removed itself; what it points to is not touched.
            var kept = new DirectoryInfo(Kept);
            if (kept.LinkTarget is not null) kept.Delete();
            else if (kept.Exists) kept.Delete(recursive: true);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The downloaded content can't be removed: {fault.Message}");
            return false;
        }
    }

    internal static void Reset()
    {
        Source = Path.Combine(AppContext.BaseDirectory, "downloads");
        BreakAfter = null;
        Pace = 0;
    }

    static Downloads() => Reset();

    private static DirectoryInfo? Find(string label)
    {
        var source = new DirectoryInfo(Source);
        return source.Exists ? Array.Find(source.GetDirectories(), d => d.Name == label) : null;
    }

    private static IEnumerable<(FileInfo File, string Target)> Missing(string label)
    {
        if (Find(label) is not { } set) yield break;
        foreach (FileInfo file in set.EnumerateFiles("*", everything))
        {
            var target = new FileInfo(Path.Combine(Kept, set.Name, Path.GetRelativePath(set.FullName, file.FullName)));
            if (!target.Exists || target.Length != file.Length || target.LastWriteTimeUtc != file.LastWriteTimeUtc)
                yield return (file, target.FullName);
        }
    }

    private static void Fetch(FileInfo file, string target, Download download, CancellationToken released)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        string beside = target + ".part";
        using (FileStream from = file.OpenRead(), to = File.Create(beside))
        {
            var piece = new byte[Piece];
            for (int got; (got = from.Read(piece)) > 0;)
            {
                released.ThrowIfCancellationRequested();
                if (download.Loaded + got > BreakAfter) throw new IOException("The line broke.");
                to.Write(piece, 0, got);
                download.Add(got);
                if (Pace > 0) released.WaitHandle.WaitOne(TimeSpan.FromSeconds((double)got / Pace));
            }
        }
        File.SetLastWriteTimeUtc(beside, file.LastWriteTimeUtc);
        File.Move(beside, target, overwrite: true);
    }
}
