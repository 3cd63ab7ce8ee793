using Brix;

namespace ContentBuild.Check;

/// <summary>The words that shapes are made of: the kinds of single values, and what they may refer to.</summary>
public sealed class Words(References references)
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
            ["path"] => value is string path && references.Leads(path),
            ["path", var root] => value is string path && references.Leads($"{root}/{path}"),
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

    private bool Leads(DataReference reference) => reference.IsEmpty || references.Leads(reference.FullPath);
}
