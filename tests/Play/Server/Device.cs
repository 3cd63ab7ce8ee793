using Brix;
using Brix.Host;
using Brix.Server;

namespace Play;

/// <summary>
/// The game without a screen: it runs rules on documents of its own, sends them in batches and takes in the server's
/// corrections, all in the packets that the real one sends.
/// </summary>
internal sealed class Device(Func<string, string?, string> post, string publicKey) : RuleContext
{
    private const string Server = "Q5.A";

    private static readonly Dictionary<string, Rule> rules = [];

    private readonly List<string> queue = [];
    private readonly string sessionKey = Guid.NewGuid().ToBase64();
    private string requestKey = "", batch = "";
    private long login;

    public string ID { get; private set; } = "";

    public string Password { get; private set; } = "";

    /// <summary>The id of the machine, by which its guest account is found again.</summary>
    public string Machine { get; init; } = Guid.NewGuid().ToString();

    public DictionaryObject UserDocument { get; private set; } = [];

    public DictionaryObject LetterboxDocument { get; private set; } = [];

    /// <summary>Server time as this device counts it.</summary>
    public long Now { get; set; }

    /// <summary>The next call's seed.</summary>
    public long NextSeed { get; set; } = 5;

    public int LocalHours { get; set; } = 9;

    public string Language { get; set; } = "ko";

    public string ChatTicket { get; private set; } = "";

    public override long AccessTime => Epoch - login;

    protected override IDictionary<string, string> Scratch { get; } = new Dictionary<string, string>();

    public override DictionaryReader Table(string name) => Data.Root.Dictionary(name, false);

    /// <summary>Says that it is somebody's device.</summary>
    public void Claim(string id, string password)
    {
        ID = id;
        Password = password;
    }

    public DictionaryObject Connect() =>
        Answer(post(Packets.Connect(Server, "GooglePlay", "1.1.0", Language, Machine.RSAEncrypt(publicKey)), null));

    public DictionaryObject ServerList() =>
        Answer(post(Packets.ServerList("GooglePlay", Machine.RSAEncrypt(publicKey), Language), null));

    /// <summary>Logs in with what is known of the account, or as this machine's guest.</summary>
    public DictionaryObject Login(string signIn = "", string platform = "")
    {
        var data = new DictionaryObject
        {
            ["User"] = ID,
            ["Pass"] = Password,
            ["Device"] = Machine,
            ["AppVersion"] = "1.1.0",
            ["AppStore"] = "Local",
            ["Platform"] = signIn,
            ["PlatformName"] = platform,
            ["LocalHours"] = LocalHours,
        };
        string packet = Packets.Login(
            1, sessionKey.RSAEncrypt(publicKey), Json.Serialize(data).AESEncrypt(sessionKey.ToAesKey()), Server);
        DictionaryObject answer = Answer(post(packet, null));
        UserDocument = answer.Dictionary("User", true);
        LetterboxDocument = answer.Dictionary("Letterbox", true);
        ID = UserDocument.String("ID", "");
        Password = UserDocument.String("Password", "");
        requestKey = UserDocument.String("DecryptionKey", "");
        ChatTicket = answer.String("Chat", "");
        login = Now = UserDocument.Long("Epoch");
        foreach (string own in (string[])["Password", "DecryptionKey", "Epoch", "Update"]) UserDocument.Remove(own);
        Scratch.Clear();
        return answer;
    }

    /// <summary>Runs a rule here and queues it. A refused one is not sent.</summary>
    public object? Call(string method, object? data = null)
    {
        string json = Json.Serialize(data);
        object? result;
        using (new Documents(UserDocument, LetterboxDocument, []).Hang())
            result = Run(Rule(method), UserDocument, LetterboxDocument, Now, NextSeed, Json.ToJsonObject(json));
        Queue(method, json);
        return result;
    }

    /// <summary>Queues a call without running it, as a player who cheats would.</summary>
    public void Queue(string method, string json) => queue.Add(Packets.Call(method, json, Now, NextSeed++));

    /// <summary>The queued calls as one packet, which is then to be delivered.</summary>
    public string Pack()
    {
        batch = Packet("Methods", "[" + string.Join(',', queue) + "]");
        queue.Clear();
        return batch;
    }

    public DictionaryObject Send() => Merge(Deliver(Pack()));

    public DictionaryObject Ask(string method, object? data = null) =>
        Merge(Deliver(Packet(method, data is null ? null : Json.Serialize(data))));

    public string Packet(string method, string? json) =>
        Packets.Request(ID, method, json.AESEncrypt(requestKey.ToAesKey()), Server);

    public string Sign(string packet) => Packets.Signature(packet, requestKey);

    public string Deliver(string packet) => post(packet, Sign(packet));

    /// <summary>Takes in the corrections of an answer.</summary>
    public DictionaryObject Merge(string answer)
    {
        DictionaryObject data = Answer(answer);
        data.Dictionary("User", false)?.UpdateInChildren(UserDocument);
        data.Dictionary("Letterbox", false)?.UpdateInChildren(LetterboxDocument);
        if (data.Remove(Packets.Receipt, out object? receipt)) Queue(Packets.Receipt, Json.Serialize(receipt));
        return data;
    }

    private static Rule Rule(string method)
    {
        if (rules.Count == 0) _ = new Methods(rules);
        return rules[method];
    }

    private DictionaryObject Answer(string answer)
    {
        var reply = (DictionaryObject)Json.ToJsonObject(answer, TextOrigin.Chat)!;
        if (reply.String("Error", null) is { } error) throw new InvalidOperationException(error);
        object? data = reply["Data"] is string text
            ? Json.ToJsonObject(text.AESDecrypt(sessionKey.ToAesKey()))
            : reply["Data"];
        return data as DictionaryObject ?? [];
    }
}
