using System.Collections.Immutable;
using System.Numerics;

namespace Engine;

/// <summary>All clips of one kind of figure.</summary>
public sealed record Skeleton(IReadOnlyList<string> Order, IReadOnlyDictionary<string, Clip> Clips);

/// <summary>One movement, in seconds. It is written for figures that look to the right.</summary>
public sealed record Clip(
    string Name, float Length, bool Loop, ImmutableArray<ClipEvent> Events,
    IReadOnlyDictionary<string, PartTrack> Parts)
{
    /// <summary>When the dead figure dissolves; none if it stays.</summary>
    public (float From, float To)? Dissolve { get; init; }
}

public readonly record struct ClipEvent(float Time, string Name);

/// <summary>
/// What a clip does with one part. Move, scale and turn change the part at rest; aim replaces its angle.
/// </summary>
public sealed record PartTrack(ClipKey[] Move, ClipKey[] Scale, ClipKey[] Turn, ClipKey[] Aim, PictureKey[] Picture);

/// <summary>
/// A value at a time, and the easing towards it. An aim that <paramref name="IsRest"/> is the part's own angle.
/// </summary>
public readonly record struct ClipKey(float Time, Vector2 Value, Easing Easing, bool IsRest = false)
{
    /// <summary>Before the first and after the last key the value stands still.</summary>
    public static Vector2 At(ReadOnlySpan<ClipKey> keys, float time, Vector2 rest)
    {
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Or(rest);
        if (next == keys.Length) return keys[^1].Or(rest);
        ClipKey a = keys[next - 1], b = keys[next];
        return Vector2.Lerp(a.Or(rest), b.Or(rest), b.Easing.At((time - a.Time) / (b.Time - a.Time)));
    }

    private Vector2 Or(Vector2 rest) => IsRest ? rest : Value;
}

/// <summary>From this time on the part shows the picture of this name.</summary>
public readonly record struct PictureKey(float Time, string Name)
{
    public static string? At(ReadOnlySpan<PictureKey> keys, float time)
    {
        string? name = null;
        foreach (PictureKey key in keys)
            if (key.Time <= time + 1e-6f) name = key.Name;
        return name;
    }
}
