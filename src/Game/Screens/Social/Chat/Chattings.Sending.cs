using Engine;

namespace Brix.Q5;

// What the player writes. It isn't added here: it comes back from the host like everybody's.
public sealed partial class Chattings
{
    /// <summary>The host takes no longer line.</summary>
    public const int LongestText = 300;

    /// <summary>The host takes a line every two seconds.</summary>
    private static readonly Wait pace = new Wait.RealSeconds(2.1);

    private readonly Queue<ListObject> reserveMessage = new(MaxChat);
    private bool flushing;

    /// <summary>Seconds after which a line without any answer makes the client connect anew.</summary>
    public float timeOut { get; set; } = 5;

    /// <summary>The open conversation. While there is one, what is written is whispered to its partner.</summary>
    public IUser? WhispererInfo { get; set; }

    /// <summary>Whether what is sent now reaches the host.</summary>
    public static bool IsJoined => ChatServer.Instance is { Ready: true, Channel.Length: > 0 };

    /// <summary>
    /// The same for what changes the player's lists, which the next joining replaces by the host's. If it doesn't, he
    /// is told to wait.
    /// </summary>
    public static bool ReachesHost()
    {
        if (IsJoined) return true;
        Toast.Refuse(Words.Of("채팅/연결안됨"));
        return false;
    }

    /// <summary>The player as the other side stores him in its lists.</summary>
    public static ListObject UserInfo =>
        [Player.User.String("Nickname", ""), BlackboardQ5.IconName(Player.User), Player.User.Long("랭킹", -1)];

    public static ListObject UserMessage(Type kind, string text)
    {
        DictionaryReader user = Player.User;
        return
        [
            (int)kind, user.String("Nickname", ""), BlackboardQ5.IconName(user), text, Web.Timer.Epoch,
            user.String("CreatureID", ""), user.Long("랭킹", -1), Account.User,
            user.String("서버", Web.BaseServer).Replace('_', ' '),
        ];
    }

    /// <summary>
    /// Says the field's text in the channel, or whispers it. False when it was neither sent nor held.
    /// </summary>
    public bool SendChatting(InputField input)
    {
        if (string.IsNullOrWhiteSpace(input.Text) || ChatServer.Instance is not { } client) return false;
        if (WhispererInfo is not null && !IsJoined) return false;

        ChatServer.timeOut = timeOut;
        if (WhispererInfo is { } partner)
        {
            DictionaryObject body = new() { ["Info"] = UserInfo, ["Message"] = UserMessage(Type.Whisper, input.Text) };
            client.Send("Whisper", partner.UserID, body);
            if (!Friends.ContainsKey(partner.UserID)) SetWhisperer(partner.UserID, partner.List);
        }
        else if (IsJoined && reserveMessage.Count == 0) client.Message(UserMessage(Type.Chat, input.Text));
        else reserveMessage.Enqueue(UserMessage(Type.Chat, input.Text));
        ChatServer.timeOut = 0;

        // Connected, but not in the channel yet: no further connecting will send what is held.
        if (client.Ready) ReConnecting();
        return true;
    }

    /// <summary>Sends the lines that were written without a connection, as soon as a channel is joined.</summary>
    public void ReConnecting()
    {
        if (!flushing) Run(Flush());
    }

    protected override void OnDisabled() => flushing = false;

    private IEnumerator<Wait?> Flush()
    {
        flushing = true;
        while (reserveMessage.Count > 0)
        {
            while (!IsJoined) yield return null;
            ChatServer.Instance!.Message(reserveMessage.Dequeue());
            if (reserveMessage.Count > 0) yield return pace;
        }
        flushing = false;
    }
}
