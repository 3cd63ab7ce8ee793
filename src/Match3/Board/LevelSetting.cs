namespace Brix.Match3;

/// <summary>
/// Rewrites the weights of a level as the bounds they stand for. A level so rewritten is no longer one to build from.
/// </summary>
public static class LevelSetting
{
    public static void SetLevel(DictionaryObject field, DictionaryObject? goals)
    {
        MakeRole(field.Dictionary("randomTiles", true));
        MakeRole(field.Dictionary("dropTiles", true));
    }

    public static Field.Role[] MakeRole(DictionaryObject roleDictionary)
    {
        Field.Role[] roles = Field.MakeRole(roleDictionary);
        roleDictionary.Clear();
        foreach (Field.Role role in roles) roleDictionary.Add(role.Key, role.Bound);
        return roles;
    }

    public static string GetRandom(Field.Role[] roles) => Field.GetRandom(roles);
}
