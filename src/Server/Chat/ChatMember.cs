namespace Brix.Host;

/// <summary>A connection to the chat host. It has an account from its first good "Join" on.</summary>
internal sealed class ChatMember(Action<string> send)
{
    /// <summary>Its own at first, then that of the account.</summary>
    public ChatPace Pace { get; set; } = new();

    public string Account { get; set; } = "";

    public string Channel { get; set; } = "";

    public void Send(DictionaryObject frame) => send(Json.Serialize(frame));
}
