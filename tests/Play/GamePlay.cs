using System.Diagnostics;
using Brix;
using Engine;

namespace Play;

/// <summary>Who plays: somebody who has just chosen his hero, or the tester, who has come a long way.</summary>
internal enum Who { New, Tester }

/// <summary>
/// A player straight in the real game scene. The server's clock goes with the frames, and can be moved on.
/// </summary>
internal sealed class GamePlay : SteppedGame
{
    private readonly Device device;
    private readonly bool tutorials, fights;
    private string? language;
    private bool inWindow;

    /// <param name="prepare">Changes the player's document on the server before he logs in.</param>
    /// <param name="fights">
    /// Whether battle and scripts run. While it stands still, no gold and no experience come in between.
    /// </param>
    /// <param name="inKorea">
    /// It is early in the morning there, and still yesterday in UTC. Otherwise his days are those of UTC.
    /// </param>
    /// <param name="inWindow">A window is open already, and the engine must stay as it is.</param>
    public GamePlay(
        Who who = Who.Tester, Action<DictionaryObject>? prepare = null, string language = "ko",
        bool fights = false, bool inWindow = false, bool tutorials = false, int seed = 1, bool inKorea = false)
        : base(seed)
    {
        if (inKorea)
        {
            Server.Clock.Zone = 9;
            Server.Clock.Pass(22 * 3600);
        }
        this.tutorials = tutorials;
        this.language = language;
        this.fights = fights;
        this.inWindow = inWindow;
        device = Server.NewDevice();
        device.Language = language;
        device.Connect();
        device.Login();
        device.Call("SelectCharacter", "A");
        device.Send();
        if (who == Who.Tester)
            foreach ((string key, object? value) in Server.Tester())
                if (key != "ID") Stored[key] = value;
        prepare?.Invoke(Stored);
        BeginOnNewDevice();
    }

    /// <summary>The player's documents as the server has them.</summary>
    public DictionaryObject Stored => Server.World.Accounts.Find(device.ID)!.Documents.User;
    public DictionaryObject StoredLetters => Server.World.Accounts.Find(device.ID)!.Documents.Letterbox;

    /// <summary>
    /// Whether time away pays, from the next restart on. Otherwise no popup and no gold come in between.
    /// </summary>
    public bool PaysTimeAway { get; set; }

    /// <summary>Whether surprise offers open after a restart. Otherwise their popups don't come in between.</summary>
    public bool MakesOffers { get; set; }

    /// <summary>How long it took from the last tap of the title to the first field.</summary>
    public TimeSpan Entered { get; private set; }

    /// <summary>
    /// Lets time go by without frames, as if the device had slept; then a second of frames, for countdowns to notice.
    /// </summary>
    public void Skip(long seconds)
    {
        Server.Clock.Pass(seconds);
        Pass(61);
    }

    /// <summary>Sets a value of the player's on device and server alike, and announces it.</summary>
    /// <param name="path">Below "User".</param>
    public void Set(string path, object value) => Put("User", Stored, path, value);

    public void AddLetter(string id, DictionaryObject letter) => Put("Letterbox", StoredLetters, id, letter);

    /// <summary>Opens a door without the way there, and waits until its screen stands.</summary>
    public void Open(string door)
    {
        Doors.Open(door);
        Pass(16);
    }

    protected override void Clear()
    {
        if (!inWindow) base.Clear();
        inWindow = false;
    }

    protected override void Begin()
    {
        if (language is not null)
        {
            Setup.Instance!.CurrentISO = language;
            Brix.Options.SleepMode = false;
        }
        language = null;
        if (Account.User.Length == 0)
        {
            Account.User = device.ID;
            Account.Pass = device.Password;
        }
        SceneLoop.Current.FrameHook += _ => Server.Clock.Now += TimeSpan.FromSeconds(Clock.UnscaledDelta);

        Entrance entrance = Entrance.Open();
        Login login = entrance.Login;
        // Loading takes no time, so that the clocks stand the same however many frames the content needs.
        for (int i = 0; i < 10_000 && !entrance.Patch.IsLoaded; i++) SceneLoop.Current.Advance(0);
        Until(() => entrance.IsReady, "the content");
        login.Enabled = true;
        Until(() => login.LoginSuccess, "the login");
        login.JoinChatServer();
        if (!PaysTimeAway) Set("오프라인/시간", 0L);
        long tapped = Stopwatch.GetTimestamp();
        login.GameStart();
        if (!fights) Brix.IdleGame.Timer.Unhook();
        Until(() => WorldScene.Flow is not null, "the world");
        Scenario.Instance!.Enabled = fights;
        Brix.UI.EventShopBtn.Instance!.Enabled = MakesOffers;
        // A field whose fighters stand still must not run out of time.
        if (!fights) WorldScene.Flow!.onOpened.Add(() => StagePlay.Instance!.Pause = true);
        Until(() => !login.Alive, "the first field");
        Engine.Scenes.Find("/Application")!.Get<SleepWatch>()!.Enabled = PaysTimeAway;
        if (!tutorials) Brix.Q5.Tutorial.Instance!.items.Clear();
        Entered = Stopwatch.GetElapsedTime(tapped);
        Pass(30);
    }

    private static void Put(string document, DictionaryObject stored, string path, object value)
    {
        string[] keys = [document, .. path.Split('/')];
        Table.DataSet(stored, Copy(), 1, keys);
        Table.DataSet(Data.Root, Copy(), 0, keys);
        DataUpdateEvent.Notify(keys);

        object Copy() => value switch
        {
            DictionaryObject node => node.CloneInChildren(),
            ListObject list => list.CloneInChildren(),
            _ => value,
        };
    }
}
