/*
 * Reads optional properties of a JSON object, where a fallback covers only an absent name; a value
 * of the wrong kind still throws, which Catalogue.Read logs when it runs the reader.
 */
using System.Numerics;
using System.Text.Json;

namespace Engine;

/// <summary>Short forms for reading the content's descriptions.</summary>
internal static class JsonExtensions
{
    /// <summary>Two numbers of an array.</summary>
    public static Vector2 Point(this JsonElement array, int from = 0) =>
        new(array[from].GetSingle(), array[from + 1].GetSingle());

    /// <summary>
    /// A present array needs at least two numbers; a shorter one throws instead of giving the
    /// fallback.
    /// </summary>
    public static Vector2 Point(this JsonElement json, string name, Vector2 missing) =>
        json.TryGetProperty(name, out JsonElement value) ? value.Point() : missing;

    public static float Number(this JsonElement json, string name, float missing = 0) =>
        json.TryGetProperty(name, out JsonElement value) ? value.GetSingle() : missing;

    public static string Text(this JsonElement json, string name, string missing = "") =>
        json.TryGetProperty(name, out JsonElement value) ? value.GetString()! : missing;

    /// <summary>
    /// An absent name counts as false, but a number or a string such as "true" throws.
    /// </summary>
    public static bool Flag(this JsonElement json, string name) =>
        json.TryGetProperty(name, out JsonElement value) && value.GetBoolean();

    /// <summary>The elements of an array, or nothing where there is none.</summary>
    public static IEnumerable<JsonElement> Items(this JsonElement json, string name) =>
        json.TryGetProperty(name, out JsonElement value) ? value.EnumerateArray() : [];
}
