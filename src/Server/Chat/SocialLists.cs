namespace Brix.Host;

/// <summary>
/// A player's friends, friend requests, blocked players and whisper partners, under the names and in the forms that the
/// device knows: each a dictionary from account id to a short list.
/// </summary>
internal sealed class SocialLists(string account, DictionaryObject lists)
{
    /// <summary>So many strangers can put themselves into each of the player's lists.</summary>
    public const int MostStrangers = 100;

    private const int MostEntries = 300, MostValues = 3, LongestText = 64;

    private static readonly string[] names = ["Friends", "FriendRequests", "Block", "Whisperers", "WhisperConfirm"];

    public DictionaryObject Friends => lists.Dictionary("Friends", true);

    public DictionaryObject FriendRequests => lists.Dictionary("FriendRequests", true);

    public DictionaryObject Block => lists.Dictionary("Block", true);

    public DictionaryObject Whisperers => lists.Dictionary("Whisperers", true);

    /// <summary>
    /// For each partner: the number of the last whisper, that of the last one read, and when it was read.
    /// </summary>
    public DictionaryObject WhisperConfirm => lists.Dictionary("WhisperConfirm", true);

    /// <summary>Whom the player asked for friendship: only these can accept it.</summary>
    public DictionaryObject Asked => lists.Dictionary("Asked", true);

    public Write Save() => new("INSERT OR REPLACE INTO social VALUES (?1, ?2)", account, Json.Serialize(lists));

    /// <summary>Adds all lists to a frame.</summary>
    public void AddTo(DictionaryObject frame)
    {
        foreach (string name in names) frame[name] = lists.Dictionary(name, true);
    }

    /// <summary>
    /// Takes over what a device has changed, entry by entry, for others change the lists too. An entry that it removed
    /// comes as null. Whole lists are taken in the same way.
    /// </summary>
    public void Merge(DictionaryObject changed)
    {
        foreach (string name in names)
        {
            DictionaryObject list = lists.Dictionary(name, true);
            foreach ((string id, object? value) in changed.Dictionary(name, false) ?? [])
            {
                if (value is null) list.Remove(id);
                else if (value is ListObject given && (list.Count < MostEntries || list.ContainsKey(id))
                    && id.Length <= LongestText && Checked(name, id, given) is { } entry)
                    list[id] = entry;
            }
        }
    }

    /// <summary>Adds a whisper partner. One too many takes the place of the one who has been silent longest.</summary>
    public void Meet(string id, ListObject entry)
    {
        Whisperers[id] = entry;
        while (Whisperers.Count > MostStrangers)
        {
            string silent = Whisperers.Keys.Where(other => other != id)
                .MinBy(other => WhisperConfirm.List(other, false)?.Long(0) ?? 0)!;
            Whisperers.Remove(silent);
            if (!Friends.ContainsKey(silent)) WhisperConfirm.Remove(silent);
        }
    }

    /// <summary>
    /// Requests are made by others, and only the server numbers whispers. What has been read stays read.
    /// </summary>
    private ListObject? Checked(string name, string id, ListObject entry) => name switch
    {
        "FriendRequests" => FriendRequests.List(id, false),
        "WhisperConfirm" => WhisperConfirm.List(id, false) is { } own
            ?
            [
                own.Long(0), Math.Max(own.Long(1), Math.Min(own.Long(0), entry.Long(1))),
                Math.Max(own.Long(2), entry.Long(2)),
            ]
            : null,
        _ =>
        [
            .. entry.Take(MostValues).Select(value => value is string { Length: <= LongestText } or long ? value : ""),
        ],
    };
}
