namespace Brix.Q5;

// The player's lists of others, each from account id to [nickname, icon, ranking]. Every frame of the host may replace
// them, so nobody keeps one.
public sealed partial class Chattings
{
    /// <summary>Where in the data root the lists stand.</summary>
    public const string Key = "Chattings";

    private const int LastMessage = 0, LastRead = 1;

    /// <summary>Who has been asked for friendship since the game was opened, and hasn't answered.</summary>
    private readonly HashSet<string> asked = [];

    /// <summary>Raised with the blocked players when they have changed.</summary>
    public event Action<DictionaryObject>? onUpdateBlock;

    public static DictionaryObject Friends => List(nameof(Friends));
    public static DictionaryObject FriendRequests => List(nameof(FriendRequests));
    public static DictionaryObject Block => List(nameof(Block));
    public static DictionaryObject Whisperers => List(nameof(Whisperers));

    /// <summary>
    /// For each partner: the mark of the last whisper, that of the last one read, and when it was read.
    /// </summary>
    public static DictionaryObject WhisperConfirm => List(nameof(WhisperConfirm));

    public static DictionaryObject List(string name) => Data.Root.Dictionary(Key, true).Dictionary(name, true);

    public static bool IsUnread(ListReader marks) => marks.Long(LastRead) < marks.Long(LastMessage);

    public bool HasAsked(string id) => asked.Contains(id);

    public void AskFriend(string id)
    {
        ChatServer.Instance!.Send("FriendRequest", id, UserInfo);
        asked.Add(id);
    }

    /// <param name="info">None removes the friend.</param>
    public void SetFriend(string id, ListObject? info)
    {
        Store(nameof(Friends), id, info);
        Announce();
    }

    /// <summary>Ends a friendship on both sides. False when there was none.</summary>
    public bool Unfriend(string id)
    {
        if (!Friends.ContainsKey(id)) return false;
        ChatServer.Instance?.Send("FriendAccept", id, null);
        SetFriend(id, null);
        return true;
    }

    public void RemoveFriendRequests(string id)
    {
        Store(nameof(FriendRequests), id, null);
        Announce();
    }

    /// <summary>Whoever is blocked takes along what he has said.</summary>
    /// <param name="info">None lifts the block.</param>
    public void SetBlock(string id, ListObject? info)
    {
        Store(nameof(Block), id, info);
        // The host takes the request back.
        asked.Remove(id);
        if (info is not null) ForgetPlayer(id);
        onUpdateBlock?.Invoke(Block);
    }

    public void SetWhisperConfirm(string id, ListObject marks)
    {
        Store(nameof(WhisperConfirm), id, marks);
        Announce();
    }

    /// <summary>Notes that all whispers of a partner have been read, unless that is known.</summary>
    public void MarkRead(string id)
    {
        ListObject marks = WhisperConfirm.List(id, true);
        long last = marks.Long(LastMessage);
        if (last != marks.Long(LastRead)) SetWhisperConfirm(id, [last, last, Web.Timer.Epoch]);
    }

    /// <summary>A partner too many takes the place of the one who has been silent longest.</summary>
    /// <param name="info">None removes the partner.</param>
    public void SetWhisperer(string id, ListObject? info)
    {
        bool known = info is null
            ? !Whisperers.ContainsKey(id)
            : Table.FindNoEqualValue(info, Whisperers.List(id, false), "") is null;
        if (known) return;

        Whisperers[id] = info;
        int tooMany = info is null ? 0 : Whisperers.Count - BlackboardQ5.MaxWhisperer;
        if (tooMany <= 0)
        {
            Upload((nameof(Whisperers), [id]));
            return;
        }
        string[] silent =
        [
            .. WhisperConfirm.Keys.Where(other => other != id && !Friends.ContainsKey(other))
                .OrderBy(other => WhisperConfirm.List(other, false)?.Long(LastMessage)).Take(tooMany),
        ];
        foreach (string other in silent) Whisperers[other] = WhisperConfirm[other] = null;
        Upload((nameof(Whisperers), [id, .. silent]), (nameof(WhisperConfirm), silent));
    }

    /// <summary>Should the friendship end, he may be asked again.</summary>
    private void OnFriends(DictionaryObject _) => asked.ExceptWith(Friends.Keys);

    private static void Store(string list, string id, ListObject? entry)
    {
        List(list)[id] = entry;
        Upload((list, [id]));
    }

    /// <summary>Sends the entries that have changed. What is removed travels as null, and is gone afterwards.</summary>
    private static void Upload(params (string List, string[] IDs)[] changes)
    {
        if (ChatServer.Instance is { } host)
        {
            DictionaryObject body = [];
            foreach ((string name, string[] ids) in changes) body[name] = host.Merges ? Entries(name, ids) : List(name);
            host.Upload(body);
        }
        foreach ((string name, string[] ids) in changes)
            foreach (string id in ids.Where(id => List(name)[id] is null)) List(name).Remove(id);

        static DictionaryObject Entries(string list, string[] ids)
        {
            DictionaryObject entries = [];
            foreach (string id in ids) entries[id] = List(list)[id];
            return entries;
        }
    }

    private static void Announce() => DataUpdateEvent.Notify(Key, Data.Root.Dictionary(Key, true));
}
