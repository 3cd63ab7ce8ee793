namespace Brix.Match3;

// The weighted tables that new tiles are drawn from.
public sealed partial class Field
{
    /// <summary>A tile and the first draw of [0, 100) that is no longer its own.</summary>
    public readonly record struct Role(string Key, int Bound);

    /// <summary>Turns weights into bounds. Entries of weight 0 share what the others leave of 100.</summary>
    public static Role[] MakeRole(DictionaryObject roleDictionary)
    {
        int sum = 0, open = 0, bound = 0;
        foreach ((string key, _) in roleDictionary)
        {
            int weight = roleDictionary.Int(key);
            sum += weight;
            if (weight <= 0) open++;
        }
        int share = open > 0 ? (100 - sum) / open : 0;
        var roles = new List<Role>(roleDictionary.Count);
        foreach ((string key, _) in roleDictionary)
        {
            int weight = roleDictionary.Int(key);
            roles.Add(new(key, bound += weight < 1 ? share : weight));
        }
        return [.. roles];
    }

    /// <summary>Draws a tile; the last one takes whatever the bounds leave.</summary>
    public static string GetRandom(Role[] roles)
    {
        int draw = FixedRandom.Private(0, 100);
        foreach (Role role in roles)
            if (role.Bound > draw) return role.Key;
        return roles[^1].Key;
    }

    /// <summary>The tables of the level without tiles that don't exist, which are logged.</summary>
    private static Role[] ReadRole(DictionaryObject level, string name) =>
        [.. MakeRole(level.Dictionary(name, true)).Where(role => FindTile(role.Key, name) is not null)];

    private static int[] CaclColors(Role[] roles) =>
        [.. roles.Select(role => Blackboard.TileDictionary[role.Key].Color).Where(color => color != 0).Distinct()];

    private static Tile? FindTile(string key, string place)
    {
        if (Blackboard.TileDictionary.TryGetValue(key, out Tile? tile)) return tile;
        Engine.Log.Warn($"Match3: there is no tile \"{key}\" ({place} of the level). Its place stays empty.");
        return null;
    }
}
