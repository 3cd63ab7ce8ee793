using System.Text.Json.Nodes;

namespace ContentBuild;

/// <summary>Takes what one product makes: files, entries of the catalogue, and faults that need not stop it.</summary>
public sealed class Output(string folder)
{
    private readonly List<string> files = [];
    private readonly List<Fault> faults = [];
    private readonly Dictionary<string, JsonObject> sections = [];

    public IReadOnlyList<string> Files => files;
    public IReadOnlyList<Fault> Faults => faults;
    public IReadOnlyDictionary<string, JsonObject> Sections => sections;

    public void Fault(Fault fault) => faults.Add(fault);

    /// <summary>Opens a new file; <paramref name="path"/> is relative to the output folder.</summary>
    public FileStream Create(string path)
    {
        files.Add(path);
        string full = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        // A running game may hold the old file: it keeps that one.
        File.Delete(full);
        return new FileStream(full, FileMode.Create, FileAccess.Write, FileShare.None, 1 << 16);
    }

    /// <summary>Puts a file into the catalogue, so that the program finds it by its key.</summary>
    public void AddFile(string key, string path) =>
        Add("files", key, new JsonObject { ["path"] = path });

    /// <summary>Adds an entry to a section of the catalogue.</summary>
    public void Add(string section, string key, JsonNode entry)
    {
        if (!sections.TryGetValue(section, out JsonObject? list)) sections[section] = list = [];
        list.Add(key, entry);
    }
}
