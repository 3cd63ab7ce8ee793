using Engine;

namespace Brix;

/// <summary>
/// Writes the time until a moment of the server's clock into its label, whatever speed the game runs at.
/// </summary>
public sealed class Countdown : Component
{
    private long shown = -1;

    public required Label label { get; init; }

    /// <summary>Asked at every frame, so the moment may move.</summary>
    public Func<long> End { get; set; } = () => 0;

    /// <summary>From the seconds that are left to the text.</summary>
    public Func<long, string> Format { get; set; } = RemainText.GetRemain;

    /// <summary>Raised when no time is left any more, and when it is enabled with none.</summary>
    public SceneEvent onEnded { get; } = new();

    public long Left => Math.Max(0, End() - Web.Timer.Epoch);

    protected override void OnEnabled()
    {
        shown = -1;
        label.Text = Format(Left);
    }

    protected override void OnLateFrame(float delta)
    {
        long left = Left;
        if (left == shown) return;
        label.Text = Format(shown = left);
        if (left == 0) onEnded.Raise();
    }
}
