namespace Engine;

/// <summary>
/// A named stretch of movement that a <see cref="MotionPlayer"/> can play: of a figure, of a widget, of anything.
/// </summary>
/// <param name="Show">
/// Brings what moves to its pose at a time in seconds; a weight below 1 mixes it with what is shown already.
/// </param>
public sealed record Motion(string Name, float Length, Action<float, float> Show, bool Loop = false)
{
    /// <summary>Names that the player raises when their time has come.</summary>
    public IReadOnlyList<ClipEvent> Moments { get; init; } = [];
}
