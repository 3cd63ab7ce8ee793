using ContentBuild.Check;

namespace ContentBuild.Tables;

/// <summary>
/// A source of the game's data: where it stands, what the program calls it, and for an overlay the language it is in.
/// </summary>
public sealed record TableFile(SourceFile Source, string Key, string? Language)
{
    private static readonly (string Folder, string Prefix)[] folders =
        [("data/", ""), ("assets/", "Assets/"), ("start/", "Start/")];

    /// <summary>What is in it, with the place of every value; null when it can't be read.</summary>
    public Node? Content { get; init; }

    public bool IsTable => Source.Extension == ".csv";

    /// <summary>The key without the language: the base and its overlays share it.</summary>
    public string Name => Language is null ? Key : Key[..^(Language.Length + 1)];

    /// <summary>What it is called beside all others: the game knows its tables without their folders.</summary>
    public string RootName =>
        Source.Path.StartsWith("data/", StringComparison.Ordinal) ? Key[(Key.LastIndexOf('/') + 1)..] : Key;

    /// <summary>All the data in the content folder, sorted by path.</summary>
    public static IEnumerable<TableFile> Find(Source source, IReadOnlyList<string> languages) =>
        from file in source.Files
        from folder in folders
        where file.Path.StartsWith(folder.Folder, StringComparison.Ordinal) && file.Extension is ".json" or ".csv"
        let key = folder.Prefix + file.Key[folder.Folder.Length..]
        select new TableFile(file, key,
            languages.FirstOrDefault(language => key.EndsWith("_" + language, StringComparison.Ordinal)));
}
