/*
 * Blends the two colours around a place on a line. The constructor checks the order of the stops
 * once, and At relies on it.
 */
using Brix;

namespace Engine;

/// <summary>Colours along a line from 0 to 1, mixed evenly between their places.</summary>
public sealed class Gradient
{
    private readonly (float At, Color Color)[] stops;

    public Gradient(params ReadOnlySpan<(float At, Color Color)> stops)
    {
        if (stops.Length == 0) throw new ArgumentException("A gradient needs at least one colour.", nameof(stops));
        this.stops = stops.ToArray();
        // Equal places pass and make a hard edge, where the later colour wins. The negated test
        // also turns away NaN.
        for (int i = 1; i < this.stops.Length; i++)
            if (!(this.stops[i].At >= this.stops[i - 1].At))
                throw new ArgumentException(
                    $"Colour {i} of the gradient is at {this.stops[i].At}, before the one ahead of it. "
                    + "Give them in order.",
                    nameof(stops));
    }

    public Color At(float place)
    {
        int next = 0;
        while (next < stops.Length && stops[next].At <= place) next++;
        if (next == 0) return stops[0].Color;
        if (next == stops.Length) return stops[^1].Color;
        (float from, Color a) = stops[next - 1];
        (float to, Color b) = stops[next];
        // Here from <= place < to, so the divisor is above zero. Between stops at .5 and 1, a
        // place of .75 gives .25 / .5 = .5.
        return Color.Lerp(a, b, (place - from) / (to - from));
    }
}
