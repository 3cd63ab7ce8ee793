namespace Brix;

/// <summary>A stretch of the number line between two floats.</summary>
public record struct RangeFloat(float Min, float Max)
{
    public static RangeFloat MinRange(float min, float length) => new(min, min + length);

    public float Range
    {
        readonly get => Max - Min;
        set => Max = Min + value;
    }

    /// <summary>A new random point at every read, both ends included.</summary>
    public readonly float RandomRange => SharedRandom.Range(Min, Max);

    public readonly bool IsIn(float v) => Min <= v && v <= Max;
    public readonly bool IsIn(float v, float epsilon) => v + epsilon >= Min && v - epsilon <= Max;

    /// <summary>Whether the two overlap, or miss each other by no more than epsilon.</summary>
    public readonly bool IsIn(RangeFloat range, float epsilon) =>
        IsIn(range.Min, epsilon) || IsIn(range.Max, epsilon) || range.IsIn(Min) || range.IsIn(Max);

    public readonly float Clamp(float v) => v < Min ? Min : MathF.Min(v, Max);
    public readonly RangeFloat Clamp(RangeFloat range) => new(Clamp(range.Min), Clamp(range.Max));
    public readonly float ClampRatio(float v) => (Clamp(v) - Min) / (Max - Min);

    /// <summary>The part of this range that the other covers, both ends from 0 to 1.</summary>
    public readonly RangeFloat ClampRatio(RangeFloat range) =>
        Max - Min < float.Epsilon ? default : new(ClampRatio(range.Min), ClampRatio(range.Max));

    public readonly float Lerp(float t) =>
        float.IsPositiveInfinity(Min) ? Min : Min + (Max - Min) * Math.Clamp(t, 0, 1);
}
