using System.Globalization;
using System.Text;

namespace Brix;

/// <summary>
/// Typed strings: texts such as "$Vector2:1,2" that carry a value kind through formats which lack it.
/// Each kind has a word; its parser stands here, its writer in the JSON writer's table.
/// </summary>
public static partial class JsonExtention
{
    /// <summary>
    /// The parser of each word, given the text after the colon. It throws, or gives null, when that makes no value.
    /// Filled at start-up, before anything is read.
    /// </summary>
    public static Dictionary<string, Func<string, object?>> ParseFuncs { get; } = [];

    /// <summary>
    /// Adds a kind: its word, the parser of its payload and, for its exact type, the payload it is written as.
    /// </summary>
    public static void Register<T>(string word, Func<string, object?> parse, Func<T, string> toPayload)
        where T : notnull
    {
        ParseFuncs.Add(word, parse);
        Json.Serializer.SerializeFuncs.Add(typeof(T), (builder, value) => Write(builder, word, toPayload((T)value)));
    }

    /// <summary>Appends a typed string as a JSON string; quotes and backslashes of the payload are escaped.</summary>
    public static void Write(StringBuilder builder, string word, string payload) =>
        Json.Serializer.WriteString(builder, $"${word}:{payload}");

    /// <summary>The value of a typed string, or the text itself when it is none.</summary>
    public static object ToJsonExtention(string text, TextOrigin origin = TextOrigin.Outside)
    {
        if (origin == TextOrigin.Chat || text is not ['$', _, ..]) return text;
        int colon = text.IndexOf(':');
        if (colon < 0) return text;

        ReadOnlySpan<char> word = text.AsSpan(1, colon - 1);
        if (!words.TryGetValue(word, out Func<string, object?>? parse)) return text;
        string payload = text[(colon + 1)..];
        if (origin == TextOrigin.Tables)
            return parse(payload) ?? throw new FormatException($"\"{text}\" is no {word}.");

        if (IsRule(word)) return text;
        try
        {
            return parse(payload) ?? text;
        }
        catch (Exception)
        {
            // Somebody's words that only look like a value stay words.
            return text;
        }
    }

    /// <summary>The number a text holds, 0 when it holds none.</summary>
    public static int ToInt(string text) => ToInt(text.AsSpan());

    private static readonly Dictionary<string, Func<string, object?>>.AlternateLookup<ReadOnlySpan<char>> words =
        ParseFuncs.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>Growth curves, formulas and conditions: what only the game's own tables may hold.</summary>
    private static bool IsRule(ReadOnlySpan<char> word) => word is "@" or "#" or "&";

    private static int ToInt(ReadOnlySpan<char> text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
