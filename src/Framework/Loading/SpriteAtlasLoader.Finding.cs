using Engine;

namespace Brix;

public sealed partial class SpriteAtlasLoader
{
    /// <summary>The picture of a path or short name; the answer is kept, a missing one too.</summary>
    public static Sprite? GetSprite(string key)
    {
        if (!Sprites.TryGetValue(key, out Sprite? sprite))
            Sprites[key] = sprite = GetSprite(PathToTag(key), Path.GetFileNameWithoutExtension(key));
        return sprite;
    }

    /// <summary>
    /// A picture of an atlas by its file name, or by the short name it has there: "Icon", "CharacterA".
    /// </summary>
    public static Sprite? GetSprite(string tag, string spriteName) =>
        SpriteDictionary.GetValueOrDefault(tag) is { } atlas
            ? atlas.GetSprite(spriteName) ?? Sprites.GetValueOrDefault($"{tag}/{spriteName}") : null;

    /// <summary>The short name of a picture; empty when it has none.</summary>
    public static string FindSpriteKey(Sprite? sprite) =>
        sprite is null ? "" : SpriteKeys.GetValueOrDefault(sprite, "");

    /// <summary>The first atlas whose tag is a folder of the path, or else the folder that holds the file.</summary>
    public static string PathToTag(string path) =>
        PathTags.Find(path.Contains)?.Trim('/') ?? Path.GetFileName(Path.GetDirectoryName(path)) ?? "";

    /// <summary>Registers short names. One whose picture is missing is named in the log and left out.</summary>
    public static void AddSprites(IEnumerable<KeySprite> list)
    {
        foreach ((string name, string path) in list)
        {
            if (GetSprite(path) is { } sprite)
            {
                Sprites[name] = sprite;
                SpriteKeys[sprite] = name;
            }
            else Log.Warn($"The picture \"{name}\" is missing: no atlas has \"{path}\".");
        }
    }
}
