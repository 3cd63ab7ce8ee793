namespace Brix.Bench;

/// <summary>The game's own files as measuring matter, found from wherever a benchmark is run.</summary>
internal static class GameContent
{
    private static readonly string root = FindRoot();

    public static string ReadText(string path) => File.ReadAllText(Path.Combine(root, "content", path));

    /// <summary>Puts all tables under the data root, as the game finds them.</summary>
    public static void LoadTables()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
        foreach (string file in Directory.EnumerateFiles(
            Path.Combine(root, "content", "data"), "*", SearchOption.AllDirectories))
        {
            Data.Root[Path.GetFileNameWithoutExtension(file)] =
                Parser.ToData(File.ReadAllText(file), Path.GetExtension(file));
        }
    }

    private static string FindRoot()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "LanternParade.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder
            ?? throw new DirectoryNotFoundException(
                $"No LanternParade.slnx above {AppContext.BaseDirectory}: run benchmarks inside the repository.");
    }
}
