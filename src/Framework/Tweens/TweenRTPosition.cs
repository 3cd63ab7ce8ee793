using System.Numerics;

namespace Brix;

/// <summary>Moves an interface element from its anchors; anything else stays where it is.</summary>
public class TweenRTPosition : ITween<Vector2>
{
    public override Vector2 From { get; set; }
    public override Vector2 To { get; set; }

    protected override Action<float> Evaluate() => share =>
    {
        if (Object.Rect is { } rect) rect.AnchoredPosition = From + (To - From) * share;
    };
}
