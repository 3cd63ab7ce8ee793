namespace ContentBuild.Files;

/// <summary>Hands on what the program reads as it is: descriptions of figures, fields and effects, sounds, fonts and shaders.</summary>
public sealed class FileStep : IStep
{
    private static readonly (string Folder, string Extension)[] taken =
    [
        ("look/", ".json"), ("look/fonts/", ".ttf"), ("sound/", ".ogg"), ("sound/", ".json"), ("shaders/", ".glsl"),
        ("settings/", "ciphers.json"), ("data/Terms/", ".txt"),
    ];

    public IEnumerable<Product> Plan(Source source) =>
        taken.SelectMany(t => source.Below(t.Folder, t.Extension))
            .Where(f => !f.Path.Contains("/make/"))
            .Select(f => new Product("file " + f.Path, [f], output => Copy(f, output)));

    private static void Copy(SourceFile file, Output output)
    {
        using (FileStream from = File.OpenRead(file.FullPath))
        using (FileStream to = output.Create(file.Path)) from.CopyTo(to);
        output.AddFile(file.Key, file.Path);
    }
}
