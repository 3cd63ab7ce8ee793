namespace Brix.Server;

/// <summary>The text frames that a device sends to the chat host. Messages are ready JSON.</summary>
public static class ChatFrames
{
    /// <summary>
    /// The key by which a host says, when a channel is joined, that it merges single entries into the player's lists.
    /// Others take whole lists only.
    /// </summary>
    public const string Merges = "Merges";

    /// <param name="json">What the login reply holds as "Chat", as a JSON text: it proves who joins.</param>
    public static string Join(string channel, string user, string json) => Frame(
        ("Function", Packets.Text("Join")), ("Channel", Packets.Text(channel)),
        ("UserID", Packets.Text(user)), ("Message", json));

    public static string Chat(string channel, string json) => Frame(
        ("Function", Packets.Text("Chat")), ("Channel", Packets.Text(channel)), ("Message", json));

    /// <param name="json">The player's lists by their names, with the entries that have changed or with all.</param>
    public static string Upload(string user, string channel, string json) => Frame(
        ("Function", Packets.Text("Upload")), ("UserID", Packets.Text(user)),
        ("Channel", Packets.Text(channel)), ("Message", json));

    public static string GetWhispers(string user, string channel, string target) => Frame(
        ("Function", Packets.Text("GetWhispers")), ("UserID", Packets.Text(user)),
        ("Channel", Packets.Text(channel)), ("Target", Packets.Text(target)));

    /// <summary>"Whisper", "FriendRequest", "FriendAccept" and whatever else is meant for one player.</summary>
    public static string To(string function, string user, string channel, string target, string json) => Frame(
        ("Function", Packets.Text(function)), ("UserID", Packets.Text(user)),
        ("Channel", Packets.Text(channel)), ("Target", Packets.Text(target)), ("Message", json));

    public static string Ping(string channel) =>
        Frame(("Function", Packets.Text("Ping")), ("Channel", Packets.Text(channel)));

    private static string Frame(params ReadOnlySpan<(string Key, string Json)> data) =>
        Packets.Object(("action", Packets.Text("message")), ("data", Packets.Object(data)));
}
