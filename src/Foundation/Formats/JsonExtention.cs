using System.Text;

namespace Brix;

/// <summary>
/// Typed strings: texts such as "$Vector2:1,2" that carry a value kind through formats which lack it.
/// Each kind has a word; its parser stands here, its writer in the JSON writer's table.
/// </summary>
public static class JsonExtention
{
    /// <summary>The parser of each word, given the text after the colon. Filled at start-up, before anything is read.</summary>
    public static Dictionary<string, Func<string, object?>> ParseFuncs { get; } = [];

    /// <summary>Registers the built-in kinds. Runs once, when the program starts.</summary>
    public static void Initialize() => throw new NotImplementedException();

    /// <summary>Adds a kind: its word, the parser of its payload and, for one exact type, the payload it is written as.</summary>
    public static void Register<T>(string word, Func<string, T> parse, Func<T, string> toPayload) where T : notnull
    {
        ParseFuncs.Add(word, payload => parse(payload));
        Json.Serializer.SerializeFuncs.Add(typeof(T), (builder, value) => Write(builder, word, toPayload((T)value)));
    }

    /// <summary>Appends a typed string as a JSON string; quotes and backslashes of the payload are escaped.</summary>
    public static void Write(StringBuilder builder, string word, string payload) =>
        Json.Serializer.WriteString(builder, $"${word}:{payload}");

    /// <summary>The value of a typed string, or the text itself when it is none.</summary>
    public static object? ToJsonExtention(string text, TextOrigin origin = TextOrigin.Outside) => throw new NotImplementedException();
}
