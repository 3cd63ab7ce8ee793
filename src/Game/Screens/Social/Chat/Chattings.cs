using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Stands between the chat client and all social screens. It keeps the last lines of the channel and of the field's
/// talk, feeds the chat line of the main screen, sends what the player writes, and owns his lists of other players.
/// </summary>
public sealed partial class Chattings : Component
{
    public const int MaxChat = 100;

    private const int LongestTickerName = 12;
    private static readonly Color playerColor = Color.FromHex("#FFA100"), speakerColor = Color.FromHex("#FFF100");
    private static readonly Color whisperColor = Color.FromHex("#D9A6FF");

    private readonly List<ListObject> chattings = new(MaxChat);
    private (string Key, string Name)[] nameToName = [];
    private ListObject? endChat;

    /// <summary>The player whose words the chat line shows.</summary>
    private string? speaker;

    /// <summary>The kind of line that it shows.</summary>
    private Type? told;

    public enum Type { Chat, Dialog, Whisper }

    /// <summary>The places of a record. A line of the field's talk has no server.</summary>
    public enum Element { Type, 이름, 아이콘, 텍스트, 시간, 모델, 랭킹, UserID, 서버 }

    /// <summary>What the chat line shows. Name and words come apart, for neither may be read as tags.</summary>
    /// <param name="Whisperer">Who has said it to the player alone, and how the lists store him.</param>
    public readonly record struct Ticker(
        string Name, Color NameColor, string Text, (string ID, ListObject Info)? Whisperer = null);

    public static Chattings Instance { get; private set; } = null!;

    /// <summary>The badge beside the chat line.</summary>
    public required Image grade { get; init; }

    public SceneEvent<Ticker> onUpdateChat { get; } = new();
    public SceneEvent<IUser> onShowWisper { get; } = new();
    public SceneEvent onConnected { get; } = new();
    public SceneEvent onDisconnected { get; } = new();

    /// <summary>The chat host didn't take something that was sent.</summary>
    public SceneEvent onRefused { get; } = new();

    public event Action<ListObject>? onAddChatting;
    public event Action<ListObject>? onRemoveChatting;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<ListObject> Records => chattings;

    public static int Bit(Type kind) => 1 << (int)kind;

    /// <summary>Whether the player lets lines of that kind into the chat line.</summary>
    public static bool Shows(Type kind) => (Options.ChatFilter & Bit(kind)) != 0;

    public void ShowWhisper(IUser user) => onShowWisper.Raise(user);

    public void Whisper(IUser user) => ShowWhisper(user);

    /// <summary>A line of a kind that is no longer let in makes way for the last words of a player.</summary>
    public void FollowFilter()
    {
        if (told is { } kind && Shows(kind)) return;
        if (Shows(Type.Chat) && chattings.FindLast(record => !IsDialog(record)) is { } last)
            ShowInTicker(last, playerColor);
        else EmptyTicker();
    }

    internal static void Reset() => Instance = null!;

    /// <summary>False for the words of somebody whom the player has blocked.</summary>
    internal bool OnAddChatting(ListObject record)
    {
        if (record.String((int)Element.UserID, null) is { } sender && Block.ContainsKey(sender)) return false;
        if (chattings.Count >= MaxChat)
        {
            // The party talks all day: once it has half of the places, it pushes out only its own lines.
            int place = chattings.Count(IsDialog) >= MaxChat / 2 ? chattings.FindIndex(IsDialog) : 0;
            ListObject oldest = chattings[place];
            chattings.RemoveAt(place);
            onRemoveChatting?.Invoke(oldest);
        }
        chattings.Add(record);
        onAddChatting?.Invoke(record);
        return true;
    }

    /// <param name="list">The channel's newest lines, those that were seen before included.</param>
    internal void OnChatList(ListObject list)
    {
        ListObject[] records = [.. list.OfType<ListObject>()];
        int first = FirstNew(records);
        if (first == records.Length) return;
        ListObject? latest = null;
        foreach (ListObject record in records[first..].Select(Masked))
            if (OnAddChatting(record)) latest = record;
        endChat = records[^1];
        if (Shows(Type.Chat) && latest is not null) ShowInTicker(latest, playerColor);
    }

    protected override void OnCreated()
    {
        Instance = this;
        // Before the first lines, which may be there already.
        EmptyTicker();
        ChatServer.Instance?.BindOnUpdate(OnChatList);
        ChatServer.BindRecv("Error", OnError);
        ChatServer.BindRecv(nameof(WhisperConfirm), OnNewWhisper);
        ChatServer.BindRecv(nameof(Friends), OnFriends);
        Talkbox.onUpdateTalkbox += OnTalkbox;
    }

    protected override void OnStarted()
    {
        (ChatServer.Instance is { Ready: true } ? onConnected : onDisconnected).Raise();
        ChatServer.Instance?.OnConnect += onConnected.Raise;
        ChatServer.Instance?.OnClose += onDisconnected.Raise;
        ChatServer.Instance?.OnMove += ForgetChannel;
        Setup.Instance?.onChangeLanaguage += ReadNames;
        ReadNames();
    }

    protected override void OnDestroyed()
    {
        ChatServer.Instance?.UnbindUpdate(OnChatList);
        ChatServer.UnbindRecv("Error", OnError);
        ChatServer.UnbindRecv(nameof(WhisperConfirm), OnNewWhisper);
        ChatServer.UnbindRecv(nameof(Friends), OnFriends);
        Talkbox.onUpdateTalkbox -= OnTalkbox;
        ChatServer.Instance?.OnConnect -= onConnected.Raise;
        ChatServer.Instance?.OnClose -= onDisconnected.Raise;
        ChatServer.Instance?.OnMove -= ForgetChannel;
        Setup.Instance?.onChangeLanaguage -= ReadNames;
    }

    internal static bool IsDialog(ListObject record) => record.Int((int)Element.Type) == (int)Type.Dialog;

    /// <summary>
    /// A copy: the client's record must stay as the host has it, to be known again after a reconnect.
    /// </summary>
    internal static ListObject Masked(ListObject record)
    {
        ListObject masked = record.CloneInChildren();
        if (record.String((int)Element.텍스트, null) is { } text)
            masked[(int)Element.텍스트] = BlackboardNet.BadText(text, Tables.Of("BadWords"));
        return masked;
    }

    /// <summary>
    /// The same words twice in a second make equal records, so the very record is looked for first. After a reconnect
    /// there are only equal ones.
    /// </summary>
    private int FirstNew(ListObject[] records)
    {
        if (endChat is null) return 0;
        int seen = Array.FindIndex(records, record => ReferenceEquals(record, endChat));
        if (seen < 0)
            seen = Array.FindLastIndex(records, record => Table.FindNoEqualValue(record, endChat, "") is null);
        return seen + 1;
    }

    private void ForgetChannel()
    {
        endChat = null;
        Forget(record => !IsDialog(record));
        if (speaker is not null) EmptyTicker();
    }

    private void ForgetPlayer(string id)
    {
        Forget(record => record.String((int)Element.UserID, null) == id);
        if (speaker == id) EmptyTicker();
    }

    private void Forget(Func<ListObject, bool> isGone)
    {
        foreach (ListObject record in chattings.Where(isGone).ToArray())
        {
            chattings.Remove(record);
            onRemoveChatting?.Invoke(record);
        }
    }

    private void ReadNames() => nameToName =
    [
        .. Tables.Of("Characters").Concat(BlackboardQ5.Monsters)
            .Select(row => (row.Key, (row.Value as DictionaryObject)?.String("이름", "") ?? "")),
    ];

    private void OnTalkbox(Talkbox talkbox)
    {
        string key = talkbox.Object.Name;
        if (key.LastIndexOf('_') is >= 0 and var cut) key = key[..cut];
        if (Array.Find(nameToName, pair => pair.Key == key).Name is not { Length: > 0 } name) return;
        OnAddChatting([(int)Type.Dialog, name, key, talkbox.Text, Web.Timer.Epoch, key, -1, ""]);

        if (!Shows(Type.Dialog)) return;
        (speaker, told) = (null, Type.Dialog);
        onUpdateChat.Raise(new(name, speakerColor, talkbox.Text));
        SetRankGrade(-1);
    }

    /// <summary>A new whisper comes with new marks; the older ones that a conversation asks for come without.</summary>
    private void OnNewWhisper(DictionaryObject frame)
    {
        if (frame.Dictionary("Whisper", true).Values.LastOrDefault() is not ListObject record) return;
        string sender = record.String((int)Element.UserID, "");
        if (Shows(Type.Whisper) && sender != Account.User && !Block.ContainsKey(sender))
            ShowInTicker(Masked(record), whisperColor);
    }

    private void EmptyTicker()
    {
        (speaker, told) = (null, null);
        onUpdateChat.Raise(new("", playerColor, ""));
        SetRankGrade(-1);
    }

    private void ShowInTicker(ListObject record, Color nameColor)
    {
        (speaker, told) = (record.String((int)Element.UserID, null), (Type)record.Int((int)Element.Type));
        string name = record.String((int)Element.이름, "");
        name = name[..Math.Min(name.Length, LongestTickerName)];
        (string, ListObject)? whisperer = record.Int((int)Element.Type) == (int)Type.Whisper
            ? (speaker!, [record[(int)Element.이름], record[(int)Element.아이콘], record[(int)Element.랭킹]])
            : null;
        onUpdateChat.Raise(new(name, nameColor, record.String((int)Element.텍스트, ""), whisperer));
        SetRankGrade(record.Int((int)Element.랭킹, -1));
    }

    private void OnError(DictionaryObject frame) => onRefused.Raise();

    private void SetRankGrade(int rank)
    {
        grade.Sprite = UserIcon.GetRankGrade(rank, BlackboardNet.RankType.Normal);
        grade.Object.Active = grade.Sprite is not null;
    }
}
