using Engine;

namespace Brix.Q5;

/// <summary>
/// The conversation with one other player. While it is open it shows the whispers of both, marks them read, and makes
/// the hub whisper what the player writes.
/// </summary>
public sealed class ChattingWhisperList : IUser
{
    private const string Frame = "Whisper";

    private readonly SortedList<string, ListObject> whispers = new(StringComparer.Ordinal);
    private readonly Dictionary<string, ChattingItem?> WhisperDict = [];
    private string another = "", nickname = "", icon = "";
    private long rank = -1;

    public ChattingWhisperList() => releaseOnDisable = false;

    /// <summary>It must take nothing from the hub.</summary>
    public required ChattingList chattingList { get; init; }

    public required Label NickNameText { get; init; }

    /// <summary>Raised when somebody else becomes the partner.</summary>
    public SceneEvent onPartnerChanged { get; } = new();

    public override string UserID => another;
    public override string Nickname => nickname;
    public override string IconName => icon;
    public override long Ranking => rank;

    /// <summary>
    /// Chooses the partner. An open conversation closes, and begins with him when it is opened again.
    /// </summary>
    /// <param name="info">As the chat stores him in its lists.</param>
    public void Set(string userID, ListReader info)
    {
        if (userID != another) onPartnerChanged.Raise();
        another = userID;
        nickname = PlayerWords.OneLine(info.String(0, ""));
        icon = info.String(1, "")!;
        rank = info.Long(2);
        NickNameText.Text = nickname;
        Chattings.Instance.MarkRead(another);
        if (EnabledInHierarchy) Object.Active = false;
    }

    protected override void OnEnabled()
    {
        Chattings.Instance.WhispererInfo = this;
        Chattings.Instance.onUpdateBlock += OnBlocked;
        ChatServer.BindRecv(Frame, OnWhisper);
        // Each joining brings the lists, and what was whispered in between must be asked for.
        ChatServer.BindRecv(nameof(Chattings.Block), OnJoined);
        Ask();
    }

    protected override void OnDisabled()
    {
        Chattings.Instance?.WhispererInfo = null;
        Chattings.Instance?.onUpdateBlock -= OnBlocked;
        ChatServer.UnbindRecv(Frame, OnWhisper);
        ChatServer.UnbindRecv(nameof(Chattings.Block), OnJoined);
        whispers.Clear();
        WhisperDict.Clear();
        chattingList.OnRemoveChat();
    }

    private void Ask()
    {
        if (Chattings.IsJoined) ChatServer.Instance!.Send("GetWhispers", another, null);
    }

    private void OnBlocked(DictionaryObject blocked)
    {
        if (blocked.ContainsKey(another)) Object.Get<Unfolded>()!.Fold();
    }

    private void OnJoined(DictionaryObject frame) => Ask();

    private void OnWhisper(DictionaryObject frame)
    {
        if (frame.String("Another", "") != another) return;
        Chattings.Instance.MarkRead(another);
        foreach ((string key, object? value) in frame.Dictionary(Frame, true))
            if (value is ListObject record) whispers.TryAdd(key, Chattings.Masked(record));

        bool late = false;
        foreach ((string key, ListObject record) in whispers)
        {
            if (WhisperDict.TryGetValue(key, out ChattingItem? row))
            {
                // A new whisper may have come before the older ones.
                if (late) row?.Object.ToFront();
                continue;
            }
            WhisperDict[key] = chattingList.AddChat(record);
            late = true;
        }
    }
}
