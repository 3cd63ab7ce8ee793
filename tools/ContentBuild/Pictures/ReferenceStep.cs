/*
 * Plans one check for each JSON description that lies directly in look/figures, look/fields or
 * look/title; a check writes no files, only faults. All SVG files below look/ are inputs of each
 * check, so adding or removing a picture runs it again, just as editing the description does.
 * Check streams through the JSON tokens, tells from the surrounding property names which strings
 * name pictures, and looks each one up in the Source.
 */
using System.Text.Json;

namespace ContentBuild.Pictures;

/// <summary>
/// Checks that every picture which figures, gear and fields name is there, so that no stand-in shows up in the game.
/// </summary>
public sealed class ReferenceStep : IStep
{
    /// <summary>
    /// Properties whose string value is itself a picture's name, at whatever depth they stand.
    /// </summary>
    private static readonly string[] namingOne = ["picture", "sky", "hills", "table"];

    public IEnumerable<Product> Plan(Source source) =>
        source.Below("look/", ".json")
            .Select(f => (File: f, Folder: FolderOf(f)))
            .Where(f => f.Folder != null)
            .Select(f => new Product("references " + f.File.Path, [f.File, .. source.Below("look/", ".svg")], output =>
                Check(f.File, f.Folder!, source, output)));

    /// <summary>Where the names in a description begin.</summary>
    private static string? FolderOf(SourceFile file) => file.Path.Split('/') switch
    {
        ["look", "figures", _] => "look/figures/",
        ["look", "fields", _] or ["look", "title", _] => "look/fields/",
        _ => null,
    };

    private static void Check(SourceFile file, string folder, Source source, Output output)
    {
        byte[] text = File.ReadAllBytes(file.FullPath);
        var reader = new Utf8JsonReader(text);
        // The property that holds each open object or array. A string in an array has no property
        // of its own, so in "pictures": ["a"] it is the top of this stack that marks "a" as a
        // picture.
        var owners = new Stack<string>();
        string property = "";
        try
        {
            while (reader.Read())
            {
                switch (reader.TokenType)
                {
                    case JsonTokenType.StartObject or JsonTokenType.StartArray:
                        owners.Push(property);
                        property = "";
                        break;
                    case JsonTokenType.EndObject or JsonTokenType.EndArray:
                        owners.Pop();
                        property = "";
                        break;
                    case JsonTokenType.PropertyName: property = reader.GetString()!; break;
                    // In a figure, "bow" leads to look/figures/bow.svg, while "../gear/bow" leads
                    // to look/gear/bow.svg.
                    case JsonTokenType.String
                        when namingOne.Contains(property) || owners.Peek() is "pictures" or "ground":
                        string name = reader.GetString()!, path = name.StartsWith("../", StringComparison.Ordinal)
                            ? "look/" + name[3..]
                            : folder + name;
                        if (source.Find(path + ".svg") == null)
                            output.Fault(new(
                                file.FullPath, text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n') + 1,
                                $"There is no picture \"{path}.svg\"."));
                        break;
                }
            }
        }
        catch (JsonException) { } // reported where the file is handed on
    }
}
