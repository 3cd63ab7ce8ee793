using System.Numerics;
using Brix;
using Brix.Host.Tests;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

/// <summary>The real game from its start-up list on, against a stepped server, played by taps and typing.</summary>
internal sealed class Playthrough : IDisposable
{
    /// <summary>What belongs to one player; the tables are the same for all.</summary>
    private static readonly string[] own = ["User", "Letterbox", "Setting", "Notifies", "Rankers", "ServerList", "Chattings"];

    private readonly List<string> folders = [];
    private readonly List<LogEntry> log = [];

    /// <param name="first">What happens to the first requests.</param>
    public Playthrough(params ReadOnlySpan<Delivery> first)
    {
        Transport = new(Server);
        Transport.Expect(first);
        BeginOnNewDevice();
    }

    public TestServer Server { get; } = new();
    public SteppedTransport Transport { get; }

    /// <summary>Errors and warnings of all runs. The pictures of notices come another way than the packets, and have nobody to send them here.</summary>
    public IEnumerable<string> Faults => log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString()).Where(text => !text.Contains("picture of a notice"));

    /// <summary>Ends the game as a closed window does, and starts it anew on the same device.</summary>
    public void Restart(Action? meanwhile = null)
    {
        SceneLoop.Current.Quit();
        meanwhile?.Invoke();
        Start();
        Pass(2);
    }

    public void BeginOnNewDevice()
    {
        folders.Add(Directory.CreateTempSubdirectory("player").FullName);
        Start();
    }

    public void Tap(string name)
    {
        Until(() => Find(name) is not null, name);
        Pass(30);
        Vector2 at = HitTest.MiddleOf(Find(name)!);
        Input.Feed(new(InputKind.PointerMove, Position: at));
        Input.Feed(new(InputKind.PointerDown, Position: at));
        Pass(2);
        Input.Feed(new(InputKind.PointerUp, Position: at));
        Pass(2);
    }

    public static void Type(string text)
    {
        Input.Feed(new(InputKind.Text, Text: text));
        Pass(2);
    }

    public static void Until(Func<bool> reached, string what)
    {
        for (int i = 0; !reached(); i++)
        {
            Assert.True(i < 3000, "Waited in vain for " + what);
            Pass(1);
        }
    }

    public static void Pass(int frames)
    {
        for (int i = 0; i < frames; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    /// <summary>What can be read on the screen.</summary>
    public static string Words => string.Join(" ", Engine.Scenes.Roots.Where(root => root.Active).SelectMany(root => root.GetAllBelow<Label>()).Select(label => label.Text));

    public void Dispose()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);
        Forget();
        Server.Dispose();
    }

    private void Start()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        Forget();
        Log.Written += log.Add;
        PlayerFolder.Root = folders[^1];
        Preferences.Open(PlayerFolder.File("settings.json"));
        Web.Timer.Time = Server.Clock;
        Setup.SystemLanguage = 23;
        Brix.StartUp.Begin(Transport, Transport);
        Engine.Scenes.Load(TitleScene.Name, TitleScene.Compose);
    }

    private static void Forget()
    {
        foreach (string name in own) Data.Root.Remove(name);
    }

    private static SceneObject? Find(string name) =>
        Engine.Scenes.Roots.Where(root => root.Active).SelectMany(root => root.GetAllBelow<Selectable>()).FirstOrDefault(part => part.Object.Name == name && part.Usable)?.Object;
}
