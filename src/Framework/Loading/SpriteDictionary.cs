namespace Brix;

/// <summary>More short names for pictures. Before the atlases are there, the names wait for them.</summary>
public sealed class SpriteDictionary : InitializeAsset
{
    public List<SpriteAtlasLoader.KeySprite> sprites { get; init; } = [];

    public override void Initialize()
    {
        SpriteAtlasLoader loader = SpriteAtlasLoader.Instance
            ?? throw new InvalidOperationException(
                "Pictures have no atlases yet: "
                + "put the SpriteAtlasLoader before the SpriteDictionary in the start-up list.");
        if (loader.IsLoaded) SpriteAtlasLoader.AddSprites(sprites);
        else loader.sprites.AddRange(sprites);
    }
}
