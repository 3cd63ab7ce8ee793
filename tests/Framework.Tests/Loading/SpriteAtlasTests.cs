/*
 * Checks that pictures are found through their atlases by path, short name or tag, and that
 * requests for an atlas are answered once it is loaded. The constructor registers both atlases as
 * loadable content and initializes the loader; nothing can be found until LoadAtlasAsync has run
 * as a coroutine.
 */
using Brix;
using Engine;

namespace Framework.Tests.Loading;

public sealed class SpriteAtlasTests : FrameworkTest
{
    private readonly SpriteAtlasLoader loader = new()
    {
        spriteAtlas = [new("Icon", "atlas/icons"), new("Board", "atlas/board")],
        sprites = [new("골드", "Assets/Icon/gold.png")],
    };

    public SpriteAtlasTests()
    {
        MakePump();
        Loadables.Add("atlas/icons", () => new SpriteAtlas("look/icons"));
        Loadables.Add("atlas/board", () => new SpriteAtlas("look/board"));
        loader.Initialize();
    }

    [Fact]
    public void Pictures_are_found_by_path_and_short_name_once_loaded()
    {
        // Initialized before the atlases are there, so its names can be resolved, and a missing
        // one logged, only with the load.
        new SpriteDictionary { sprites = [new("보석", "Assets/Icon/gem.png"), new("없음", "Assets/Icon/nothing.png")] }
            .Initialize();
        Assert.Null(SpriteAtlasLoader.GetSprite("Assets/Icon/bell.png"));
        Load();
        Assert.Null(SpriteAtlasLoader.GetSprite("Assets/Icon/bell.png"));
        Assert.Equal(["The picture \"없음\" is missing: no atlas has \"Assets/Icon/nothing.png\"."], TakeLog());

        Sprite gold = SpriteAtlasLoader.GetSprite("골드")!;
        // Further folders and the file ending don't matter: atlas and picture name lead to the
        // same sprite.
        Assert.Same(gold, SpriteAtlasLoader.GetSprite("Assets/Icon/More/gold.webp"));
        Assert.Same(gold, SpriteAtlasLoader.GetSprite("Icon/gold"));
        Assert.Equal("골드", SpriteAtlasLoader.FindSpriteKey(gold));
        Assert.NotNull(SpriteAtlasLoader.GetSprite("보석"));
        Assert.Equal("", SpriteAtlasLoader.FindSpriteKey(null));
    }

    /// <summary>
    /// In the first path both folders are atlas tags, and the one nearest the file counts. A bare
    /// name has no tag.
    /// </summary>
    [Theory]
    [InlineData("Assets/Board/Icon/gold.png", "Icon")]
    [InlineData("Assets/Frame/popup.png", "Frame")]
    [InlineData("gold", "")]
    public void A_path_names_its_atlas(string path, string tag) => Assert.Equal(tag, SpriteAtlasLoader.PathToTag(path));

    [Fact]
    public void Requests_wait_for_their_atlas()
    {
        List<string> calls = [];
        Loadables.Delay = 1;
        SpriteAtlas.Request("Icon", _ => calls.Add("replaced"));
        // A second request for the same tag takes the place of the first, which is never called.
        SpriteAtlas.Request("Icon", _ => calls.Add("icons"));
        List<float> shares = [];
        BehaviourManager.AddCoroutine(loader.LoadAtlasAsync(shares.Add));
        Frame(.25f);
        Assert.Empty(calls);
        SpriteAtlas.Request("Board", _ => calls.Add("board"));
        // A request while Icon is still loading gets Board at once, without waiting for its turn.
        Assert.Equal(["board"], calls);
        for (int i = 0; i < 3; i++) Frame(.25f);
        Assert.Equal(["board", "icons"], calls);
        // Four quarters of a second finish Icon, half of the work. Board is there already, so the
        // progress goes straight to 1.
        Assert.Equal([.125f, .25f, .375f, .5f, 1], shares);

        loader.ReleaseAtlas(0);
        Assert.Null(SpriteAtlasLoader.GetSprite("Icon", "gold"));
        // Releasing the atlas removes the lookup by tag, but the short name keeps its picture.
        Assert.NotNull(SpriteAtlasLoader.GetSprite("골드"));
    }

    [Fact]
    public void Loaded_a_second_time_it_answers_a_request_once()
    {
        Load();
        // If the loader signed up for requests again here, the answer would come twice.
        Load();
        int answers = 0;
        SpriteAtlas.Request("Icon", _ => answers++);
        Assert.Equal(1, answers);
    }

    /// <summary>
    /// Without a delay the load ends inside AddCoroutine, so callers need no Frame.
    /// </summary>
    private void Load() => BehaviourManager.AddCoroutine(loader.LoadAtlasAsync(null));
}
