/*
 * Runs the game's client session against a server in the same process, with time moving only when
 * a test advances it. The constructor resets the static state, connects Web to the server through
 * the stepped transport and adds the gateway. A test then usually calls Login, sends something and
 * calls Frame to let requests and replies through. Dispose undoes all this and fails the test if a
 * warning or error was logged and not taken.
 */
using Brix;
using Engine;

namespace Game.Tests.Session;

/// <summary>
/// Base of the tests in which the game's own session talks to a stepped server, frame by frame on one thread.
/// </summary>
public abstract class SessionTest : IDisposable
{
    private readonly List<LogEntry> log = [];

    private protected SessionTest()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        Log.Written += entry =>
        {
            // Entries can come from other threads, so adding to the list is guarded.
            lock (log) log.Add(entry);
        };
        StandInPanel.OffersTrials = true;
        Server = new();
        Transport = new(Server);
        // The client reads the server's clock, so Server.Clock.Pass moves time for both sides.
        Web.Timer.Time = Server.Clock;
        PlayerFolder.Root = Directory.CreateTempSubdirectory("player").FullName;
        new SceneObject("Pump").Add<BehaviourManager>();
        Brix.IdleGame.Timer.Initialize();
        Engine.Scenes.LoadAlone("Test", () =>
        {
            SceneServices.Compose();
        });
        Gateway = new SceneObject("Gateway").Add<ApiGateway>(g =>
        {
            Data.Root["TestTexts"] = Json.ToJsonObject("""{"web":"다시 시도","duplicate":"다른 기기","epoch":"시간"}""");
            g.webError = DataReference.Parse("TestTexts/web");
            g.duplicateError = DataReference.Parse("TestTexts/duplicate");
            g.epochError = DataReference.Parse("TestTexts/epoch");
        });
        Web = new(Transport, Transport);
        Web.Initialize();
        Frame();
    }

    private protected TestServer Server { get; }
    private protected SteppedTransport Transport { get; }
    private protected Web Web { get; }
    private protected ApiGateway Gateway { get; }

    protected static DictionaryObject User => Data.Root.Dictionary("User", true);

    public void Dispose()
    {
        // Read before the resets, so the folder to delete is surely this test's. The log is
        // checked last, so that a failing check leaves no folder, data or server behind.
        string folder = PlayerFolder.Root;
        FrameworkState.Reset();
        SessionState.Reset();
        Directory.Delete(folder, recursive: true);
        foreach (string name in (string[])["User", "Letterbox", "TestTexts"]) Data.Root.Remove(name);
        Server.Dispose();
        Assert.Empty(TakeLog());
        GC.SuppressFinalize(this);
    }

    private protected static void Frame(int count = 1)
    {
        // Each frame advances the game by the same fixed step, however long it really takes.
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    /// <summary>What runs on other threads takes its time: frames go on until it has come so far.</summary>
    private protected static void Until(Func<bool> reached)
    {
        // Each round sleeps for at least a millisecond, so a condition that never comes true fails
        // the test after a minute or more instead of hanging it.
        for (int i = 0; !reached(); i++)
        {
            Assert.True(i < 60_000, "It never happens.");
            SceneLoop.Current.Advance(Clock.DefaultStep);
            Thread.Sleep(1);
        }
    }

    private protected string[] TakeLog()
    {
        // Info entries are left out of the result but cleared with the rest.
        string[] lines = [.. log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.Text)];
        log.Clear();
        return lines;
    }

    /// <summary>Logs in as the title does, and chooses a hero.</summary>
    /// <param name="signIn">The player's id at a social sign-in; without one the device's guest plays.</param>
    private protected void Login(string signIn = "", bool choosesHero = true)
    {
        Web.Logout();
        Web.Result answer = default;
        // An empty ID goes with an empty provider, which makes it a guest's login.
        Web.Post(() => Web.LoginPacket(1, signIn, signIn.Length > 0 ? "GoogleLogin" : ""), result => answer = result);
        Frame(2);
        // If no reply came within the two frames, answer still has its default value and this
        // fails.
        Assert.True(answer is { IsSuccess: true, IsResult: true }, answer.error);
        var data = (DictionaryObject)answer.data!;
        DictionaryObject user = data.Dictionary("User", true);
        Web.Login(user);
        Gateway.Initialize(user, data.Dictionary("Letterbox", true));
        // Skipped when the account already has a hero, so a second login doesn't choose again.
        if (choosesHero && user.String("CreatureID", "") == "") Gateway.SendObject("SelectCharacter", "A");
        Frame(2);
        // Forgets the login's own requests, so a test counts only what it sends itself.
        Transport.Sent.Clear();
    }

    /// <summary>What the server holds of this player.</summary>
    private protected DictionaryObject Stored => Server.World.Accounts.Find(Account.User)!.Documents.User;

    /// <summary>
    /// Joins every label below the dialog, so captions and buttons are included as well as the
    /// message.
    /// </summary>
    private protected static string DialogText =>
        string.Concat(DialogWindow.Instance!.Object.GetAllBelow<Label>().Select(label => label.Text));
}
