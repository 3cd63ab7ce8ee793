using Engine;

namespace Brix;

/// <summary>Data files of the program's content, out of a fixed set of keys.</summary>
internal sealed class TableSource(IEnumerable<string> keys, StringComparer comparer) : IDataSource
{
    private readonly Dictionary<string, string> known = keys.ToDictionary(key => key, comparer);

    public byte[]? Read(string key) =>
        known.TryGetValue(key, out string? found) ? Content.Catalogue.ReadBytes(found) : null;
}
