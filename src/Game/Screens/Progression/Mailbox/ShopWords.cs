namespace Brix;

/// <summary>
/// The letter of a purchase holds the shop's words for it, as they were in the language of that day. Here they are
/// found again in today's.
/// </summary>
internal static class ShopWords
{
    private const string Shop = "Shop";
    private static readonly string[] columns = ["Title", "Description"];
    private static Dictionary<string, (string Row, string Column)>? places;

    public static string Today(string written) =>
        (places ??= Read()).TryGetValue(written, out var place)
        && Tables.Of(Shop).Dictionary(place.Row).String(place.Column, "") is { Length: > 0 } words
            ? words
            : written;

    internal static void Reset() => places = null;

    private static Dictionary<string, (string Row, string Column)> Read()
    {
        Dictionary<string, (string, string)> found = [];
        Assets assets = Assets.Instance!;
        foreach (Setup.Language language in Setup.Instance!.Languages)
        {
            DictionaryReader rows = assets.LoadData(assets.TableNameToPath(Shop)!, language.iso) as DictionaryObject;
            foreach (string row in rows.Keys)
                foreach (string column in columns)
                    if (rows.Dictionary(row).String(column, "") is { Length: > 0 } words)
                        found.TryAdd(words, (row, column));
        }
        return found;
    }
}
