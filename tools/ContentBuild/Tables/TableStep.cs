using System.Text;
using Brix;
using ContentBuild.Check;

namespace ContentBuild.Tables;

/// <summary>
/// Turns the tables, start documents and settings into the scrambled binary files that the program loads, if the
/// checker finds nothing wrong. They refer to each other and share their formulas, so they are one product.
/// </summary>
public sealed class TableStep : IStep
{
    private const string Ciphers = "settings/ciphers.json",
        Shapes = "settings/shapes.json", Languages = "assets/Languages.json";

    // Formulas are compiled against those read before: one build at a time.
    private static readonly Lock reading = new();
    private static bool registered;

    public IEnumerable<Product> Plan(Source source)
    {
        if (!source.Below("data/", "").Any()) return [];
        SourceFile ciphers = Need(source, Ciphers), shapes = Need(source, Shapes);
        string[] languages = ReadLanguages(Need(source, Languages));
        TableFile[] files = [.. TableFile.Find(source, languages)];
        // What the tables name outside themselves.
        SourceFile[] named =
        [
            .. source.Below("look/figures/", ".json"), .. source.Below("look/board/", ".svg"),
            .. source.Below("look/effects/", ".svg"), .. source.Below("sound/", ".ogg"),
        ];
        SourceFile[] pages = [.. source.Below("data/", ".txt")];
        return [new("tables", [ciphers, shapes, .. files.Select(file => file.Source), .. named, .. pages], output =>
        {
            lock (reading)
            {
                Register(ciphers);
                CheckPages(pages, languages, output);
                if (Check([.. files.Select(file => Read(file, output))], shapes, named, languages, output))
                    foreach (TableFile file in files) Write(file, output);
            }
        })];
    }

    private static SourceFile Need(Source source, string path) =>
        source.Find(path) ?? throw new FileNotFoundException($"The content has no \"{path}\", which its tables need.");

    private static bool Check(
        TableFile[] files, SourceFile shapes, SourceFile[] named, string[] languages, Output output)
    {
        if (output.Faults.Count > 0) return false;
        // The tables themselves are in the first language.
        foreach (Fault fault in new Checker(shapes, files, new(files, named), [.. languages.Skip(1)]).Run())
            output.Fault(fault);
        return output.Faults.Count == 0;
    }

    /// <summary>A long text is a file in each language.</summary>
    private static void CheckPages(SourceFile[] pages, string[] languages, Output output)
    {
        foreach (SourceFile page in pages)
        {
            if (page.Path.LastIndexOf('_') is not (>= 0 and var mark)) continue;
            foreach (string missing in languages.Select(language => $"{page.Path[..mark]}_{language}.txt")
                .Where(path => !Array.Exists(pages, other => other.Path == path)))
                output.Fault(new(page.FullPath, 1, $"It is not translated: add {missing}."));
        }
    }

    private static void Register(SourceFile ciphers)
    {
        CipherSettings.Current = CipherSettings.Load(ciphers.FullPath);
        if (registered) return;
        JsonExtention.Initialize();
        DataJson.Initialize();
        registered = true;
    }

    private static TableFile Read(TableFile file, Output output)
    {
        try
        {
            return file with { Content = NodeReader.Read(file.Source) };
        }
        catch (FaultException e)
        {
            output.Fault(e.Fault);
            return file;
        }
    }

    /// <summary>
    /// Overlays are trees whatever they were written as: in a table, each missing cell would delete the base's.
    /// </summary>
    private static void Write(TableFile file, Output output)
    {
        byte[] keys = Encoding.UTF8.GetBytes(CipherSettings.Current.DataKey);
        var columns = new List<string>();
        string text = file.Source.ReadText();
        object? data = file.IsTable ? Csv.ToCsvObject(text, columns) : Parser.ToData(text, file.Source.Extension);
        bool asTable = file.IsTable && file.Language is null;
        if (asTable) ((DictionaryObject)data!)[Bsv.Columns] = new ListObject(columns);

        string key = file.Key + ".bytes", path = "data/" + key;
        using (FileStream to = output.Create(path)) to.Write(Parser.Write(data, keys, asTable));
        output.AddFile(key, path);
    }

    private static string[] ReadLanguages(SourceFile file) =>
        [
            .. (Json.ToJsonObject(file.ReadText()) as ListObject ?? []).OfType<DictionaryObject>().Select(language =>
                language.String("iso", "")),
        ];
}
