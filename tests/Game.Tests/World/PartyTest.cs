using Brix;
using Brix.IdleGame;
using Engine;

namespace Game.Tests.World;

/// <summary>Base of the tests that need the real tables and the world's assets, but no server.</summary>
public abstract class PartyTest : IDisposable
{
    private readonly List<LogEntry> log = [];

    private protected PartyTest()
    {
        Reset();
        Log.Written += log.Add;
        PlayerFolder.Root = Directory.CreateTempSubdirectory("player").FullName;
        Initialization.instance = new()
        {
            InitializeAssets =
            [
                new Setup { Languages = [new("ko", ""), new("en", "")], CurrentISO = "ko" },
                new Assets { local = ["Data"] },
            ],
        };
        Initialization.Initialize();
        new SceneObject("Pump").Add<BehaviourManager>();
        new SceneObject("Pools").Add<BrixPoolManager>();
        StartUp.LoadWorld();
    }

    protected static DictionaryObject User => Data.Root.Dictionary("User", true);

    public void Dispose()
    {
        string folder = PlayerFolder.Root;
        Reset();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(TakeLog());
        GC.SuppressFinalize(this);
    }

    protected static DictionaryObject Parse(string json) => (DictionaryObject)Json.ToJsonObject(json)!;

    /// <summary>Puts entries into the player's document.</summary>
    protected static void Give(string json)
    {
        foreach ((string key, object? value) in Parse(json)) User[key] = value;
    }

    /// <summary>The pieces that a model was dressed with and shows.</summary>
    protected static IEnumerable<string> Gear(Model model) =>
        model.Skins.Select(skin => skin.renderer.Piece?.Gear).OfType<string>().Order();

    protected static void Frame(int count = 1)
    {
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    protected static void SpeakEnglish()
    {
        Setup.Instance!.CurrentISO = "en";
        Frame(10);
    }

    protected string[] TakeLog()
    {
        string[] lines = [.. log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.Text)];
        log.Clear();
        return lines;
    }

    private static void Reset()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        Data.Root.Clear();
    }
}
