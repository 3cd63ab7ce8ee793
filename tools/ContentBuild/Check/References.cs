using ContentBuild.Tables;

namespace ContentBuild.Check;

/// <summary>
/// Finds what one table names in another. Paths begin with the table's name, or with "Assets" or "Start" and the name
/// of a settings file or start document; "*" stands for every key.
/// </summary>
public sealed class References
{
    private readonly Dictionary<string, Node> tables = [];
    private readonly Dictionary<string, HashSet<string>> keys = [], values = [];

    private readonly HashSet<string> others;

    /// <param name="others">Files that tables may name beside each other.</param>
    public References(IEnumerable<TableFile> files, IEnumerable<SourceFile> others)
    {
        this.others = [.. others.Select(file => file.Path)];
        foreach (TableFile file in files.Where(file => file.Language is null)) tables[file.RootName] = file.Content!;
        // The player's documents stand under the data root like the tables.
        foreach (string document in new[] { "User", "Letterbox" })
            if (tables.TryGetValue("Start/" + document, out Node? start)) tables[document] = start;
    }

    /// <summary>
    /// Whether a path leads to something. Players' documents grow, so only their first keys are known.
    /// </summary>
    public bool Leads(string path)
    {
        string[] parts = Parts(path);
        return parts[0] switch
        {
            "Letterbox" => true,
            "User" => Find(string.Join('/', parts.Take(2))).Any(),
            _ => Find(string.Join('/', parts)).Any(),
        };
    }

    /// <summary>The keys of a path, whose ending may ask for the size or key of what it leads to.</summary>
    public static string[] Parts(string path) => path.Replace(".count", "").Replace(".key", "").Split('/');

    /// <summary>Whether there is a file whose name, put in place of the "*", completes a path.</summary>
    public bool HasFile(string path, string name) => others.Contains(path.Replace("*", name));

    /// <summary>The keys of the dictionaries a path leads to.</summary>
    public HashSet<string> Keys(string path) =>
        Cached(keys, path, nodes => nodes.SelectMany(node => node.Entries?.Keys ?? []));

    /// <summary>The texts a path leads to.</summary>
    public HashSet<string> Values(string path) =>
        Cached(values, path, nodes => nodes.Select(node => node.Value).OfType<string>());

    private HashSet<string> Cached(
        Dictionary<string, HashSet<string>> cache, string path, Func<IEnumerable<Node>, IEnumerable<string>> take)
    {
        if (!cache.TryGetValue(path, out HashSet<string>? found)) cache[path] = found = [.. take(Find(path))];
        return found;
    }

    private IEnumerable<Node> Find(string path)
    {
        string[] parts = path.Split('/');
        int start = parts[0] is "Assets" or "Start" ? 2 : 1;
        if (!tables.TryGetValue(string.Join('/', parts.Take(start)), out Node? table)) return [];
        return parts.Skip(start).Aggregate((IEnumerable<Node>)[table], (nodes, key) =>
            nodes.SelectMany(node => Children(node, key)));
    }

    private static IEnumerable<Node> Children(Node node, string key) =>
        key == "*" ? node.Entries?.Values ?? node.Elements ?? [] : node[key] is { } child ? [child] : [];
}
