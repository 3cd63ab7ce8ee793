using Brix;

namespace ContentBuild.Check;

/// <summary>The words that shapes are made of: the kinds of single values, and what they may refer to.</summary>
public sealed class Words(References references, ShapeBook shapes)
{
    /// <summary>A text that players read; it needs a translation.</summary>
    public const string Shown = "text";

    private static readonly Dictionary<string, Func<object?, bool>> kinds = new()
    {
        ["null"] = value => value is null,
        ["bool"] = value => value is bool,
        ["long"] = value => value is long,
        ["double"] = value => value is double,
        ["number"] = value => value is long or double,
        ["uint"] = value => value is uint,
        ["range"] = value => value is RangeFloat,
        ["word"] = value => value is string,
        [Shown] = value => value is string,
        ["color"] = value =>
            value is string { Length: 7 } text && text[0] == '#' && text.Skip(1).All(char.IsAsciiHexDigit),
        ["empty"] = value => value is "",
        ["curve"] = value => value is DataCurve,
        ["formula"] = value => value is DataOperation,
    };

    /// <summary>Whether a value is what a word asks for; null when there is no such word.</summary>
    public bool? Fits(Node node, string word)
    {
        object? value = node.Value;
        if (kinds.TryGetValue(word, out Func<object?, bool>? fits)) return node.IsValue && fits(value);
        return word.Split(':') switch
        {
            ["is", var text] => text.Equals(value),
            ["condition"] => value is DataCondition condition && Leads(condition.DesData) && Leads(condition.SrcData),
            ["path"] => value is string path && Leads(path),
            ["path", var root] => value is string path && Leads($"{root}/{path}"),
            ["key", var path] => value is string key && references.Keys(path).Contains(key),
            ["value", var path] => value is string text && references.Values(path).Contains(text),
            ["id", var path] => value is uint id && references.Keys(path).Contains(id.ToString("X8")),
            ["file", var path] => value is string name && references.HasFile(path, name),
            _ => null,
        };
    }

    /// <summary>What to do about the commonest mistakes.</summary>
    public static string Remedy(Node node, string word) => (word, node.Value) switch
    {
        ("double", long whole) => $" Write {whole}.0.",
        ("long", double) => " Write a whole number.",
        (_, long or double) when word is "word" or Shown || word.StartsWith("key:", StringComparison.Ordinal) =>
            " Put it in quotes.",
        _ => "",
    };

    /// <summary>What may stand under a key of one of the shapes, or at a place of one; "*" stands for all.</summary>
    public Node[] Below(Node[] from, string key) =>
        [.. from.SelectMany(shape => Children(shape, key)).SelectMany(shapes.Alternatives)];

    private IEnumerable<Node> Children(Node shape, string key)
    {
        if (shape.Entries is not null)
            return shape.Entries.Where(entry => key == "*" || entry.Key.TrimEnd('?') == key
                || entry.Key[0] == '*' && FitsKey(key, entry.Key[1..])).Select(entry => entry.Value);
        if (shape.Elements is not { Count: > 0 } list) return [];
        if (key == "*") return list;
        int period = list[^1].Value is "..." ? list.Count - 1 : list.Count;
        return int.TryParse(key, out int place) && (place < period || period < list.Count || period == 1)
            ? [list[place % period]]
            : [];
    }

    private bool FitsKey(string key, string words) => words == ""
        || shapes.Alternatives(new(0, 0) { Value = words })
            .Any(one => one.Value is string word && Fits(new(0, 0) { Value = key }, word) == true);

    private bool Leads(DataReference reference) => reference.IsEmpty || Leads(reference.FullPath);

    /// <summary>Players' documents grow, so below their first keys their shapes tell what may stand there.</summary>
    private bool Leads(string path)
    {
        if (!references.Leads(path)) return false;
        string[] keys = References.Parts(path);
        return shapes.Of("Start/" + keys[0]) is not { } document
            || keys.Skip(1).Aggregate(shapes.Alternatives(document).ToArray(), Below).Length > 0;
    }
}
