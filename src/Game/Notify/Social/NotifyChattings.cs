using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>
/// Lights one path while whispers are unread and another while somebody asks for friendship.
/// Requests of blocked players it throws away.
/// </summary>
public sealed class NotifyChattings : Component
{
    public DataReference TargetFriendRequests { get; set; }
    public DataReference TargetWhisperConfirm { get; set; }

    /// <summary>The conversation, while it is shown.</summary>
    private static IUser? Whisper => Chattings.Instance?.WhispererInfo;
    private PathWatch Watch => field ??= new(UpdateWhisperConfirm);

    public void UpdateWhisperConfirm(object? update)
    {
        // The removal is announced, which comes back here for the next one.
        if (Chattings.FriendRequests.Keys.FirstOrDefault(Chattings.Block.ContainsKey) is { } blocked)
            Chattings.Instance.RemoveFriendRequests(blocked);

        bool unread = ChatNews.HasUnread(Chattings.Friends)
            || ChatNews.HasUnread(Chattings.Whisperers, Whisper?.UserID);
        Notifications.Instance?.Turn(unread, TargetWhisperConfirm.Keys);
        Notifications.Instance?.Turn(ChatNews.HasRequests, TargetFriendRequests.Keys);
    }

    public void OnBlock(DictionaryObject blocked) => UpdateWhisperConfirm(null);

    protected override void OnStarted() => UpdateWhisperConfirm(null);

    protected override void OnEnabled()
    {
        Watch.AddBelow(Chattings.Key,
            nameof(Chattings.FriendRequests), nameof(Chattings.Friends),
            nameof(Chattings.WhisperConfirm), nameof(Chattings.Whisperers));
        Run(JoinHub());
    }

    protected override void OnDisabled()
    {
        Watch.Clear();
        Chattings.Instance?.onUpdateBlock -= OnBlock;
    }

    /// <summary>The hub may be created after this component.</summary>
    private IEnumerator<Wait?> JoinHub()
    {
        yield return null;
        Chattings.Instance.onUpdateBlock += OnBlock;
    }
}
