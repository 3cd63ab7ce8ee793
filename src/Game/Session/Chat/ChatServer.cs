using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The game's connection to the other players: channels, whispers and friends. What comes in lands under "Chattings" in
/// the data tree, where screens bind to it. A lost connection is made anew, and the channel joined again.
/// </summary>
/// <param name="host">The chat host answers at the game server's address.</param>
/// <param name="open">Makes a socket that isn't connected yet.</param>
public sealed partial class ChatServer(IGameHost host, Func<IChatSocket>? open = null) : InitializeAsset
{
    [Flags]
    private enum Flag { Joinning = 1, Connecting = 8, Initialize = 16, Error = 65536 }

    private const int maxPacket = 8192;

    private readonly IGameHost host = host;
    private readonly Func<IChatSocket> open = open ?? (() => new WebChatSocket(maxPacket));
    private int flag;
    private string channel = "", requestJoin = "", lastJoin = "", userID = "", info = "";

    public static ChatServer? Instance { get; private set; }

    /// <summary>
    /// Seconds of game time after which a sent frame must have brought something back; 0 doesn't wait.
    /// </summary>
    public static float timeOut { get; set; }

    /// <summary>So many lines are kept to be shown.</summary>
    public int maxChat { get; init; } = 20;

    public event Action? OnClose;
    public event Action? OnConnect;

    /// <summary>The player leaves for another channel, and takes nothing along that was said in this one.</summary>
    public event Action? OnMove;

    /// <summary>Where those talk who play in the player's language.</summary>
    public static string OwnChannel => Web.ISOServerKey + Web.BaseServerExtention;

    /// <summary>A channel is joined.</summary>
    public static bool Activate => Instance is { channel.Length: > 0 };

    public bool Ready => link is { IsOpen: true };
    public bool Joinning => Has(Flag.Joinning);
    public bool Error => Has(Flag.Error);
    public string Channel => channel;

    /// <summary>The host takes single entries of the player's lists. Others replace a list by what they get.</summary>
    public bool Merges { get; private set; }

    public override void Initialize() => Instance = this;

    /// <summary>Joins a channel, as soon as there is a connection.</summary>
    /// <param name="info">JSON text; the host wants to see the "Chat" of the login reply.</param>
    public void Join(string channel, string userID, string info)
    {
        // The lists are another player's.
        if (this.userID.Length > 0 && this.userID != userID) Data.Root.Remove("Chattings");
        (this.userID, this.info) = (userID, info);
        if (!Has(Flag.Initialize)) Begin();
        string join = ChatFrames.Join(channel, userID, info);
        if (channel == this.channel && join == lastJoin) return;
        lastJoin = join;
        if (Ready) JoinNow(lastJoin);
        else requestJoin = lastJoin;
    }

    /// <summary>Says something in the joined channel.</summary>
    public void Message(object message)
    {
        if (!IsJoined) return;
        Log.Info($"{channel} 채널로 메세지를 전송합니다!");
        Send(ChatFrames.Chat(channel, Json.Serialize(message)));
    }

    /// <summary>Stores something of the player's with the host.</summary>
    public void Upload(object message)
    {
        if (!IsJoined) return;
        foreach ((string id, object? entry) in (message as DictionaryObject)?.Dictionary(Requests, false) ?? [])
            if (entry is null) answered.Add(id);
        Log.Info("데이터 업로드");
        Send(ChatFrames.Upload(userID, channel, Json.Serialize(message)));
    }

    public void WhisperSend(object message, string target) => Send("Whisper", target, message);

    public void WhisperRecv(string target) => Send(ChatFrames.GetWhispers(userID, channel, target));

    /// <summary>"Whisper", "FriendRequest", "FriendAccept" and whatever else is meant for one player.</summary>
    public void Send(string function, string target, object? data) =>
        Send(ChatFrames.To(function, userID, channel, target, Json.Serialize(data)));

    /// <summary>Sends a frame; without a connection it is lost.</summary>
    public void Send(string text)
    {
        if (link is null) return;
        link.Send(text);
        if (timeOut <= 0) return;
        BehaviourManager.StopAlarm(sendTimeout);
        sendTimeout = BehaviourManager.Alarm(timeOut, ReConnecting);
    }

    internal static void Reset()
    {
        Instance = null;
        timeOut = 0;
        RecvEvent.Clear();
    }

    private bool IsJoined => channel.Length > 0 && !Joinning;

    private bool Has(Flag any) => (Volatile.Read(ref flag) & (int)any) != 0;

    private void Set(Flag bit) => Interlocked.Or(ref flag, (int)bit);

    private void Clear(Flag bit) => Interlocked.And(ref flag, ~(int)bit);

    private void Begin()
    {
        Set(Flag.Initialize | Flag.Connecting);
        BehaviourManager.AddCoroutine(Connect());
        BehaviourManager.onApplicationQuit += Quit;
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, _ => ReceiveOne());
        Setup.Instance?.onChangeLanaguage += FollowLanguage;
        if (WebServer.Instance is { } requests) requests.onNewtorkRecovery += error =>
        {
            if (error.Length > 0) ReConnecting();
        };
    }

    private void FollowLanguage()
    {
        if (lastJoin.Length == 0 || channel == OwnChannel) return;
        OnMove?.Invoke();
        Join(OwnChannel, userID, info);
    }

    private void JoinNow(string frame)
    {
        Set(Flag.Joinning);
        channel = "";
        Merges = false;
        Chattings.Clear();
        answered.Clear();
        lastChatList.Clear();
        update?.Invoke(lastChatList);
        Send(frame);
    }
}
