namespace Brix.Host;

/// <summary>
/// A player's friends, friend requests, blocked players and whisper partners, under the names and in the forms that the
/// device knows: each a dictionary from account id to a short list.
/// </summary>
internal sealed class SocialLists(string account, DictionaryObject lists)
{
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

    /// <summary>Takes over the lists that a device changed. An entry that it removed comes as null.</summary>
    public void Take(DictionaryObject changed)
    {
        foreach (string name in names)
        {
            if (changed.Dictionary(name, false) is not { } given) continue;
            var taken = new DictionaryObject();
            foreach ((string id, object? value) in given.Where(entry => entry.Value is ListObject
                && entry.Key.Length <= LongestText).Take(MostEntries))
                if (Checked(name, id, (ListObject)value!) is { } entry) taken[id] = entry;
            lists[name] = taken;
        }
    }

    /// <summary>Requests are made by others, and only the server numbers whispers.</summary>
    private ListObject? Checked(string name, string id, ListObject entry) => name switch
    {
        "FriendRequests" => FriendRequests.List(id, false),
        "WhisperConfirm" => WhisperConfirm.List(id, false) is { } own
            ? [own.Long(0), Math.Min(own.Long(0), entry.Long(1)), entry.Long(2)]
            : null,
        _ =>
        [
            .. entry.Take(MostValues).Select(value => value is string { Length: <= LongestText } or long ? value : ""),
        ],
    };
}
