using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The way to the game server: the session's keys, the packets and their envelope, and one HTTP request for each.
/// Everything it is asked reports one <see cref="Result"/> to a callback, a frame later at the earliest.
/// </summary>
public sealed partial class Web(IGameHost host, ITransport transport) : InitializeAsset
{
    public const string BaseServer = "A", BaseServerExtention = "." + BaseServer;

    private const string LastServer = "LastServerKey";

    private readonly IGameHost host = host;
    private readonly ITransport transport = transport;
    private readonly List<string> formerUrls = [];
    private string server = "", url = "", versions = "", sessionKey = "";
    private byte[]? encryptionKey, decryptionKey;

    public static Web? Instance { get; private set; }

    /// <summary>Seconds after which an unanswered request has failed.</summary>
    public int timeout { get; init; } = 15;

    /// <summary>The text under which requests are encrypted.</summary>
    public string EncryptionKey
    {
        get;
        set => encryptionKey = (field = value).ToAesKey();
    } = "";

    /// <summary>The text under which replies are encrypted.</summary>
    public string DecryptionKey
    {
        get;
        set => decryptionKey = (field = value).ToAesKey();
    } = "";

    /// <summary>The id of the game server in every packet; an empty one changes nothing.</summary>
    public string Server
    {
        get => server;
        set
        {
            if (!string.IsNullOrEmpty(value)) server = value;
        }
    }

    /// <summary>The server's version; every new one becomes a further part of the address.</summary>
    public int Version
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            versions += "/" + value.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The server this device played on last.</summary>
    public static string LastServerKey
    {
        get => Preferences.Text(LastServer, "");
        set
        {
            if (value == LastServerKey) return;
            Preferences.Set(LastServer, value);
            Preferences.Save();
        }
    }

    public static string ISOServerKey => Setup.Instance?.CurrentISO ?? "";

    /// <summary>Where requests are posted; empty until the server is known.</summary>
    public string RuntimeUrl => url + versions;

    /// <summary>
    /// The server's RSA key as XML text.
    /// Known to every packet that is made within <see cref="Post(Func{string}, Action{Result})"/>.
    /// </summary>
    public string PublicKey { get; private set; } = "";

    /// <summary>Why the game's own server did not start, or not save, the last time it was needed, if known.</summary>
    public HostFault? HostFault { get; private set; }

    public string MakeRuntimeUrl() => url;

    /// <summary>
    /// An address that the server gave out, as it is now: the game's own has another after each start.
    /// </summary>
    public string Follow(string address) =>
        formerUrls.Find(former => address.StartsWith(former + "/", StringComparison.Ordinal)) is { } left
            ? url + address[left.Length..]
            : address;

    public override void Initialize()
    {
        Instance = this;
        sessionKey = EncryptionKey = DecryptionKey = Guid.NewGuid().ToBase64();
        server = (Initialization.instance?.App ?? "Q5") + BaseServerExtention;
    }

    /// <summary>
    /// Takes over what the login reply says of the account. Requests are now encrypted under the key that it brought.
    /// </summary>
    public void Login(DictionaryObject account)
    {
        string id = account.String("ID", "");
        // What was read of another account would hold for the rest of the run.
        if (id.Length > 0 && id != Account.User) Account.DeleteUserID();
        Account.IsRefused = false;
        Account.User = id;
        Account.Pass = account.String("Password", "");
        Timer.Initialize(Math.Max(account.Long("Update"), account.Long("Epoch")), account.Int("LocalHours"),
            account.Int(BlackboardNet.LocalMinutes));
        if (account.String("DecryptionKey", "") is { Length: > 0 } key) EncryptionKey = key;
        LastServerKey = server;
        // A breakdown must not cost a new account.
        Preferences.Save();
    }

    /// <summary>Back to the keys of a session that hasn't logged in.</summary>
    public void Logout()
    {
        // What the account has done goes out in its own name.
        ApiGateway.Instance?.SendQueue();
        EncryptionKey = DecryptionKey = sessionKey;
        Timer.Release();
    }

    internal static void Reset()
    {
        Instance = null;
        Timer.Reset();
    }

    private void MoveTo(HostAddress address)
    {
        if (address.Url == url) return;
        if (url.Length > 0) formerUrls.Add(url);
        url = address.Url;
        PublicKey = address.PublicKey;
        // Whoever knows a local server's whole address could play on it.
        Log.Info($"{new Uri(url).GetLeftPart(UriPartial.Authority)} 주소로 서버에 접속합니다.");
    }
}
