using Engine;

namespace Brix.Q5;

/// <summary>The row of a friend, of somebody who wants to be one, or of a whisper partner.</summary>
public sealed class FriendsItem : ListedUser
{
    public DataReference WhisperFormat { get; set; }
    public DataReference DeleteFormat { get; set; }
    public Label? WhisperText { get; set; }
    public Label? DeleteText { get; set; }

    /// <summary>Shows while a whisper of his is unread.</summary>
    public SceneObject? Reddotobj { get; set; }

    public override void OnSetData(string nickname, int ranking, string icon)
    {
        base.OnSetData(nickname, ranking, icon);
        Object.ToFront();
    }

    public void SetRedDot(bool on) => Reddotobj?.Active = on;

    public void OnAcceptFriend()
    {
        if (!Chattings.ReachesHost()) return;
        Chattings hub = Chattings.Instance;
        hub.SetFriend(UserID, List);
        hub.RemoveFriendRequests(UserID);
        ChatServer.Instance?.Send("FriendAccept", UserID, Chattings.UserInfo);
        hub.SetWhisperer(UserID, null);
        // His unread whispers are a friend's from now on, and nobody else's.
        DataUpdateEvent.Notify(Chattings.Key, nameof(Chattings.WhisperConfirm));
        Release();
    }

    public void OnDeclineFriend()
    {
        if (!Chattings.ReachesHost()) return;
        Chattings.Instance.RemoveFriendRequests(UserID);
        Release();
    }

    public void OnFriendRemove()
    {
        if (Chattings.ReachesHost() && Chattings.Instance.Unfriend(UserID)) Release();
    }

    public void OnWhisper() => Chattings.Instance.ShowWhisper(this);

    protected override void OnStarted()
    {
        base.OnStarted();
        WhisperText?.Text = WhisperFormat.Get("");
        DeleteText?.Text = DeleteFormat.Get("");
    }
}
