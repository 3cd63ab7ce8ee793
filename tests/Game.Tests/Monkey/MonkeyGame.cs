using Brix;
using Brix.Host;
using Engine;
using Account = Brix.Account;

namespace Game.Tests.Monkey;

/// <summary>
/// The whole program from its title on, over a line that takes its time, with an eye on all that must hold.
/// </summary>
internal sealed class MonkeyGame : SteppedGame, IUrlOpener
{
    private const int TrailLength = 10;

    /// <summary>These count from -1.</summary>
    private static readonly string[] noGoods = ["랭킹", "미션확인"];

    /// <summary>What only the server can know.</summary>
    private static readonly string[] places = ["랭킹", "아레나"];

    private readonly Queue<string> trail = [];
    private readonly Queue<(long Frame, Action Deliver)> underWay = [];
    private readonly Reach reach;
    private readonly Random random;
    private readonly int seed;
    private readonly Fortunes? fortunes;
    private string testerID = "";
    private int troublesSeen;
    private bool isClosing, serverKnowsBetter;

    /// <param name="seed">
    /// An even one is a new player's, an odd one the tester's. Every other tester has mixed fortunes.
    /// </param>
    public MonkeyGame(int seed, Reach reach) : base(seed)
    {
        this.seed = seed;
        this.reach = reach;
        random = new(seed);
        fortunes = seed % 4 == 3 ? new(random) : null;
        Transport.Fallback = Carry;
        BeginOnNewDevice();
    }

    public Who Who => seed % 2 == 0 ? Who.New : Who.Tester;

    public List<Finding> Findings { get; } = [];

    public TextWriter Diary { get; init; } = TextWriter.Null;

    public static bool IsInGame => Engine.Scenes.Active.Name == GameScene.Name;

    /// <summary>His document on the server, until he deletes his account.</summary>
    private DictionaryObject? Tester =>
        Server.World.Accounts.Find(testerID) is { IsRemoved: false } account ? account.Documents.User : null;

    public void Note(string deed)
    {
        Diary.WriteLine($"frame {Clock.Frame}: {deed}");
        trail.Enqueue(deed);
        if (trail.Count > TrailLength) trail.Dequeue();
    }

    public void Found(string fault) => Findings.Add(new(fault, seed, [.. trail]));

    /// <summary>Takes up what has gone wrong since the last look.</summary>
    public void Check()
    {
        foreach (string trouble in Troubles.Skip(troublesSeen).ToArray())
        {
            troublesSeen++;
            Found(trouble);
        }
        foreach (string line in Server.Log) Found("The server says: " + line);
        Server.Log.Clear();
        Transport.Sent.Clear();
        if (IsInGame) reach.LookAround();
        if (Data.Root.Dictionary("User", false) is not { } user) return;
        foreach ((string good, object? amount) in user.Concat(user.Dictionary("매치3", false) ?? []))
            if (amount is long and < 0 or int and < 0 or double and < 0 && !noGoods.Contains(good))
                Found($"\"{good}\" is below zero: {amount}.");
    }

    /// <summary>Compares device and server, once nothing is under way between them.</summary>
    public void Compare()
    {
        Transport.Fallback = server => Task.FromResult(Answer(server));
        DeliverAll();
        Pass(4);
        // A last call of the fight may be made while the first comparison waits.
        if (Differences().Length > 0 && Differences() is { Length: > 0 } differences
            && WebServer.Instance!.Packets.Count == 0)
            Found("Device and server differ: " + differences);
        Transport.Fallback = Carry;
    }

    /// <summary>Closes the window, and opens it again after so many seconds.</summary>
    public void Reopen(long seconds = 0) => Reopen(() =>
    {
        Server.Clock.Pass(seconds);
        if (Tester is { } user) fortunes?.Deal(user, Server.Tester());
    });

    /// <summary>Gives the player all that the tester has.</summary>
    public void Promote()
    {
        testerID = Account.User;
        Reopen(() =>
        {
            foreach ((string key, object? value) in Server.Tester())
                if (key is not ("ID" or "Nickname")) Tester![key] = value;
            fortunes?.Place(Tester!, Server.Clock.Now.ToUnixTimeSeconds());
            fortunes?.Deal(Tester!, Server.Tester());
        });
    }

    void IUrlOpener.Open(string url, Action? failed) => reach.Did("link followed");

    protected override void Begin()
    {
        DeviceServices.Urls = this;
        Screen.Resize(540, 960);
        SceneLoop.Current.FrameHook += _ =>
        {
            Server.Clock.Now += TimeSpan.FromSeconds(Clock.UnscaledDelta);
            while (underWay.TryPeek(out var next) && next.Frame <= Clock.Frame) underWay.Dequeue().Deliver();
        };
        ApiGateway.Instance!.onResult.Add(result =>
        {
            reach.Ran(result.method);
            serverKnowsBetter |= ServerContext.MayDiffer(result.method);
        });
        Engine.Scenes.Load(TitleScene.Name, TitleScene.Compose);
    }

    private void Reopen(Action meanwhile)
    {
        isClosing = true;
        DeliverAll();
        Restart(() =>
        {
            isClosing = false;
            meanwhile();
        });
    }

    /// <summary>Most answers come within a few frames, and some take long.</summary>
    private Task<string> Carry(Func<string> server)
    {
        string text = Answer(server);
        if (isClosing) return Task.FromResult(text);
        var answer = new TaskCompletionSource<string>();
        underWay.Enqueue((Clock.Frame + random.Next(random.Next(10) == 0 ? 40 : 4), () => answer.SetResult(text)));
        return answer.Task;
    }

    private void DeliverAll()
    {
        while (underWay.TryDequeue(out var next)) next.Deliver();
    }

    /// <summary>The server mends a difference with its answer, so that is where one shows.</summary>
    private string Answer(Func<string> server)
    {
        Brix.Host.Session? session = Server.World.Accounts.Find(Account.User)?.Session;
        string? before = session?.LastAnswer;
        bool isFollowed = session?.HasCorrected == true;
        string text = server();
        if (session is null || ReferenceEquals(session.LastAnswer, before)) return text;

        var answer = (DictionaryObject)Json.ToJsonObject(session.LastAnswer)!;
        bool corrects = answer.ContainsKey("Letterbox") || answer.Dictionary("User", true).Keys.Except(places).Any();
        foreach (string rule in answer.Dictionary("Return", true).Keys)
        {
            reach.Ran(rule);
            serverKnowsBetter = true;
        }
        // After a correction the server repeats what the device touched before it arrived.
        if (corrects && !isFollowed && !serverKnowsBetter)
            Found("The server has corrected the device: " + session.LastAnswer);
        serverKnowsBetter &= WebServer.Instance?.Packets.Count > 1;
        return text;
    }
}
