/*
 * Writes a player's document to a temporary file, has the content checker read it back as a table
 * named Start/User, and returns the text of each fault. The content and its tables are read once,
 * into static fields that later calls share.
 */
using ContentBuild;
using ContentBuild.Check;
using ContentBuild.Tables;

namespace Brix.Server.Tests;

/// <summary>Holds a player's document against what the content says of its keys and places.</summary>
internal static class DocumentShapes
{
    private static readonly Source content = new(FindContent());

    /// <summary>
    /// Stands below content because static fields are initialised in the order they are written,
    /// and this one reads content.
    /// </summary>
    private static readonly References references = new(
        TableFile.Find(content, ["en"]).Select(file => file with { Content = NodeReader.Read(file.Source) }), []);

    public static string[] Faults(DictionaryObject document)
    {
        string file = Path.GetTempFileName();
        try
        {
            // Players' texts may hold signs that JSON leaves out.
            File.WriteAllText(file, Json.Serialize(document).Replace("\0", ""));
            var source = new SourceFile("start/User.json", file, 0, 0);
            var table = new TableFile(source, "Start/User", null) { Content = NodeReader.Read(source) };
            return [.. new Checker(content.Find("settings/shapes.json")!, [table], references, []).Run()
                .Select(fault => fault.Text)];
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static string FindContent()
    {
        // Climbs from the build output to the folder with the solution file. Past the root
        // GetDirectoryName gives null, and Path.Combine then throws instead of looping for ever.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "LanternParade.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
