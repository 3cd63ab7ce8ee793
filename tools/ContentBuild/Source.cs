namespace ContentBuild;

/// <summary>A file of the content folder. <paramref name="Path"/> is relative to it, with forward slashes.</summary>
public sealed record SourceFile(string Path, string FullPath, long Length, long Written)
{
    public string Extension => System.IO.Path.GetExtension(Path);

    /// <summary>The name the program asks for: the path without its extension.</summary>
    public string Key => Path[..^Extension.Length];

    public string ReadText() => File.ReadAllText(FullPath);
}

/// <summary>The content folder as it stood when the build began, sorted by path.</summary>
public sealed class Source
{
    private readonly Dictionary<string, SourceFile> byPath;

    public Source(string folder)
    {
        var root = new DirectoryInfo(folder);
        if (!root.Exists) throw new DirectoryNotFoundException($"There is no content folder \"{root.FullName}\".");
        Files = [.. root.EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(f => new SourceFile(
                Path.GetRelativePath(root.FullName, f.FullName).Replace('\\', '/'),
                f.FullName, f.Length, f.LastWriteTimeUtc.Ticks))
            .OrderBy(f => f.Path, StringComparer.Ordinal)];
        byPath = Files.ToDictionary(f => f.Path);
    }

    public IReadOnlyList<SourceFile> Files { get; }

    public IEnumerable<SourceFile> Below(string folder, string extension) =>
        Files.Where(f => f.Path.StartsWith(folder, StringComparison.Ordinal)
            && f.Path.EndsWith(extension, StringComparison.Ordinal));

    public SourceFile? Find(string path) => byPath.GetValueOrDefault(path);
}
