using Brix;

namespace Engine;

/// <summary>Colours along a line from 0 to 1, mixed evenly between their places.</summary>
public sealed class Gradient
{
    private readonly (float At, Color Color)[] _stops;

    public Gradient(params ReadOnlySpan<(float At, Color Color)> stops)
    {
        if (stops.Length == 0) throw new ArgumentException("A gradient needs at least one colour.", nameof(stops));
        _stops = stops.ToArray();
        for (int i = 1; i < _stops.Length; i++)
            if (!(_stops[i].At >= _stops[i - 1].At))
                throw new ArgumentException($"Colour {i} of the gradient is at {_stops[i].At}, before the one ahead of it. Give them in order.", nameof(stops));
    }

    public Color At(float place)
    {
        int next = 0;
        while (next < _stops.Length && _stops[next].At <= place) next++;
        if (next == 0) return _stops[0].Color;
        if (next == _stops.Length) return _stops[^1].Color;
        (float from, Color a) = _stops[next - 1];
        (float to, Color b) = _stops[next];
        return Color.Lerp(a, b, (place - from) / (to - from));
    }
}
