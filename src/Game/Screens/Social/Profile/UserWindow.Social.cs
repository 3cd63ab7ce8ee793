/*
 * Carries out what the player can do about another: ask him to be a friend, whisper, or block.
 * SetChattings sets the three controls when a profile is loaded, and the click handlers adjust
 * them afterwards. The lasting state is in Chattings' Friends and Block lists, keyed by user ID,
 * where RefreshEntries renews outdated entries.
 */
using Engine;

namespace Brix.Q5;

// What can be done about another player.
public sealed partial class UserWindow
{
    public required Button FriendButton { get; init; }
    public required Button WhisperBtn { get; init; }
    public required ToggleInteractable BlockingToggle { get; init; }

    /// <summary>The text that says why he can't be asked to be a friend.</summary>
    internal string NoRequest => Chattings.Friends.ContainsKey(userID) ? "프로필/이미친구"
        : Chattings.Block.ContainsKey(userID) ? "프로필/차단중" : "설명/친구요청전송";

    /// <summary>The shown player as the chat stores him in its lists.</summary>
    private ListObject Entry => [User.String("Nickname", ""), UserIcon.IconName(User), (long)Position];

    public void OnAddFriend()
    {
        if (!Chattings.ReachesHost()) return;
        Chattings.Instance.AskFriend(userID);
        Toast.Show(Words.Of("설명/친구요청전송"));
        FriendButton.Interactable = false;
    }

    public void OnWhisper()
    {
        Doors.Close(ProfileDoor.Key);
        Chattings.Instance.ShowWhisper(Ranker);
    }

    public void OnBlocking(bool on)
    {
        if (!Chattings.ReachesHost())
        {
            // The toggle has already moved when this runs, so it is put back, quietly, to keep
            // OnBlocking from being raised again.
            BlockingToggle.SetQuietly(!on);
            return;
        }
        Chattings.Instance.SetBlock(userID, on ? Entry : null);
        if (on) Chattings.Instance.Unfriend(userID);
        FriendButton.Interactable = WhisperBtn.Interactable = !on;
    }

    private void SetChattings()
    {
        if (!IsAnother) return;
        // Friendship goes first: an ID in both lists counts as a friend and not as blocked.
        bool friend = Chattings.Friends.ContainsKey(userID), blocked = !friend && Chattings.Block.ContainsKey(userID);
        BlockingToggle.SetQuietly(blocked);
        FriendButton.Interactable = !friend && !blocked && !Chattings.Instance.HasAsked(userID);
        WhisperBtn.Interactable = !blocked;
    }

    /// <summary>Brings face and place up to date where the lists remember older ones.</summary>
    private void RefreshEntries()
    {
        if (OtherUser is null) return;
        // The list's row is updated only while it is alive and still named after this player. The
        // stored entry is renewed either way.
        IUser? row = OtherUser is { Alive: true, Initialized: true } && OtherUser.UserID == userID ? OtherUser : null;
        string nickname = User.String("Nickname", "");
        string icon = UserIcon.IconName(User);
        if (IsOutdated(Chattings.Block))
        {
            (row as BlockItem)?.OnSetData(nickname, Position, icon);
            Chattings.Instance.SetBlock(userID, Entry);
        }
        if (IsOutdated(Chattings.Friends))
        {
            (row as FriendsItem)?.OnSetData(nickname, Position, icon);
            Chattings.Instance.SetFriend(userID, Entry);
        }

        // Indices 1 and 2 are icon and ranking, as in Entry. A player who isn't in the list is
        // never outdated, so refreshing adds nobody.
        bool IsOutdated(DictionaryObject list) =>
            list.List(userID, false) is { } entry && (entry.String(1, "") != icon || entry.Long(2) != Position);
    }
}
