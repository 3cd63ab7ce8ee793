/*
 * Sets the element's SizeDelta between From and To by the eased share, and leaves objects without
 * a Rect alone.
 */
using System.Numerics;

namespace Brix;

/// <summary>Changes the size of an interface element.</summary>
public class TweenRTSize : ITween<Vector2>
{
    public override Vector2 From { get; set; }
    public override Vector2 To { get; set; }

    protected override Action<float> Evaluate() => share =>
    {
        if (Object.Rect is { } rect) rect.SizeDelta = From + (To - From) * share;
    };
}
