using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>Shows the chat window's own red dots. Its two paths are on for as long as it is enabled.</summary>
public sealed class NotifyFriends : Component
{
    private bool _isFriendRequests, _isFriendWhisper, _iswhisperers;

    public DataReference TargetFriendRequests { get; set; }
    public DataReference TargetWhisperConfirm { get; set; }

    /// <summary>Shows while any of the others does.</summary>
    public SceneObject? FriendsTabReddot { get; set; }

    /// <summary>For unread whispers of friends, for requests, and for unread whispers of others.</summary>
    public required SceneObject[] Reddots { get; init; }

    public void UpdateFriendRequests(object? update)
    {
        Reddots[1].Active = _isFriendRequests = ChatNews.HasRequests;
        SetTabReddot();
    }

    public void UpdateWhisperConfirm(object? update)
    {
        Reddots[0].Active = _isFriendWhisper = ChatNews.HasUnread(Chattings.Friends);
        Reddots[2].Active = _iswhisperers = ChatNews.HasUnread(Chattings.Whisperers);
        SetTabReddot();
    }

    public void OnBlock(DictionaryObject? blocked)
    {
        UpdateFriendRequests(null);
        UpdateWhisperConfirm(null);
    }

    public void SetTabReddot() => FriendsTabReddot?.Active = _isFriendRequests || _isFriendWhisper || _iswhisperers;

    protected override void OnEnabled()
    {
        OnBlock(null);
        HoldPaths(true);
        DataUpdateEvent.Add(UpdateFriendRequests, Chattings.Key, nameof(Chattings.FriendRequests));
        DataUpdateEvent.Add(UpdateWhisperConfirm, Chattings.Key, nameof(Chattings.WhisperConfirm));
        Chattings.Instance.onUpdateBlock += OnBlock;
    }

    protected override void OnDisabled()
    {
        HoldPaths(false);
        DataUpdateEvent.Remove(UpdateFriendRequests, Chattings.Key, nameof(Chattings.FriendRequests));
        DataUpdateEvent.Remove(UpdateWhisperConfirm, Chattings.Key, nameof(Chattings.WhisperConfirm));
        Chattings.Instance?.onUpdateBlock -= OnBlock;
    }

    private void HoldPaths(bool on)
    {
        Notifications.Instance?.Turn(on, TargetFriendRequests.Keys);
        Notifications.Instance?.Turn(on, TargetWhisperConfirm.Keys);
    }
}
