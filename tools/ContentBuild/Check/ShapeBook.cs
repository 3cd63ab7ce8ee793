namespace ContentBuild.Check;

/// <summary>
/// What the game's data must look like, as written in the shapes file:
/// <list type="bullet">
/// <item>a text is one or more words with "|" between: a kind, a reference, "is:" and the text itself, or a name
/// given under "names";</item>
/// <item>a dictionary lists its keys; "key?" may be missing, and "*word" stands for all other keys
/// that fit the word;</item>
/// <item>a list has one shape for all elements, or one for each: the last ones with "?" may be missing, and all start
/// anew when "..." follows them.</item>
/// </list>
/// </summary>
public sealed class ShapeBook(Node book)
{
    private readonly IReadOnlyDictionary<string, Node> names = book["names"]?.Entries ?? new Dictionary<string, Node>();
    private readonly IReadOnlyDictionary<string, Node> tables = book["tables"]?.Entries
        ?? new Dictionary<string, Node>();

    /// <summary>The shape of a table: under its own key, or under one that ends with "*".</summary>
    public Node? Of(string table) => tables.GetValueOrDefault(table)
        ?? tables.FirstOrDefault(entry => entry.Key.EndsWith('*')
            && table.StartsWith(entry.Key[..^1], StringComparison.Ordinal)).Value;

    /// <summary>The shapes that a shape allows, each a single word, a list or a dictionary.</summary>
    public IEnumerable<Node> Alternatives(Node shape)
    {
        if (shape.Value is not string words) return [shape];
        return words.TrimEnd('?').Split('|').SelectMany(word => names.TryGetValue(word, out Node? named)
            ? Alternatives(named)
            : [new(shape.Line, shape.Column) { Value = word }]);
    }
}
