namespace Engine;

/// <summary>The pictures of one folder of the content, by their names.</summary>
public sealed class SpriteAtlas(string folder)
{
    /// <summary>
    /// Raised when something shown needs an atlas that nobody has loaded: its tag, and who to give it to.
    /// </summary>
    public static event Action<string, Action<SpriteAtlas>>? Requested;

    public static void Request(string tag, Action<SpriteAtlas> take) => Requested?.Invoke(tag, take);

    public Sprite? GetSprite(string name)
    {
        string key = $"{folder}/{name}";
        return Content.Catalogue.HasSprite(key) ? Content.Sprite(key) : null;
    }

    internal static void Reset() => Requested = null;
}
