namespace ContentBuild;

/// <summary>
/// Something that is made as a whole from its inputs, and again only when one of them changes.
/// Products are made side by side, so <paramref name="Make"/> must touch nothing but its output.
/// </summary>
public sealed record Product(string Name, IReadOnlyList<SourceFile> Inputs, Action<Output> Make);
