/*
 * Raises onUpdated with the number blended for each share: From 2, To 6 and share 0.25 give 3.
 */
using Engine;

namespace Brix;

/// <summary>Hands a running number to its listeners.</summary>
public class TweenTimer : ITween<float>
{
    public override float From { get; set; }
    public override float To { get; set; } = 1;
    public SceneEvent<float> onUpdated { get; } = new();

    protected override Action<float> Evaluate() => share => onUpdated.Raise(From + (To - From) * share);
}
