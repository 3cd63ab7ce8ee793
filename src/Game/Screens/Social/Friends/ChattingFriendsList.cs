using Engine;

namespace Brix.Q5;

/// <summary>
/// Lists friends, requests or whisper partners. New ones get their row at once; the row of one who has left the list
/// stays until it is shown anew.
/// </summary>
public sealed class ChattingFriendsList : Component
{
    private const int MadeAhead = 5;
    private const string BlockKey = nameof(Chattings.Block), Marks = nameof(Chattings.WhisperConfirm);

    private readonly Dictionary<string, FriendsItem> DictItems = [];
    private SceneObjectPool ItemPool = null!;

    public required FriendsItem item { get; init; }

    /// <summary>The hub's list that it shows, and the one whose changes it hears.</summary>
    public required string ChattingKey { get; init; }
    public required string NotificationKey { get; init; }

    public void OnFriendData(object? update)
    {
        DictionaryObject list = Chattings.List(ChattingKey);
        AddRows(list);
        foreach ((string id, FriendsItem row) in DictItems)
            if (list.ContainsKey(id)) ShowUnread(row);
    }

    /// <param name="lists">Holds a list under <see cref="ChattingKey"/>.</param>
    public void OnFirendList(DictionaryObject lists) => AddRows(lists.Dictionary(ChattingKey, false));

    public void OnBlock(object? update)
    {
        foreach ((string id, FriendsItem row) in DictItems)
            if (Chattings.List(BlockKey).ContainsKey(id)) row.Object.Active = false;
    }

    protected override void OnCreated() => ItemPool = new(item, MadeAhead);

    protected override void OnEnabled()
    {
        OnFriendData(null);
        OnBlock(null);
        DataUpdateEvent.Add(OnFriendData, Chattings.Key, NotificationKey);
        // A friend's whisper changes nothing but the marks.
        DataUpdateEvent.Add(OnFriendData, Chattings.Key, Marks);
        Chattings.Instance.onUpdateBlock += OnBlock;
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(OnFriendData, Chattings.Key, NotificationKey);
        DataUpdateEvent.Remove(OnFriendData, Chattings.Key, Marks);
        Chattings.Instance?.onUpdateBlock -= OnBlock;
        ItemPool.ReleaseAll();
        DictItems.Clear();
    }

    private void AddRows(DictionaryReader list)
    {
        foreach ((string id, object? value) in list)
        {
            if (value is not ListObject entry || DictItems.ContainsKey(id)) continue;
            FriendsItem row = DictItems[id] = (FriendsItem)ItemPool.New();
            row.Fill(id, entry);
            // Who was declined or removed may come again.
            row.onRelease.Add(() => DictItems.Remove(id));
            ShowUnread(row);
        }
    }

    private void ShowUnread(FriendsItem row)
    {
        if (ChattingKey is nameof(Chattings.Friends) or nameof(Chattings.Whisperers))
            row.SetRedDot(Chattings.IsUnread(Chattings.WhisperConfirm.List(row.UserID, true)));
    }
}
