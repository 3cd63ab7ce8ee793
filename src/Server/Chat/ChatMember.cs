namespace Brix.Host;

/// <summary>A connection to the chat host. It has an account from its first good "Join" on.</summary>
internal sealed class ChatMember(Action<string> send)
{
    private const int FramesAtOnce = 30, FramesPerSecond = 5, LinesAtOnce = 5;
    private const double LinesPerSecond = 0.5;

    /// <summary>Frames of any kind.</summary>
    public Allowance Frames { get; } = new(FramesAtOnce, FramesPerSecond);

    /// <summary>What others get to read.</summary>
    public Allowance Lines { get; } = new(LinesAtOnce, LinesPerSecond);

    public string Account { get; set; } = "";

    public string Channel { get; set; } = "";

    public void Send(DictionaryObject frame) => send(Json.Serialize(frame));
}
