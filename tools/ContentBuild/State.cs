using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ContentBuild;

/// <summary>What the last build made and from what, kept beside the output.</summary>
public sealed class State
{
    public sealed record Made(string Print, string[] Files, Dictionary<string, JsonObject> Sections);

    private const string FileName = "state.json";
    private readonly ConcurrentDictionary<string, Made> products = new();

    public IEnumerable<string> Files => products.Values.SelectMany(p => p.Files);

    public IEnumerable<Made> Products => products.OrderBy(p => p.Key, StringComparer.Ordinal).Select(p => p.Value);

    /// <summary>Changes with any input, and with the program that makes it.</summary>
    public static string Fingerprint(Product product)
    {
        var text = new StringBuilder(typeof(State).Module.ModuleVersionId.ToString());
        foreach (SourceFile file in product.Inputs)
            text.Append('\n').Append(file.Path).Append(' ').Append(file.Length).Append(' ').Append(file.Written);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    public Made? Find(string name, string print, string folder) =>
        products.TryGetValue(name, out Made? made) && made.Print == print
        && made.Files.All(f => File.Exists(Path.Combine(folder, f))) ? made : null;

    public void Keep(string name, Made made) => products[name] = made;

    /// <summary>
    /// A product with faults is remembered without its fingerprint, so that the next build makes it again.
    /// </summary>
    public void Add(string name, string print, Output output, bool whole)
    {
        if (!products.TryAdd(name, new(whole ? print : "", [.. output.Files], new(output.Sections))))
            throw new InvalidOperationException($"Two steps plan a product named \"{name}\": give each its own name.");
    }

    public static State Read(string folder)
    {
        var state = new State();
        string path = Path.Combine(folder, FileName);
        if (!File.Exists(path)) return state;
        try
        {
            foreach ((string name, Made made) in JsonSerializer.Deserialize<Dictionary<string, Made>>(
                File.ReadAllBytes(path))!)
                state.products[name] = made;
        }
        catch (JsonException) { state.products.Clear(); } // cut short by a crash: everything is made anew
        return state;
    }

    public void Write(string folder) =>
        File.WriteAllBytes(Path.Combine(folder, FileName),
            JsonSerializer.SerializeToUtf8Bytes(new SortedDictionary<string, Made>(products, StringComparer.Ordinal)));
}
