using Brix.Server;

namespace Brix;

/// <summary>Knows which piece a figure wears for an item's model.</summary>
internal static class Wardrobe
{
    private const string Items = "Assets/Items.bytes";

    private static Dictionary<(int Part, string Model), string>? pieces;

    /// <param name="part">Weapon, shield or cloak, as items count them.</param>
    public static string? Find(int part, string model) => (pieces ??= Read()).GetValueOrDefault((part, model));

    internal static void Reset() => pieces = null;

    private static Dictionary<(int Part, string Model), string> Read()
    {
        var found = new Dictionary<(int Part, string Model), string>();
        var table = Assets.Instance!.LoadResource(Items) as DictionaryObject ?? [];
        for (int part = 0; part < BlackboardNet.Inventories.Length; part++)
            foreach (DictionaryObject item in table.List(BlackboardNet.Inventories[part], true).OfType<DictionaryObject>())
                found[(part, item.String("name", "")!)] = item.String("mesh", "")!;
        return found;
    }
}
