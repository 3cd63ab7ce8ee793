/*
 * Writes each text under its key into a new temporary folder, adds a catalogue.json that lists
 * them, and only then opens the folder as a Catalogue, which needs that list. Disposing deletes
 * the folder with all it holds.
 */
using System.Text.Json;

namespace Engine.Tests;

/// <summary>A content folder that holds only the given files, for tests that need them damaged or missing.</summary>
internal sealed class TemporaryContent : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public TemporaryContent(params (string Key, string Text)[] files)
    {
        foreach (var (key, text) in files)
        {
            string path = Path.Combine(folder, key);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        // A key given twice makes ToDictionary throw. The size is the text's length in characters,
        // which equals the bytes written for ASCII text.
        var list = new
        {
            files = files.ToDictionary(f => f.Key, f =>
            new { path = f.Key, size = f.Text.Length }),
            pages = new { },
            sprites = new { }
        };
        File.WriteAllText(Path.Combine(folder, "catalogue.json"), JsonSerializer.Serialize(list));
        Catalogue = Catalogue.Open(folder);
    }

    public Catalogue Catalogue { get; }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
