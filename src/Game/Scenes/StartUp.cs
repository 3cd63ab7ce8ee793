using Brix.Server;
using Engine;
using Engine.Backend;

namespace Brix;

/// <summary>What the game starts with, in its order, and the objects that stay for the whole run.</summary>
public static class StartUp
{
    private const string Tables = "Assets/Data/Table/", Icons = "look/icons";

    /// <summary>The atlases by the folder names that lead to them in the data.</summary>
    private static readonly Dictionary<string, string> atlases = new()
    {
        ["Icon"] = Icons,
        ["Board"] = "look/board",
        ["Fiefdom"] = "look/buildings",
        ["Frame"] = "look/ui",
        ["Game"] = "look/thumbs",
    };

    /// <param name="host">Where the game server is.</param>
    /// <param name="transport">The way there, HTTP unless another one is given.</param>
    /// <param name="chat">Makes the way to the chat host, a web socket unless this is given.</param>
    /// <exception cref="BackendFault">
    /// The content isn't there, or can't be read where nothing can stand in for it.
    /// </exception>
    public static void Begin(IGameHost host, ITransport? transport = null, Func<IChatSocket>? chat = null)
    {
        if (!Content.Catalogue.Keys.Any())
            throw new BackendFault(BackendFault.Reason.NoContent,
                "The folder \"content\" beside the game is missing or damaged: install the game anew.");
        BlackboardNet.Clock = TimeProvider.System;
        foreach ((string tag, string folder) in atlases) Loadables.Add(Atlas(tag), () => new SpriteAtlas(folder));
        Loadables.Add(PictureNames.Address, () => new PictureNames());
        Loadables.Add(Match3.BoardAssets.Address, () => new Match3.BoardAssets());
        Stickers.AddTemplates();
        Initialization.instance = new()
        {
            AppStore = new Initialization.GooglePlay { assetVersion = 1 },
            InitializeAssets =
            [
                new Setup
                {
                    Languages = [new("ko", "한국어"), new("en", "English")],
                    beforeSceneSpawns = [SceneObject.Template("Session", ComposeSession)],
                },
                new Assets
                {
                    local = ["Data", "Data/String.bytes", "Data/LocalString.bytes"],
                    data = [.. FindTables()],
                    AssetReferences = [PictureNames.Address, .. WorldAssets.Add(), Match3.BoardAssets.Address],
                },
                new SpriteAtlasLoader
                {
                    spriteAtlas = [.. atlases.Keys.Select(tag => new SpriteAtlasLoader.Atals(tag, Atlas(tag)))],
                },
                new SoundManager(),
                new Web(host, transport ?? new HttpTransport()),
                new ChatServer(host, chat),
                new Notifications
                {
                    sticker = Stickers.Dot,
                    tables = [DataReference.Parse("Quests"), DataReference.Parse("Dungeons")],
                },
            ],
        };
        try
        {
            Initialization.Initialize();
        }
        catch (Exception fault) when (fault is IOException or FormatException or InvalidDataException)
        {
            throw new BackendFault(BackendFault.Reason.NoContent,
                $"The game's content is damaged ({fault.Message}): install the game anew.");
        }
        BlackboardQ5.Initialize();
        Widgets.Initialize();
        PlatformServices.ComposeSession();
    }

    /// <summary>Reads all tables and starts the world's assets at once, for what runs without the title.</summary>
    internal static void LoadWorld()
    {
        Assets assets = Assets.Instance
            ?? throw new InvalidOperationException("Start the table loader before the world.");
        assets.data.AddRange([.. FindTables().Except(assets.data)]);
        assets.LoadData();
        foreach (AssetReference asset in WorldAssets.Add()) asset.Load<InitializeAsset>().Wait().Initialize();
    }

    private static string Atlas(string tag) => "Atlas/" + tag;

    /// <summary>
    /// The tables that everything needs.
    /// Those of single fields, and the texts of other languages, are read when they are asked for.
    /// </summary>
    private static IEnumerable<string> FindTables() => Content.Catalogue.Keys.Where(key =>
        key.StartsWith(Tables, StringComparison.Ordinal) && !key.AsSpan(Tables.Length).ContainsAny('/', '_'));

    private static void ComposeSession(SceneObject session)
    {
        session.Add<BehaviourManager>();
        session.Add(new BrixPoolManager { spawnMax = 128 });
        session.Add<FramePerSeconds>();
        session.Add<Diagnostics.Log>();
        session.Add(new Options { MusicSource = Audio.Music, SoundSource = Audio.Sound });
        session.Add(new ApiGateway
        {
            webError = Text("웹오류"),
            duplicateError = Text("중복접속"),
            epochError = Text("시간오류"),
        });
        session.Add<WebTimer>();

        static DataReference Text(string name) => DataReference.Parse("String/시스템/" + name);
    }

    /// <summary>
    /// Gives the pictures the short names by which the data asks for them, once the atlases are there.
    /// </summary>
    private sealed class PictureNames : InitializeAsset
    {
        public const string Address = "Assets/Pictures";

        public override void Initialize()
        {
            if (Assets.Instance!.LoadResource(Address + ".bytes") is not ListObject names) return;
            SpriteAtlasLoader.AddSprites(
                names.OfType<DictionaryObject>().Select(n =>
                    new SpriteAtlasLoader.KeySprite(n.String("name", "")!, n.String("path", "")!)));
        }
    }
}
