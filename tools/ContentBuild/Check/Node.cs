namespace ContentBuild.Check;

/// <summary>A value of a source file together with its place, so that a fault can be named where it stands.</summary>
public sealed class Node(int line, int column)
{
    public int Line => line;
    public int Column => column;

    /// <summary>A number, truth value, text, decoded typed string or null. Lists and dictionaries have none.</summary>
    public object? Value { get; init; }

    public IReadOnlyList<Node>? Elements { get; init; }
    public IReadOnlyDictionary<string, Node>? Entries { get; init; }

    /// <summary>What is wrong with the value itself, such as a formula that does not compile.</summary>
    public string? Fault { get; init; }

    public bool IsValue => Elements is null && Entries is null;

    /// <summary>The child under a key or index.</summary>
    public Node? this[string key] => Entries is not null ? Entries.GetValueOrDefault(key)
        : Elements is not null && int.TryParse(key, out int index) && index >= 0 && index < Elements.Count
            ? Elements[index]
        : null;

    public override string ToString() => this switch
    {
        { Entries: not null } => "a dictionary",
        { Elements: not null } => "a list",
        { Value: null } => "null",
        { Value: string text } => $"\"{text}\"",
        _ => Brix.Json.Serialize(Value),
    };
}
