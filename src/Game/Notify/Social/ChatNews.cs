using Brix.Q5;

namespace Brix;

/// <summary>What waits for the player in the chat's lists. Nothing from a blocked player counts.</summary>
internal static class ChatNews
{
    public static bool HasRequests => Chattings.FriendRequests.Keys.Any(id => !Chattings.Block.ContainsKey(id));

    /// <param name="except">Somebody whose whispers are being read.</param>
    public static bool HasUnread(DictionaryObject players, string? except = null) => players.Keys.Any(id =>
        id != except && !Chattings.Block.ContainsKey(id)
        && Chattings.IsUnread(Chattings.WhisperConfirm.List(id, false)));
}
