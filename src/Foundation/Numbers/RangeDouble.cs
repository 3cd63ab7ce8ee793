/*
 * Stores a start and a length and derives the end from them, so changing start moves the end
 * along, while setting the end changes only the length.
 */
namespace Brix;

/// <summary>A stretch of time or length given by its start and its length.</summary>
public struct RangeDouble(double start, double length) : IEquatable<RangeDouble>
{
    public double start = start;
    public double length = length;

    /// <summary>
    /// Range(2, 5) holds start 2 and length 3. With min above max the length is negative and
    /// IsContains is false for any value.
    /// </summary>
    public static RangeDouble Range(double min, double max) => new(min, max - min);

    public double end
    {
        readonly get => start + length;
        set => length = value - start;
    }

    /// <summary>Both ends belong to it.</summary>
    public readonly bool IsContains(double v) => v - start >= 0 && v - start <= length;

    public static bool operator ==(RangeDouble a, RangeDouble b) => a.start == b.start && a.length == b.length;
    public static bool operator !=(RangeDouble a, RangeDouble b) => !(a == b);

    public readonly bool Equals(RangeDouble other) => this == other;
    public override readonly bool Equals(object? other) => other is RangeDouble range && this == range;
    /// <summary>
    /// The shift applies before the xor, so equal start and length do not simply cancel to 0.
    /// </summary>
    public override readonly int GetHashCode() => start.GetHashCode() ^ length.GetHashCode() << 2;
}
