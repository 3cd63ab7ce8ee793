/*
 * Checks how tables and other content are loaded, reloaded when the language changes, found by
 * name and let go again. The constructor prepares a pump, an empty Data.Root, a Korean system
 * language and an Initialization with setup and assets, and then runs it, so tests start with the
 * words loaded but not the tables. Coroutines move on with Frame, and their progress callbacks are
 * collected as shares. Data.Root and the other static state outlive a test, which is why the root
 * is cleared first.
 */
using Brix;
using Engine;

namespace Framework.Tests.Loading;

public sealed class AssetsTests : FrameworkTest
{
    private const string Title = "Assets/Data/Table/Chapters.csv";

    /// <summary>
    /// Nothing.csv is listed on purpose without being in the content: loading it logs a warning and
    /// still counts as a step of the progress.
    /// </summary>
    private readonly Assets assets = new()
    {
        local = ["Data", "Data/String.bytes"],
        data = [Title, "Assets/Data/Table/Nothing.csv", "Assets/Data/Table/Skills.json"],
    };
    private readonly Setup setup = new() { Languages = [new("ko", "한국어"), new("en", "English")] };

    public AssetsTests()
    {
        MakePump();
        Data.Root.Clear();
        // Has to be set before Initialize runs, since that picks the language of the words.
        Setup.SystemLanguage = Setup.NumberOf(new("ko"));
        Initialization.instance =
            new() { AppStore = new Initialization.Standalone { assetVersion = 5 }, InitializeAssets = [setup, assets] };
        Initialization.Initialize();
    }

    [Fact]
    public void Tables_follow_the_language()
    {
        List<string> calls = [];
        new SceneObject("Busy").Add<LoadingIcon>(b => b.onText.Bind(_ => calls.Add("busy")));
        Assert.Equal("완료", Done());
        assets.LoadData();
        Assert.Equal(["The table \"Assets/Data/Table/Nothing.csv\" can't be read and stays as it was: "
            + "the content does not have it."], TakeLog());
        Data.Root["Nothing"] = "old";
        object before = Data.Root["Skills"]!;

        setup.onChangeLanaguage += () => calls.Add("changed");
        setup.CurrentISO = "en";
        // Setting the language only starts the work. The change is told some frames later, when
        // the tables have been read again.
        Assert.Equal(["busy"], calls);
        for (int i = 0; i < 10; i++) Frame();
        Assert.Equal(["busy", "changed"], calls);
        Assert.False(LoadingIcon.Instance!.Object.Active);
        Assert.Equal("Done", Done());
        Assert.NotSame(before, Data.Root["Skills"]);
        // A table that can't be read leaves its old value in place, while Skills was replaced by a
        // new object.
        Assert.Equal("old", Data.Root["Nothing"]);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void Without_a_pump_a_new_language_is_there_at_once()
    {
        // With the pump gone, the reload runs to its end inside the setter.
        BehaviourManager.Reset();
        bool changed = false;
        setup.onChangeLanaguage += () => changed = true;
        setup.CurrentISO = "en";
        Assert.True(changed);
        TakeLog();
    }

    [Fact]
    public void Tables_load_as_many_a_frame_as_fit_and_tell_how_far_they_are()
    {
        // No time to share means one table a frame. The first is read as soon as the coroutine is
        // added, before any Frame.
        assets.FrameShare = TimeSpan.Zero;
        List<float> shares = [];
        BehaviourManager.AddCoroutine(assets.LoadDataAsync(shares.Add));
        Assert.True(Data.Root.ContainsKey("Chapters"));
        Assert.False(Data.Root.ContainsKey("Skills"));
        for (int i = 0; i < 5; i++) Frame();
        assets.FrameShare = TimeSpan.MaxValue;
        BehaviourManager.AddCoroutine(assets.LoadDataAsync(shares.Add));
        Frame();
        // Three steps for the slow load, then a single 1 for the second, which fits into one
        // frame.
        Assert.Equal([1 / 3f, 2 / 3f, 1, 1], shares);
        TakeLog();
    }

    [Fact]
    public void Other_content_starts_when_it_is_loaded()
    {
        List<string> started = [];
        Loadables.Add("first", () => new Started(() => started.Add("first")));
        Loadables.Add("second", () => new Started(() => started.Add("second")));
        Loadables.Delay = 1;
        List<float> shares = [];
        BehaviourManager.AddCoroutine(new Assets { AssetReferences = ["first", "second"] }.LoadAssetsAsync(shares.Add));
        for (int i = 0; i < 8; i++) Frame(.25f);
        Assert.Equal(["first", "second"], started);
        // The two load one after the other, a second each. A frame of .25 is a quarter of one and
        // so an eighth of both.
        Assert.Equal([.125f, .25f, .375f, .5f, .625f, .75f, .875f, 1], shares);
    }

    private sealed class Started(Action start) : InitializeAsset
    {
        public override void Initialize() => start();
    }

    [Fact]
    public void Tables_are_found_by_path_and_name()
    {
        Assert.IsType<DictionaryObject>(assets.LoadData("data/localstring.bytes"));
        Assert.Null(assets.LoadData("Assets/Data/table/Skills.csv"));
        // The table is listed as .json, yet its path comes back as .bytes. A part of a name, as
        // below, finds nothing.
        Assert.Equal("Assets/Data/Table/Skills.bytes", assets.TableNameToPath("Skills"));
        Assert.Null(assets.TableNameToPath("Skill"));
        Assert.Same(assets.GetTableAndLoad("Skills"), Data.Root["Skills"]);
        Assert.Equal("There is no table \"Skill\" in the content.",
            Assert.Throws<KeyNotFoundException>(() => assets.GetTableAndLoad("Skill")).Message);
        Assert.Throws<FileNotFoundException>(() => assets.LoadResource("Data/Nothing.bytes"));
    }

    /// <summary>
    /// What is stored only rises from 3, and what is read is the larger of the stored number and
    /// the assetVersion of 5 set in the constructor.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 5)]
    [InlineData(4, 4, 5)]
    [InlineData(7, 7, 7)]
    public void The_version_that_was_reached_never_goes_down(int reached, int stored, int read)
    {
        Preferences.Set("LastPatchVersion", 3);
        Assets.LastVersion = reached;
        Assert.Equal((stored, read), (Preferences.Int("LastPatchVersion"), Assets.LastVersion));
    }

    [Fact]
    public void Loaders_share_a_table_until_the_last_one_is_off()
    {
        DataLoader first = Loader("Shop"), second = Loader("Shop");
        Assert.True(Data.Root.ContainsKey("Shop"));
        // The second loader still needs the table, so it goes only when that one is destroyed too.
        first.Enabled = false;
        Assert.True(Data.Root.ContainsKey("Shop"));
        second.Object.DestroyNow();
        Assert.False(Data.Root.ContainsKey("Shop"));

        first.Enabled = true;
        // "String" was in the root before any loader. This one is refused it and logs that, and
        // its end must take away neither "String" nor the "Shop" that first still holds.
        Loader("String", "Shop").Object.DestroyNow();
        Assert.True(Data.Root.ContainsKey("String") && Data.Root.ContainsKey("Shop"));
        Assert.Equal(["/Loader: InvalidOperationException: The data root holds a \"String\" already "
            + "that no loader brought. Give this table another name."], TakeLog());
    }

    /// <summary>
    /// The tables share one file, so the name alone decides which entry of Data.Root is used.
    /// </summary>
    private static DataLoader Loader(params string[] names) =>
        new SceneObject("Loader").Add<DataLoader>(l =>
            l.tables = [.. names.Select(name => new DataLoader.Table(name, "Assets/Data/Table/Shop.csv"))]);

    /// <summary>
    /// A word that differs between the languages, which shows the one in use.
    /// </summary>
    private static string Done() => Data.String("String/키워드/완료", "");
}
