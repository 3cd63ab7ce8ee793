namespace Brix.Bench;

/// <summary>The game's own files as measuring matter, found from wherever a benchmark is run.</summary>
internal static class GameContent
{
    private static readonly string root = FindRoot();

    public static string ReadText(string path) => File.ReadAllText(Path.Combine(root, "content", path));

    private static string FindRoot()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "LanternParade.slnx"))) folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException($"No LanternParade.slnx above {AppContext.BaseDirectory}: run benchmarks inside the repository.");
    }
}
