namespace Engine;

/// <summary>Writes files that the player would miss: the old one stays whole until the new one is.</summary>
public static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        string beside = path + ".new";
        using (FileStream file = File.Create(beside))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }

    /// <summary>Keeps a damaged file under a name with its date, out of the way of a new one. Gives that name.</summary>
    public static string SetAside(string path)
    {
        string kept = $"{path}.{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}";
        File.Move(path, kept, overwrite: true);
        return kept;
    }
}
