namespace Brix.Q5;

/// <summary>
/// What a hero can wear beside his items: costumes and helmets, by the letters under which documents name them.
/// </summary>
public sealed class Equipment
{
    /// <summary>The helmet of whoever names none.</summary>
    public const string DefaultHelmet = "A";

    public readonly record struct CostumeAsset(string? name, Costume? asset);

    public CostumeAsset[] costumeAssets { get; init; } = [];

    /// <summary>Pieces of gear by helmet id.</summary>
    public Dictionary<string, string> helmets { get; init; } = [];

    public static Equipment Read(DictionaryReader settings) => new()
    {
        costumeAssets = [.. settings.Dictionary("costumes").Select(ReadCostume)],
        helmets = settings.Dictionary("helmets").ToDictionary(helmet => helmet.Key, helmet => (string)helmet.Value!),
    };

    /// <summary>An empty one when there is none of that name.</summary>
    public CostumeAsset GetCostume(string? name) => Array.Find(costumeAssets, costume => costume.name == name);

    /// <summary>The piece of a helmet; the default one's for an id that nobody knows.</summary>
    public string GetHelmet(string? id) => helmets.GetValueOrDefault(id ?? "") ?? helmets[DefaultHelmet];

    private static CostumeAsset ReadCostume(KeyValuePair<string, object?> costume) =>
        new(costume.Key, new([new(Costume.Skin, (string)costume.Value!)]));
}
