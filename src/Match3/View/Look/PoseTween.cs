namespace Brix.Match3;

/// <summary>
/// A tween that leaves what it moves to a method, which is handed the share of the time that has passed.
/// </summary>
public sealed class PoseTween : ITween
{
    public required Action<float> pose { get; init; }

    /// <summary>Plays from the beginning, which is seen at once.</summary>
    public void Begin()
    {
        PlayForward(0);
        Evaluate(0);
    }

    protected override Action<float> Evaluate() => pose;
}
