using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The one door for every action of the game: a rule runs at once on the player's documents, the screens hear of the
/// changes, and the call is queued for the server, which runs it again.
/// </summary>
public sealed partial class ApiGateway : Component
{
    private static readonly Wait company = new Wait.RealSeconds(.5);

    private readonly Socket socekt = new();
    private readonly Dictionary<string, Action<MethodResult>> MethodResults = [];
    private Dictionary<string, Rule> funcs = [];
    private PacketQueue packets = null!;
    private bool leavesSoon;

    public static ApiGateway? Instance { get; private set; }

    /// <summary>
    /// Where the texts are found that the player reads when a request fails, when he is logged in elsewhere, and
    /// when the times don't agree.
    /// </summary>
    public DataReference webError { get; set; }
    public DataReference duplicateError { get; set; }
    public DataReference epochError { get; set; }

    /// <summary>So many queued calls are sent at once.</summary>
    public int maxQueue { get; set; } = 256;

    public SceneEvent onInitialized { get; } = new();
    public SceneEvent<MethodResult> onResult { get; } = new();
    public SceneEvent<string> onNetworkError { get; } = new();
    public SceneEvent<string> onNetworkRecovery { get; } = new();

    /// <summary>
    /// The window closes, or the player logs out: the last moment at which a rule that is run still reaches the server.
    /// </summary>
    public SceneEvent onGoodbye { get; } = new();

    /// <summary>A pause that is over is about to be told, with the time at which it began.</summary>
    public SceneEvent<long> onPause { get; } = new();

    /// <summary>Raised before each call of the present time.</summary>
    public SceneEvent onCalling { get; } = new();

    public WebServer? WebServer { get; private set; }

    public bool Initialized => WebServer is not null;

    /// <summary>Local days since the account was made; negative when the clock lies before that.</summary>
    public static long TotalLocalDays =>
        Web.Timer.TotalLocalDays(Web.Timer.Epoch)
        - Web.Timer.TotalLocalDays(Data.Root.Dictionary("User", true).Long("Generation"));

    /// <summary>Takes over the documents of the login; from now on rules can run.</summary>
    public void Initialize(DictionaryObject user, DictionaryObject letterBox)
    {
        UpdateData(user, letterBox);
        funcs = [];
        _ = new Methods(funcs);
        WebServer = new(duplicateError.Get(""), webError.Get(""),
            epochError.Get(""), onNetworkError.Raise, onNetworkRecovery.Raise);
        onInitialized.Raise();
    }

    /// <summary>Takes over the documents of another account.</summary>
    public void UpdateData(DictionaryObject user, DictionaryObject letterBox)
    {
        user["ID"] = Account.User;
        Data.Root["User"] = user;
        Data.Root["Letterbox"] = letterBox;
        Socket.Forget();
        Options.ForgetPresets();
    }

    /// <summary>Hears the results of one rule, until <see cref="UnbindMethodResult"/>.</summary>
    public void BindMethodResult(string method, Action<MethodResult> listener) =>
        MethodResults[method] = MethodResults.GetValueOrDefault(method) + listener;

    public void UnbindMethodResult(string method, Action<MethodResult> listener)
    {
        if (MethodResults.GetValueOrDefault(method) - listener is { } others) MethodResults[method] = others;
        else MethodResults.Remove(method);
    }

    protected override void OnCreated()
    {
        packets = new(maxQueue);
        Instance = this;
        BehaviourManager.onApplicationQuit += SayGoodbye;
        Setup.Instance?.onChangeLanaguage += Translate;
    }

    protected override void OnDestroyed()
    {
        BehaviourManager.onApplicationQuit -= SayGoodbye;
        Setup.Instance?.onChangeLanaguage -= Translate;
        if (Instance == this) Instance = null;
    }

    private void Translate() => WebServer?.SetTexts(duplicateError.Get(""), webError.Get(""), epochError.Get(""));

    internal static void Reset()
    {
        Instance = null;
        Socket.Forget();
    }
}
