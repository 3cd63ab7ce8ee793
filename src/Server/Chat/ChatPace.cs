namespace Brix.Host;

/// <summary>How much one player may send to the chat host.</summary>
internal sealed class ChatPace
{
    private const int FramesAtOnce = 30, FramesPerSecond = 5, LinesAtOnce = 5;
    private const double LinesPerSecond = 0.5;

    /// <summary>Frames of any kind.</summary>
    public Allowance Frames { get; } = new(FramesAtOnce, FramesPerSecond);

    /// <summary>What others get to read.</summary>
    public Allowance Lines { get; } = new(LinesAtOnce, LinesPerSecond);
}
