using System.Text.RegularExpressions;
using Brix;
using ContentBuild.Check;
using ContentBuild.Tables;

namespace ContentBuild.Tests.Keys;

/// <summary>Every key of the game's data, and every word that stands there as a value.</summary>
internal sealed partial class KeyBook
{
    private readonly HashSet<string> keys = [], words = [];
    private readonly HashSet<Node> known = [];
    private readonly Dictionary<string, Node> tables = [];
    private readonly ShapeBook shapes;
    private readonly References references;
    private readonly Words kinds;

    public KeyBook(string content)
    {
        var source = new Source(content);
        Node book = NodeReader.Read(source.Find("settings/shapes.json")!);
        shapes = new(book);
        TableFile[] files =
        [
            .. TableFile.Find(source, ["en"]).Where(file => file.Language is null)
                .Select(file => file with { Content = NodeReader.Read(file.Source) }),
        ];
        references = new(files, []);
        kinds = new(references, shapes);
        foreach (TableFile table in files)
        {
            keys.Add(table.RootName);
            AddData(table.Content!);
            if (shapes.Of(table.Key) is { } shape) tables[table.RootName] = shape;
        }
        AddShape(book["tables"]!);
        AddShape(book["others"]!);
    }

    public bool HasKey(string key) => keys.Contains(key);

    public bool HasWord(string word) => keys.Contains(word) || words.Contains(word);

    /// <summary>Whether a key or word begins or ends with this.</summary>
    public bool HasPart(string part) => keys.Concat(words).Any(word =>
        word.StartsWith(part, StringComparison.Ordinal) || word.EndsWith(part, StringComparison.Ordinal));

    /// <summary>Whether there is such a text, or such a place in a player's documents. Other paths pass.</summary>
    public bool Leads(string path)
    {
        string[] keys = References.Parts(path);
        return keys[0] switch
        {
            "String" or "LocalString" => references.Leads(path),
            "User" or "Letterbox" => keys.Skip(1).Aggregate(ShapesOf("Start/" + keys[0]), Below).Length > 0,
            _ => true,
        };
    }

    public Node[] ShapesOf(string table) =>
        tables.TryGetValue(table, out Node? shape) ? [.. shapes.Alternatives(shape)] : [];

    /// <summary>What may stand under a key, or at a place of a list; "*" stands for all.</summary>
    public Node[] Below(Node[] from, string key) => kinds.Below(from, key);

    private void AddData(Node node)
    {
        keys.UnionWith(node.Entries?.Keys ?? []);
        foreach (Node child in node.Entries?.Values ?? node.Elements ?? []) AddData(child);
        if (node.Value is DataOperation formula) keys.UnionWith(Names().Split(formula.ToString()));
        else if (node.Value is string text && !text.Contains(' ')) words.UnionWith(Names().Split(text));
    }

    private void AddShape(Node shape)
    {
        foreach (Node one in shapes.Alternatives(shape))
        {
            if (!known.Add(one)) continue;
            if (one.Value is string word) words.UnionWith(Exactly(word));
            foreach ((string name, Node value) in one.Entries ?? new Dictionary<string, Node>())
            {
                keys.UnionWith(name[0] == '*' ? Exactly(name[1..]) : [name.TrimEnd('?')]);
                AddShape(value);
            }
            foreach (Node element in one.Elements ?? []) AddShape(element);
        }
    }

    /// <summary>The texts that a shape's words spell out.</summary>
    private IEnumerable<string> Exactly(string text) =>
        from one in shapes.Alternatives(new(0, 0) { Value = text })
        where one.Value is string word && word.StartsWith("is:", StringComparison.Ordinal)
        select ((string)one.Value!)["is:".Length..];

    /// <summary>What stands between the names in a formula, a path or a sentence.</summary>
    [GeneratedRegex(@"\W+")]
    private static partial Regex Names();
}
