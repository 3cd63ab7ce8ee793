namespace Engine;

/// <summary>A point of a curve, with the slopes by which the curve comes in and goes out.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A value over time: cubic Hermite pieces between keys, standing still outside them.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        this.keys = keys.ToArray();
        for (int i = 1; i < this.keys.Length; i++)
            if (!(this.keys[i].Time > this.keys[i - 1].Time))
                throw new ArgumentException(
                    $"Key {i} of the curve is at {this.keys[i].Time} and the one before it at {this.keys[i - 1].Time}. "
                    + "Keys need rising times.", nameof(keys));
    }

    /// <summary>The straight line from 0, 0 to 1, 1.</summary>
    public static Curve Line { get; } = new(new(0, 0, 0, 1), new(1, 1, 1, 0));

    public int Count => keys.Length;

    /// <summary>The time of the last key.</summary>
    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    /// <summary>The value at a time; 0 for a curve without keys.</summary>
    public float At(float time)
    {
        if (keys.Length == 0) return 0;
        if (!(time > keys[0].Time)) return keys[0].Value;
        int next = 1;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == keys.Length) return keys[^1].Value;

        CurveKey a = keys[next - 1], b = keys[next];
        float span = b.Time - a.Time, t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InSlope;
    }
}
