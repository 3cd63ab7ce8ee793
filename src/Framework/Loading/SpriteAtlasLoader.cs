using Engine;

namespace Brix;

/// <summary>
/// Loads the atlases and finds their pictures by path, as "Assets/Icon/gold.png", or by a short name.
/// What is asked for before its atlas is loaded counts as missing for the rest of the run.
/// </summary>
public sealed partial class SpriteAtlasLoader : InitializeAsset
{
    /// <summary>An atlas by the folder name that leads to it.</summary>
    public readonly record struct Atals(string tag, AssetReference asset);

    /// <summary>A short name for a picture.</summary>
    public readonly record struct KeySprite(string name, string path);

    private readonly Dictionary<string, Action<SpriteAtlas>> callbacks = [];
    private AssetLoad<SpriteAtlas>?[] atlasHandles = [];

    public static SpriteAtlasLoader? Instance { get; private set; }

    /// <summary>The loaded atlases by tag.</summary>
    public static Dictionary<string, SpriteAtlas> SpriteDictionary { get; } = [];
    public static Dictionary<string, Sprite?> Sprites { get; } = [];
    public static Dictionary<Sprite, string> SpriteKeys { get; } = [];
    public static List<string> PathTags { get; } = [];

    /// <summary>In the order in which they are loaded.</summary>
    public List<Atals> spriteAtlas { get; init; } = [];
    public List<KeySprite> sprites { get; init; } = [];

    /// <summary>Whether all atlases are there, so that pictures can be asked for.</summary>
    public bool IsLoaded { get; private set; }

    public override void Initialize()
    {
        if (Instance == this) return;
        Instance = this;
        atlasHandles = new AssetLoad<SpriteAtlas>?[spriteAtlas.Count];
        foreach (Atals atlas in spriteAtlas) PathTags.Add($"/{atlas.tag}/");
        SpriteAtlas.Requested += ReserveRequestAtlas;
    }

    /// <summary>Loads the atlases one after the other, then registers the short names.</summary>
    public IEnumerator<Wait?> LoadAtlasAsync(Action<float>? progress)
    {
        if (spriteAtlas.Count == 0) yield break;
        SpriteAtlas.Requested -= ReserveRequestAtlas;
        // Each return to the title loads again, and a request must still be answered only once.
        SpriteAtlas.Requested -= RequestAtlas;
        SpriteAtlas.Requested += RequestAtlas;
        float share = 1f / spriteAtlas.Count;
        for (int i = 0; i < spriteAtlas.Count; i++)
        {
            if (SpriteDictionary.ContainsKey(spriteAtlas[i].tag))
            {
                progress?.Invoke((i + 1) * share);
                continue;
            }
            AssetLoad<SpriteAtlas> load = atlasHandles[i] = spriteAtlas[i].asset.Load<SpriteAtlas>();
            while (!load.Done)
            {
                yield return null;
                progress?.Invoke((i + Math.Clamp(load.Fraction, 0, 1)) * share);
            }
            if (load.Result is { } atlas) Register(spriteAtlas[i].tag, atlas);
        }
        IsLoaded = true;
        LoadedSpriteAtlass();
    }

    public void LoadedSpriteAtlass() => AddSprites(sprites);

    /// <summary>Gives an atlas back. Pictures that were found before stay known.</summary>
    public void ReleaseAtlas(int index)
    {
        if (atlasHandles[index] is not { Valid: true } load) return;
        load.Release();
        SpriteDictionary.Remove(spriteAtlas[index].tag);
    }

    /// <summary>Before the atlases are loaded, requests only wait; the latest for a tag counts.</summary>
    public void ReserveRequestAtlas(string tag, Action<SpriteAtlas> callback) => callbacks[tag] = callback;

    public void RequestAtlas(string tag, Action<SpriteAtlas> callback)
    {
        if (SpriteDictionary.TryGetValue(tag, out SpriteAtlas? atlas))
        {
            callback(atlas);
            return;
        }
        int index = spriteAtlas.FindIndex(a => a.tag == tag);
        if (index < 0)
        {
            Log.Error($"Something shown asks for the pictures \"{tag}\", which no atlas holds.");
            return;
        }
        callbacks[tag] = callback;
        if (atlasHandles[index] is { Valid: true }) return;
        AssetLoad<SpriteAtlas> load = atlasHandles[index] = spriteAtlas[index].asset.Load<SpriteAtlas>();
        Register(tag, load.Wait());
    }

    internal static void Reset()
    {
        Instance = null;
        SpriteDictionary.Clear();
        Sprites.Clear();
        SpriteKeys.Clear();
        PathTags.Clear();
    }

    private void Register(string tag, SpriteAtlas atlas)
    {
        SpriteDictionary[tag] = atlas;
        if (callbacks.Remove(tag, out Action<SpriteAtlas>? waiting)) waiting(atlas);
    }
}
