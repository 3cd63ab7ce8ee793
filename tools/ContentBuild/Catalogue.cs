using System.Text.Json;
using System.Text.Json.Nodes;

namespace ContentBuild;

/// <summary>Joins the entries of all products into the one file that the program reads first.</summary>
public static class Catalogue
{
    public const string FileName = "catalogue.json";

    /// <summary>Returns a fault for every key that two products claim.</summary>
    public static IEnumerable<Fault> Write(string folder, State state)
    {
        var sections = new SortedDictionary<string, SortedDictionary<string, JsonObject>>(StringComparer.Ordinal);
        var faults = new List<Fault>();
        foreach ((string section, JsonObject entries) in state.Products.SelectMany(p => p.Sections))
        {
            if (!sections.TryGetValue(section, out var all)) sections[section] = all = new(StringComparer.Ordinal);
            foreach ((string key, JsonNode? entry) in entries)
                if (!all.TryAdd(key, (JsonObject)entry!))
                    faults.Add(new(key, 1, $"Two {section} have the key \"{key}\": rename one."));
        }
        if (faults.Count == 0)
            File.WriteAllBytes(Path.Combine(folder, FileName), JsonSerializer.SerializeToUtf8Bytes(sections));
        return faults;
    }
}
