namespace Brix;

/// <summary>The data files below a folder. It is listed once, and only what was found then can be read.</summary>
public sealed class DataFolder : IDataSource
{
    private readonly Dictionary<string, string> files;

    public DataFolder(string folder) => files = Directory.EnumerateFiles(folder, "*.bytes", SearchOption.AllDirectories)
        .ToDictionary(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));

    public IEnumerable<string> Keys => files.Keys;

    public byte[]? Read(string key) => files.TryGetValue(key, out string? file) ? File.ReadAllBytes(file) : null;
}
