namespace Brix;

/// <summary>The text form of the data tree: JSON with comment keys and typed strings.</summary>
public static partial class Json
{
    private const string Comment = "///";

    /// <summary>Reads one value and ignores what follows it; null for a missing or empty text.</summary>
    public static object? ToJsonObject(string? text, TextOrigin origin = TextOrigin.Outside) =>
        string.IsNullOrEmpty(text) ? null : Parser.Parse(text, origin);

    /// <summary>Writes any value as compact JSON.</summary>
    public static string Serialize(object? value) => Serializer.Serialize(value);

    /// <summary>The same compact text: nobody reads it but the program.</summary>
    public static string SerializePrettyPrint(object? value) => Serializer.Serialize(value);

    public static string ToJsonString(this DictionaryObject node) => Serializer.Serialize(node);
    public static string ToJsonString(this ListObject node) => Serializer.Serialize(node);
    public static string ToJsonPrettyPrint(this DictionaryObject node) => Serializer.Serialize(node);
    public static string ToJsonPrettyPrint(this ListObject node) => Serializer.Serialize(node);

    /// <summary>False for the keys that are comments, which the readers drop and the binary writers skip.</summary>
    public static bool EnableKey(string key) => !key.StartsWith(Comment, StringComparison.Ordinal);
}
